/*
 * Asks the question that fits the member or the owner, and enables the yes when a chain of
 * one-second timers has run down.
 */
#include "club/settings/club_dismiss_view.h"

#include "club/protocol/requests.h"
#include "core/player/user_record.h"
#include "core/views/texts.h"

namespace lumora {

void club_club_dismiss_view::opened() {
    const char* question = club.ownerId == get_my_id() ? "您确定要解散亲友圈[" : "您确定要退出亲友圈[";
    set_text("label_tips", question + name_in_sentence(club.agentroom) + "]?");
    on_press("btn_cancle", [this] { remove(); });
    on_press("btn_ok", [this] {
        // Leaving and ending the club send the same request; only the question differs.
        club_api::request_exit_club(club.agId);
        remove();
    });
    constexpr int time_to_think = 5;
    count_down(time_to_think);
}

// Shows whole seconds, from 4 to 0.
void club_club_dismiss_view::count_down(int seconds_left) {
    // Called with 5 it shows "4", with 1 it shows "0", and with 0 it clears the label and enables
    // the button.
    const bool armed = seconds_left == 0;
    get<button>("btn_ok").set_enabled(armed);
    get("btn_ok/label").set_color(armed ? color{120, 8, 8} : color{57, 57, 57});
    set_text("label_time", armed ? "" : std::to_string(seconds_left - 1));
    if (!armed) after(1, [this, seconds_left] { count_down(seconds_left - 1); });
}

}  // namespace lumora
