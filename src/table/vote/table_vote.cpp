/*
 * Leads the player through a vote on dissolving the room. An application opens the panel, a yes is
 * passed on to it, and a refusal or a result closes it. A result that dissolves the room is noted
 * first, and then he is told according to how far the table has come. The same panel is brought
 * back by show_dissmiss_dialog when the room still names an applicant.
 */
#include "table/vote/table_vote.h"

#include "core/player/room_users.h"
#include "core/views/tell_player.h"
#include "core/views/texts.h"
#include "session/events.h"
#include "table/buttons/leaving.h"
#include "table/table_screen.h"
#include "table/vote/zp_dissolution.h"
#include "widgets/events.h"

namespace lumora {

namespace {

// `res`
constexpr int by_vote = 1;
constexpr int by_club = 4;

// Once a round was played the results follow, and until they are here he waits for the table as for any
// other.
void tell_of_club() {
    const std::string text = "牌桌已被圈主或管理员解散!";
    const table_phases& phases = g_game.game_state;
    if (table_waits()) return tell_that_room_is_gone(text);
    msg_box_data box{.text = text, .fairy = fairy_type::cry};
    // Between rounds, confirming the box calls up the final results. During a dealt round the box
    // only informs, and in other phases none is opened.
    if (g_table.GAME_STATE == phases.free)
        box.confirm = [] { events().raise(ui_notify_game_round_over); };
    else if (g_table.GAME_STATE != phases.dealt)
        return;
    events().raise(ui_notify_open_msg_box_1, box);
}

}  // namespace

table_vote::table_vote(table_screen& table) : table(table) {
    table.listen(ui_notify_apply_dissolution, [this] { open_panel(); });
    table.listen(ui_notify_user_isagree, [this](const dismiss_answer& push) { user_vote_dissolution(push); });
    table.listen(ui_notify_dissolution_result,
                 [this](const dismiss_result& push) { user_dissolution_result(push); });
    table.listen(ui_notify_reconnect_failed, [] {
        // A failed reconnection is explained by the dissolution only if no round result is pending
        // and the table is not closed already.
        const bool still_waits = !round_result_pending() && !g_table.g_game_over;
        if (g_table.is_room_dissmiss && still_waits) tell_that_room_is_gone("游戏已解散!");
    });
}

void table_vote::show_dissmiss_dialog() {
    // Closed before the checks, so that a panel whose vote has ended meanwhile does not stay.
    events().raise(frame_notify_close_dissolution);
    if (get_room_info().applicant <= 0 || table_waits()) return;
    if (!g_table.isLookIng || g_game.vote.watchers_see_pending) open_panel();
}

void table_vote::open_panel() {
    events().raise(frame_notify_close_setting);
    events().raise(frame_notify_close_dissolution);
    events().raise(ui_notify_question_lapses);
    // Nothing would end a vote on a room that is over, and its panel has no way out.
    if (g_game.vote.has_panel && !room_is_over()) open<zp_dissolution>(table.root_node());
}

void table_vote::user_vote_dissolution(const dismiss_answer& push) {
    // A yes leaves the vote open; any other value is a refusal, and a single one ends it for all.
    if (push.agree == 1) return events().raise(ui_notify_update_user_vote_state, {push.userId});
    const room_user* voter = get_room_user_by_id(push.userId);
    if (!voter) return show_box("解散房间未知错误!");
    events().raise(frame_notify_close_dissolution);
    show_box(name_in_sentence(voter->nickname) + "拒绝解散房间,游戏继续!");
}

void table_vote::user_dissolution_result(const dismiss_result& push) {
    events().raise(frame_notify_close_dissolution);
    if (push.res == by_vote) {
        room_is_dissolved();
        // After a played round nothing is said here about the vote's outcome.
        if (table_waits()) tell_that_room_is_gone("游戏已解散!");
    } else if (push.res == by_club && g_game.vote.tells_of_club) {
        room_is_dissolved();
        tell_of_club();
    }
}

}  // namespace lumora
