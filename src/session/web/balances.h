// The player's room cards, coins and tickets, whose books the server keeps. Here alone is decided when they
// are asked for after a booking, and which of the answers may be believed.
#pragma once

#include "session/events.h"
#include "session/web/ask.h"

namespace lumora {

using balances = std::array<std::int64_t, 3>;  // by good_type
balances my_balances();

// Asks what the player has; the answer refreshes his record and all that shows it.
void request_balances(request_ended ended = {});

// For the route of that answer: puts it into the record, unless it is empty or older than what stands there.
bool store_balances(const http_response& answer);

// As ask_web(), for a question by which the server may change the balances: a claim, an exchange. They are
// asked for however it ends: an answer that is lost may have been booked all the same, and a refusal may mean
// that an earlier one was.
void ask_to_book(std::string id, std::string_view path, std::vector<web_field> fields = {},
                 std::any about = {}, request_ended ended = {});

// The end of such a question that goes another way.
request_ended then_balances(request_ended ended = {});

// Held by an award on the screen, whose gifts are still to fly into the counters and will ask then. As long
// as it is, bookings leave that to them.
[[nodiscard]] std::shared_ptr<void> put_off_balances();

}  // namespace lumora
