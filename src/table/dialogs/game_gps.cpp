/*
 * Draws the board of distances and fills the list of warnings. The board reads the position text
 * of each view, has measure_distances() compare them, and gives each view a frame and each pair a
 * line of text; a head image that arrives for a player of the room has it drawn again. The flag
 * location_off links the steps: show_view() sets it while the views are drawn, and both
 * show_distances() and the timer in opened() read it later.
 */
#include "table/dialogs/game_gps.h"

#include "core/player/room_users.h"
#include "core/player/user_record.h"
#include "core/views/texts.h"
#include "engine/controls/scrolling.h"
#include "engine/scene/decorating.h"
#include "host/device/lua_bridge.h"
#include "table/table_state.h"

namespace lumora {

namespace {

// The board has four views at any table.
const room_user* player_at(int view_id) {
    // In a room for three, view 4 gives null without being looked up, and so is drawn as an empty
    // seat.
    return view_id <= g_room.max_user_count ? get_room_user_by_viewid(view_id) : nullptr;
}

const char* frame_picture(gps_state state) {
    switch (state) {
        case gps_state::normal: return "game_common/game_gps/gps_blue_frame.png";
        case gps_state::ex_distance: return "game_common/game_gps/gps_red_frame.png";
        default: return "game_common/game_gps/gps_empty_frame.png";
    }
}

std::string in_words(const gps_warning& warning) {
    const std::string first = "玩家[" + name_in_sentence(warning.u1) + "]";
    // u2 is not read for this kind, so it may stay empty.
    if (warning.kind == gps_warning::nogps) return first + "没有开启GPS";
    return first + "跟[" + name_in_sentence(warning.u2) + "]" +
           (warning.kind == gps_warning::gps ? "GPS" : "IP") + "距离过近";
}

}  // namespace

void game_gps::opened() {
    on_press("auto_bt_gps", [] { g_lua_bridge->goToGPSSetting(); });
    for (const char* name : {"f_panel_bg", "auto_bg", "auto_no_open"}) on_press(name, [this] { remove(); });
    listen(frame_notify_close_game_gps, [this] { remove(); });
    listen(ui_notify_headimg_download_success, [this](const head_image& head) {
        if (get_room_user_by_id(head.user)) show_distances();
    });

    get("auto_bg").set_visible(false);
    // The flag is read when the timer fires, not when it is set, so it already holds what
    // show_distances() has found below.
    after(0.5, [this] { get("auto_bg").set_visible(!location_off); });
    for (int view_id = 1; view_id <= largest_table; ++view_id)
        if (const room_user* user = player_at(view_id))
            show_portrait(get<image>("auto_gps_headIcon_" + std::to_string(view_id)), user->userId);
    show_distances();  // a head may never come
}

void game_gps::show_distances() {
    std::vector<std::optional<geo_position>> places;
    for (int view_id = 1; view_id <= largest_table; ++view_id) {
        const room_user* user = player_at(view_id);
        // An empty seat adds an entry too. The index is the view less one, and the numbers of the
        // pairs depend on it.
        places.push_back(user ? read_position(user->gps) : std::nullopt);
    }
    const table_distances found = measure_distances(places);
    for (int view_id = 1; view_id <= largest_table; ++view_id) show_view(view_id, found.states[view_id - 1]);
    // Follows the order in which the pairs were measured: with four views, text 1 is for views 1
    // and 2, text 4 for views 2 and 3, and text 6 for views 3 and 4.
    for (int pair = 1; const auto& metres : found.metres)
        set_text("txt_gps_distance_" + std::to_string(pair++),
                 metres ? format_distance(*metres) : "无法计算距离");

    get("auto_no_open").set_visible(location_off);
    // A redraw may come after the timer has shown the ground, so it is hidden here as well.
    if (location_off) get("auto_bg").set_visible(false);
}

void game_gps::show_view(int view_id, gps_state state) {
    const room_user* user = player_at(view_id);
    get("auto_gps_head_parent_" + std::to_string(view_id)).set_visible(user);
    auto& frame = get<image>("auto_gps_state_" + std::to_string(view_id));
    frame.show_picture(frame_picture(state), true);
    // On a redraw the frame may still be pulsing. Without the stop and the full opacity, a player
    // who has shared a position since would keep a half faded frame.
    frame.stop_actions();
    frame.set_opacity(255);
    // An empty seat and a player without a position have the same state; the user tells them
    // apart, and only the player's frame pulses.
    if (!user || state != gps_state::empty) return;
    frame.run(as_decoration(for_ever(sequence(fade_to(1, 128), fade_to(1, 255)))));
    location_off |= user->userId == get_my_id();
}

// ---- the warning

void game_tips_gps::opened() {
    on_press("bt_ok", [this] { remove(); });
    on_press("bt_cancel", [this] {
        // Called before remove(), since the callback is a member of the view that is about to go.
        if (on_cancel) on_cancel();
        remove();
    });
}

void game_tips_gps::updatePlayers(const std::vector<gps_warning>& warnings) {
    auto& list = get<list_view>("list_view");
    list.clear_items();
    for (const gps_warning& warning : warnings) {
        node& row = list.push(get("item_clone").clone());
        row.set_visible(true);
        set_text(row, "label", in_words(warning));
    }
    // Two warnings give a height of 190 and four give 250; from five on it stays at 270.
    list.set_size({list.size().width, std::min(130 + 30 * float(warnings.size()), 270.f)});
}

void gt::checkRemoveGpsTips(node& root) {
    if (node* tips = root.child(game_tips_gps::class_name)) tips->remove();
}

void checkGpsTips(node& root) {
    // A coin match, a gpsLimit of 0 or a set noGpsTips ends it here, before a warning is asked for
    // or removed.
    if (is_coin_match() || get_game_info().value("gpsLimit") == 0 || g_table.noGpsTips) return;
    if (g_table.game_has_start) return gt::checkRemoveGpsTips(root);
    gt::checkGpsTips(root, warn_no_more);
}

}  // namespace lumora
