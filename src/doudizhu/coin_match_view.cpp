/*
 * Adapts the shared doudizhu table to coin matches. Once the base class has wired the table, it
 * adds the grade picture and listens for trusteeship, countdowns and the return to the foreground.
 * A new game and a change of table both close the small dialogs.
 */
#include "doudizhu/coin_match_view.h"

#include "core/player/room_users.h"
#include "session/links/network.h"
#include "table/dialogs/game_setting_dlg.h"
#include "widgets/events.h"

namespace lumora::ddz {

namespace {

constexpr int ready_count_down = 1;  // its `type`; the table shows only that of turns
constexpr int grades = 4;            // levels that have a name

// They belong to the players and the round that are gone.
void close_small_dialogs() {
    for (const auto close :
         {frame_notify_close_user_info, frame_notify_close_setting, frame_notify_close_chatting,
          frame_notify_close_dissolution, ui_notify_question_lapses})
        events().raise(close);
}

}  // namespace

coin_match_view::coin_match_view() : game_view(ddz_coin_match, on_json) {}

void coin_match_view::wire_table() {
    game_view::wire_table();
    show_grade();
    listen(frame_notify_scene_trusteeship, [this] { play->turn().follow_trusteeship(); });
    listen(ui_notify_update_count_down, [this](const count_down& left) {
        if (left.type != ready_count_down) play->turn().show_seconds(left.time);
    });
    listen(ui_notify_event_user_enterforeground, [this] { come_to_foreground(); });
}

void coin_match_view::show_grade() {
    const int level = get_game_info().value("tableType");
    auto& tag = get<image>("auto_im_grade");
    // Levels 0 to 3 have a picture, and the pictures count from 1: level 0 shows
    // "common_img_level_1.png". Any other level hides the image.
    tag.set_visible(level >= 0 && level < grades);
    if (tag.visible()) tag.show_picture("common_img_level_" + std::to_string(level + 1) + ".png");
}

void coin_match_view::on_game_ready() {
    close_small_dialogs();
    game_view::on_game_ready();
}

void coin_match_view::on_user_change_table() {
    // The pending ending is cancelled before the scene is cleared, so that it can't play on over
    // the next table.
    ending->cancel();
    play->clear_scene();
    close_small_dialogs();
}

void coin_match_view::open_settings() {
    open<at_table::setting_view>(root_node(), at_table::setting_operation::leave);
}

void coin_match_view::come_to_foreground() {
    // After a short absence nothing is done; only a long one starts re-entry, over a new link.
    if (was_long_away()) g_net->re_entry.after_long_absence(re_entry::by::new_link);
}

}  // namespace lumora::ddz
