/*
 * Starts an update check or a room check for a game, or offers the mall instead, and plays one
 * small animation.
 */
#include "hall/dormant/unused_ways.h"

#include "core/player/user_record.h"
#include "core/views/dialogs.h"
#include "core/views/view.h"
#include "engine/scene/action.h"
#include "session/entry/room_entry.h"
#include "session/events.h"

namespace lumora {

void check_fk_game(int game_id) {
    // Set before the event is raised, so that a listener already finds which game is meant and
    // what is to follow.
    g_update_mgr->set_check_info(g_game_check_type::select_fk_game, game_id, "{}");
    events().raise(notify_check_game_update, {game_id});
}

void play_game_with_pb(node& root, int game_id) {
    if (get_my_coin() >= 0)
        return api_join_room_check({{"gameId", game_id}, {"tableType", 0}, {"gameType", 0}},
                                   g_game_check_type::join_coin_game_pb);
    events().raise(ui_notify_open_msg_box,
                   {.type = msgbox_type::confirm,
                    .text = "你的金币数量不足，如要继续请确定充值？",
                    .confirm = while_it_lasts(root, [&root] { show_mall_view(root, mall_tab::coins); }),
                    .fairy = fairy_type::cry});
}

void setCoinAction(node& number) { number.run(sequence(scale_to(0.3, 1.5f), wait(0.3), scale_to(0.5, 1))); }

}  // namespace lumora
