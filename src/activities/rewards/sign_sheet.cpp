/*
 * Reads the sign-in answer into a sign_sheet and ties the three sign-in requests to the events
 * that the dialog listens for. The sheet is read once, in the route, so listeners get finished
 * records and no JSON.
 */
#include "activities/rewards/sign_sheet.h"

#include "activities/collecting.h"
#include "activities/events.h"
#include "activities/routes.h"

namespace lumora {

using nlohmann::json;

namespace {

std::vector<award> rewards_of(const json& from) { return gt::getAwardDataByStr(read_text(from, "rewards")); }

sign_grade read_grade(const json& from) {
    using enum sign_grade::state;
    // Here 0 means ready to collect and 1 collected; another number, such as 2, counts as not
    // earned.
    const auto receive = find_int(from, "receive");
    return {read_int(from, "grade"), rewards_of(from),
            receive == 0   ? collectable
            : receive == 1 ? collected
                           : not_earned};
}

sign_sheet read_sign_sheet(const json& data) {
    sign_sheet sheet;
    // The days are named keys, day_1 to day_7, and not an array. With signInfo present seven
    // entries are made, so an entry's index is its weekday; without it the list stays empty.
    for (int day = 1; day <= 7 && has(data, "signInfo"); ++day) {
        const json& from = read_object(read_object(data, "signInfo"), "day_" + std::to_string(day));
        sheet.signInfo.push_back({rewards_of(from), read_int(from, "receive") == 1});
    }
    for (int grade = 1; grade <= 4 && has(data, "accumulateInfo"); ++grade)
        sheet.accumulateInfo.push_back(
            read_grade(read_object(read_object(data, "accumulateInfo"), "grade_" + std::to_string(grade))));
    return sheet;
}

}  // namespace

void enter_sign_in_routes() {
    routes().on_awaited("request_get_signinfo_event",
                        tested(relay_read(ui_notify_get_signinfo_success, read_sign_sheet), tell_msg));
    routes().on_awaited("request_do_sign_event", announce(ui_notify_do_sign_success));
    routes().on_awaited("request_receive_gift_event", announce(ui_notify_receive_gift_success));
}

}  // namespace lumora
