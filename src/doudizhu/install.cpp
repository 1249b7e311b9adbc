/*
 * Builds the descriptions of two tables and registers each with its message reader, its view and
 * its replay. The coin match table starts as the common one, passes through served_by_frame and
 * then sets a few things of its own, so a change in doudizhu_table() is where both begin. One
 * maker serves both replays and differs by the config it is given.
 */
#include "doudizhu/install.h"

#include "doudizhu/coin_match_view.h"
#include "doudizhu/messages/game_data.h"
#include "doudizhu/replay/record_view.h"
#include "doudizhu/room_card_view.h"
#include "table/install_game.h"
#include "table/replay/record_frame.h"

namespace lumora {

namespace {

using namespace ddz;

// Two face each other across the table: the player at the left, the other at the right from either seat.
int fold_for_two(int view_id, int) {
    // Outside the special mode a view passes through unchanged. Within it only `own` goes left;
    // whatever else comes in ends at the right.
    if (!isSpecialMode()) return view_id;
    return view_id == place::own ? place::left : place::right;
}

table_game doudizhu_table() {
    table_game game;
    game.game_musics.assign(ddz_config::game_musics.begin(), ddz_config::game_musics.end());
    game.max_user_count = [](const game_rules&) { return ddz_config::max_user_count; };
    game.fold = fold_for_two;
    game.seats.coin_stands_in = true;
    game.ready.owner_starts = true;
    game.club_tip.y = 588;
    game.chat.chat_phrase.assign(ddz_config::chat_phrase.begin(), ddz_config::chat_phrase.end());
    game.chat.phrase_sounds = "game_common/game_chatting/sound/old_chat/";
    game.chat.button = "auto_bt_chatting_1";
    return game;
}

table_game coin_match_table() {
    table_game game = served_by_frame(doudizhu_table());
    game.seats.name_font = 22;
    game.seats.name_width = 110;
    game.coins.whatever_the_rules = true;
    game.chat.prop_offsets.fill({0, 30});
    return game;
}

auto replay_of(const ddz_config& config) {
    // The lambda keeps a reference and runs later, so `config` must outlive it. The two configs
    // passed below are namespace constants and do; a local one would dangle.
    return [&config](state_parts& parts, node& scene) {
        const replay_rules rules{.stops_with_last_step = true,
                                 .seats = ddz_config::max_user_count,
                                 .name_width = config.replay_name_width};
        show_replay<record_view>(parts, scene, rules, config);
    };
}

}  // namespace

void install_doudizhu(module_hooks& hooks) {
    install_game<proto_data, room_card_view>(hooks, "20000040", doudizhu_table()).replay =
        replay_of(ddz_room_card);
    install_game<json_data, coin_match_view>(hooks, "40000040", coin_match_table()).replay =
        replay_of(ddz_coin_match);
}

}  // namespace lumora
