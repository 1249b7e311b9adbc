// The red dots that tell a player of something unseen. The center server says when they may have changed.
#pragma once

namespace lumora::gt {

void requestUpdateRedPoint();  // asks for red packets and task rewards; the hall hears the answers

}  // namespace lumora::gt
