// A question by which the server may change the player's balances: a claim, an exchange.
#pragma once

#include "session/web/ask.h"

namespace lumora {

// As ask_web(). An answer that is lost or unreadable may have been booked all the same, and a refusal may
// mean that an earlier one was, so after each of these the balances are asked for. After a success that is
// left to whoever shows it.
void ask_to_book(std::string id, std::string_view path, std::vector<web_field> fields = {},
                 std::any about = {}, request_ended ended = {});

}  // namespace lumora
