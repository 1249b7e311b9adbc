/*
 * Finds a player by his number, shows him on a card and invites whoever was found last. The answer
 * to a search closes the keypad and leaves the id in `found`, which the invite button reads.
 */
#include "club/members/club_invite_view.h"

#include "club/events.h"
#include "club/protocol/requests.h"
#include "core/views/tell_player.h"
#include "widgets/dialogs/digit_keypad.h"

namespace lumora {

void club_invite_view::opened() {
    set_shown("im_item", false);
    on_press("bt_close", [this] { remove(); });
    for (const char* name : {"bt_search", "bt_search_bg"}) on_press(name, [this] { open_keypad(); });
    on_press("bt_invite", [this] {
        // `found` is 0 until a search has brought somebody, and then nothing is sent.
        if (found) club_api::request_invite_user(agId, found);
    });
    listen(ui_notify_search_user_succes, [this](const std::optional<club_player>& player) {
        if (keypad) keypad->remove();
        if (player) loading_user_info(*player);
    });
    listen(ui_notify_invite_user_succes, [this] {
        show_box("您已成功邀请该玩家！");
        set_shown("im_item", false);
    });
    open_keypad();
}

// It keeps its digits until somebody is found, so that a slip can be mended.
void club_invite_view::open_keypad() {
    // The OK button only sends the search; the keypad is removed by the listener for the answer.
    keypad = open<digit_keypad>(root_node(),
                                keypad_rules{.okFunc = club_api::request_search_user, .ok_closes = false});
}

void club_invite_view::loading_user_info(const club_player& player) {
    constexpr float name_width = 120;
    found = player.userId;
    set_shown("im_item", true);
    show_person(get("im_item"), player.userId, player.nickname, name_width);
}

}  // namespace lumora
