/*
 * Sends the request for a reward and turns its answer into an event. The claim made in collect()
 * goes with the request, and announce() reads it back from the answer, so listeners get the
 * rewards beside the balances from before.
 */
#include "activities/collecting.h"

#include "session/web/balances.h"
#include "widgets/rewards/reward_view.h"

namespace lumora {

namespace {

struct claim {
    int for_what = 0;
    balances before = my_balances();
};

}  // namespace

void collected::show(node& on) const { open<reward_view>(on, won); }

void collect(const std::string& id, std::string_view path, const char* field, int for_what) {
    std::vector<web_field> fields;
    // Without a field name the server hears no number, yet the claim still keeps it.
    if (field) fields.emplace_back(field, for_what);
    ask_to_book(id, path, std::move(fields), claim{for_what});
}

success_route announce(event<collected> what) {
    const auto granted = [what](const http_response& answer) {
        const auto* asked = asked_about<claim>(answer);
        if (!asked) return;
        events().raise(what, {{read_rewards(answer.response_data), asked->before}, asked->for_what});
    };
    return tested(granted, tell_msg);
}

}  // namespace lumora
