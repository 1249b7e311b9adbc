#include "activities/collecting.h"

#include "core/wire/read_json.h"
#include "session/web/balances.h"
#include "widgets/rewards/reward_view.h"

namespace lumora {

void collected::show(node& on) const { open<reward_view>(on, won); }

void collect(const std::string& id, std::string_view path, std::vector<web_field> fields) {
    ask_to_book(id, path, std::move(fields), my_balances());
}

success_route announce(event<collected> what) {
    const auto granted = [what](const http_response& answer) {
        collected reward{.won = {read_rewards(answer.response_data)},
                         .taskId = read_int(read_object(answer.response_data, "data"), "taskId")};
        if (const auto* before = asked_about<balances>(answer)) reward.won.before = *before;
        events().raise(what, reward);
    };
    return tested(granted, tell_msg);
}

}  // namespace lumora
