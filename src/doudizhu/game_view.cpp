/*
 * Joins the table's events to the two objects that act on them: `play` runs the round and `ending`
 * shows its result. Both are made in wire_table() before the listeners that reach into them, and
 * `ending` is built on `play`. Entering a room or coming back goes through restore_table(), which
 * rebuilds the round from the carrier's snapshot instead of from events. Between rounds, the felt
 * is wiped for readiness only while the table is idle.
 */
#include "doudizhu/game_view.h"

#include "core/player/room_users.h"
#include "core/player/user_record.h"
#include "core/views/screen_adapter.h"
#include "doudizhu/events.h"
#include "doudizhu/table/effects.h"
#include "doudizhu/table/voices.h"
#include "table/buttons/leaving.h"

namespace lumora::ddz {

game_view::game_view(const ddz_config& config, const carrier& server)
    : layout(config.table_layout), config(config), server(server) {
    load_table_art();
}

void game_view::wire_table() {
    refresh_panel_size(get<panel>("panel_ui"));
    play.emplace(*this, config, server);
    ending.emplace(*this, config, *play);
    hear_round();
    listen(ui_notify_game_ready, [this](const user_ready& push) { hear_ready(push); });
    listen(ui_notify_dissolution_result, [this] { ending->hear_dissolution(); });
    listen(ui_notify_user_start_ready, [this] { on_game_ready(); });
    on_press("auto_bt_quit_1", [] { ask_before(leave_room, quit_question); });
}

void game_view::hear_round() {
    listen(ui_notify_game_start, [this](const round_deal& deal) { play->game_start(deal); });
    listen(ui_notify_scene_user_call_score, [this](const landlord_call& call) { play->call_score(call); });
    listen(ui_notify_scene_rob_landlord_end,
           [this](const landlord_found& found) { play->rob_landlord_end(found); });
    listen(ui_notify_scene_user_open_card, [this](const open_hand& shown) { play->open_card(shown); });
    listen(ui_notify_scene_user_play_card, [this](const turn_taken& turn) { play->play_card(turn); });
    listen(ui_notify_scene_single_end_show_ani,
           [this](const round_outcome& result) { ending->start(result); });

    // Nothing on this path has held the result yet, as game_data::tell does for the other ending
    // event, so it is held here first.
    listen(ui_notify_game_round_end, [this](const round_outcome& result) {
        hold_round_result(result);
        ending->start(result);
    });
    listen(ui_notify_clear_scene, [this] { play->clear_scene(); });
    listen(ui_notify_scene_chupai_faild, [this] { play_tips_ani(play->cloth().layer_effect(), 1); });
}

// ---- entering and coming back

void game_view::clear_table() {
    // A result still pending keeps its ending, which would otherwise be cancelled along with the
    // table.
    if (!round_result_pending()) ending->cancel();
}

void game_view::restore_table() {
    const room_info& room = get_room_info();
    // A table that waits shows round 0, whatever the room has counted.
    show_round_number(*this, table_waits() ? 0 : room.currentRound, room.totalRound);
    play->restore(server.read_snapshot(room));
}

// ---- between rounds

// A result may still be open when the next round runs; its button must not wipe that round.
void game_view::on_game_ready() {
    if (table_is_idle()) play->clear_scene();
    table_screen::on_game_ready();
}

void game_view::hear_ready(const user_ready& push) {
    // Only the player's own readiness clears the felt here; another's leaves it as it is.
    if (push.userId == get_my_id() && table_is_idle()) play->clear_scene();
    if (config.ready_voice) api_play_ddz_ready_voice(get_room_user_by_id(push.userId)->position);
}

}  // namespace lumora::ddz
