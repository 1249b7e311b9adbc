// Form posts to the web API, by which orders are made and purchases settled. Neither fields nor answers are
// logged.
#pragma once

#include <nlohmann/json_fwd.hpp>

#include "core/app/kinds.h"

namespace lumora {

using form_fields = std::map<std::string, std::string>;

// A decoded object and 0, or nothing and -1: no connection, a bad status, no JSON, or a refusal when
// the player had logged out, here or elsewhere. Exactly once, unless the client ends before.
using form_answer = std::function<void(const nlohmann::json& answer, int result)>;

void http_post(const std::string& url, form_answer done, const form_fields& fields);

// Makes an order for the player who is logged in, and unlocks the screen when the server has answered. `made`
// gets the order's data, and says whether it had all it needs. What goes wrong is told in a box. Who has
// logged in meanwhile, here or elsewhere, neither pays nor hears of it.
void request_order(const std::string& path, form_fields fields, fairy_type fairy,
                   std::function<bool(const nlohmann::json& data)> made);

// Empty when there was no answer.
std::optional<int> answered_code(const nlohmann::json& answer, int result);

// How texts of servers and stores are shown after "error:".
std::string error_text(const nlohmann::json& answer, std::string_view key);

}  // namespace lumora
