/*
 * Supplies the default rules that a table_game points to, and the settings of tables whose buttons
 * the frame serves. served_by_frame() works on its own copy of the game's value and overwrites
 * what it names; the rest, such as game_state and fold, stays as the game wrote it.
 */
#include "table/table_game.h"

#include "core/app/client.h"
#include "core/app/kinds.h"
#include "core/games/rule_texts.h"
#include "core/player/room_users.h"
#include "table/table_state.h"

namespace lumora {

namespace {

bool shares_cost_in_club() {
    const int pays = get_game_info().value("payType");
    return kind_of_room() == room_kind::club && g_client.last_agId != 0 &&
           (pays == PAY_TYPE_CONFIG::aa || pays == PAY_TYPE_CONFIG::club);
}

}  // namespace

int seats_by_people_num(const game_rules& rules) { return gt::getPlayerNumByIndex(rules.find("peopleNum")); }

// With three seats view 3 goes to panel 4, while 1 and 2 stay. With two, the view that is not 1
// goes to panel 3. With four, nothing moves.
int fold_onto_four_panels(int view_id, int seats) {
    if (seats == 3 && view_id == 3) return 4;
    return seats == 2 && view_id != 1 ? 3 : view_id;
}

bool club_pays_for_room() {
    return kind_of_room() == room_kind::club && get_game_info().value("payType") == PAY_TYPE_CONFIG::club;
}

std::vector<std::string> cantonese_phrases() {
    return {"大家好！好高兴见到各位",   "喂!醒下拉，到你啦",      "不要走呀，我都没输够",
            "你是靓仔还是靓女啊",       "君子报仇，十圈都未算迟", "出牌啦，你知道我要哪个牌",
            "真是不好意思啦，又要胡了", "哎呀呀，一时手滑"};
}

table_game served_by_frame(table_game game) {
    game.is_frame_deal = true;

    game.seats.name_font = 24;
    game.seats.name_width = 120;
    game.seats.coin_stands_in = true;
    game.seats.shows_league_coins = true;
    game.seats.shows_trusteeship = false;
    game.seats.hides_away_under_result = true;
    game.seats.ready_lists_states = true;
    // This replaces the whole struct, so a member not named here, such as unasked_after, falls
    // back to its default whatever the game had set. The same holds for voice and coins below, but
    // not for seats and chat, which are changed member by member.
    game.ready = {.owner_starts = true, .stays_until_echo = true, .shares_row_with_invite = false};
    game.club_tip = {.applies = shares_cost_in_club, .text = "", .y = 608};
    game.vote.has_panel = false;

    game.chat.phrase_sounds = "game_common/game_chatting/sound/old_chat/";
    game.chat.button = "auto_bt_chatting_1";  // the frame keeps the plain name for its own, older panel
    game.chat.cools_down = false;
    game.chat.gun_range = 400;
    game.chat.bullet_speed = 2560;
    game.chat.prop_offsets = {vec2{0, -30}, vec2{0, -70}, vec2{0, -30}};
    game.voice = {.level_counts_down = true, .tells_of_refusal = true, .rests_after_silence = false};

    game.coins = {.always_pops = true, .ready_again_with_newcomer = true};
    return game;
}

}  // namespace lumora
