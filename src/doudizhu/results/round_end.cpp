#include "doudizhu/results/round_end.h"

#include "core/player/room_users.h"
#include "doudizhu/table/effects.h"

namespace lumora::ddz {

namespace {

constexpr double hands_open_at = 1, panel_opens_at = 2.5, dissolved_panel_at = 0.5;

}  // namespace

round_end::round_end(table_screen& table, const ddz_config& config, course& play)
    : table(table), config(config), play(play), steps(table.add<node>()) {}

void round_end::start(const round_outcome& result) {
    play.stop_play();
    set_room_all_users_state(poker_state::free);
    for (const player_result& player : result.users)  // at once: what the server tells from now on is newer
        if (room_user* user = get_room_user_by_id(player.userId); user && player.coin)
            user->coin = player.coin;
    if (ends_early())
        showDelayRound(result);
    else
        play_game_end_ani(result);
}

void round_end::hear_dissolution() {
    const auto* pending = round_result<round_outcome>();
    if (pending && ends_early() && !panel) showDelayRound(*pending);
}

bool round_end::ends_early() const { return g_table.is_room_dissmiss && config.ends_dissolved_round_early; }

void round_end::showDelayRound(const round_outcome& result) {
    cancel();
    steps.after(dissolved_panel_at, [this, result] { open_panel(result); });
}

void round_end::play_game_end_ani(const round_outcome& result) {
    cancel();
    play.cloth().show_times(result.currTimes);
    events().raise(ui_notify_gameend_cancelauto);
    play_spring_action(play.cloth().layer_effect(), result.springInfo);
    steps.after(hands_open_at, [this, result] {
        updateUsersScore(result);
        if (round_result_pending()) play.play_game_pushcard_look(result);  // else the next deal lies there
    });
    steps.after(panel_opens_at, [this, result] { open_panel(result); });
}

// The scores alone: seats that are drawn anew between rounds have no landlord.
void round_end::updateUsersScore(const round_outcome& result) {
    for (const player_result& player : result.users) {
        room_user* user = get_room_user_by_id(player.userId);
        if (!user) continue;
        user->totalScore = player.totalScore;
        table.seats().show_score(*user);
        if (player.coin) table.seats().keep_own_coins(*user);
    }
}

// In place of one that the player has left open. A result that can't be shown must not keep him from the next
// round.
void round_end::open_panel(const round_outcome& result) {
    if (!game_end::may_open()) return;
    if (panel) panel->remove();
    panel = open<game_end>(*table.parent(), config, result);
    if (!panel) close_round_result();
}

}  // namespace lumora::ddz
