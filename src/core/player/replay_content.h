// The recorded round that the replay state shows. The hall stores the data of the server's answer here before
// it switches to that state.
#pragma once

namespace lumora {

// `createTime`, and `content`: the room as it was dealt, then the steps.
inline nlohmann::json g_record_data;

}  // namespace lumora
