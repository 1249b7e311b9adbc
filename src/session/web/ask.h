// The usual question to the web API: a GET in the player's session.
//     ask_web("receive_taskreward_event", "api/task/doReceiveTaskReward", {{"taskId", id}});
#pragma once

#include "core/app/notify_center.h"
#include "core/wire/web_query.h"

namespace lumora {

// The address of a path, with `sid` before the other fields.
std::string in_my_session(std::string_view path, std::vector<web_field> fields = {});

// `about` and `ended` are those of http_event.
void ask_web(std::string id, std::string_view path, std::vector<web_field> fields = {}, std::any about = {},
             request_ended ended = {});

}  // namespace lumora
