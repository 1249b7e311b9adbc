// The tabs of the member dialog, by the number of their page.
#pragma once

namespace lumora::member_layer {

enum : int { MEMBER = 1, REQUEST, XIAOHEIWU, LOGIN, MSG, FORBID };

}  // namespace lumora::member_layer
