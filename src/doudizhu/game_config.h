// What the Dou Dizhu tables know of their game beside its rules, and where the two differ: friends pay with
// room cards, coin matches bring strangers together. A table or replay is given the one it is opened for.
#pragma once

#include "engine/drawing/geometry.h"

namespace lumora {

// What a step of a replay tells; its `act` is the place in the list of its table.
enum class ddz_step {
    sendcard,
    roblord,
    surelord,
    showall,
    outcard,
    pass,
    yaobuqi,  // cannot beat
    gameend,
    trusteeship,  // the server plays for someone
    cancel_auto,
};

// How cards and stamps lie on the felt.
struct ddz_felt_style {
    struct row {
        vec2 first;
        float step;
    };

    float own_play_gap = 0.45f;  // of a card's width, from one played card to the next
    float open_hand_y = 55.056f, open_row_step = -77.584f;
    row bottom_cards{{10, 10}, 50}, bottom_beside_wild{{0, 10}, 40};
    vec2 wild_card{135, 10};

    double stamp_fades = 0.5, stamp_grows = 1.2;  // seconds
    bool keeps_call_stamps = false;               // one for each seat, after a restore too; else the latest
    bool marks_open_hands = false;                // the landlord's ribbon on other hands than the own
    bool opponent_at_right = true;                // for two, from either seat
};

struct ddz_menu_style {
    const char* cannot_beat = "bt_Cannot";  // the name of that button
    bool own_clock = true;                  // with a sweep on the head; else the server counts down
};

struct ddz_config {
    static constexpr int max_user_count = 3;  // two players sit at two of the three
    static constexpr std::array game_musics{2, 3, 4};

    // A message names them by their place, from 1.
    static constexpr std::array chat_phrase{
        "再见了，我会想念大家的。", "下次再玩吧，我要走了。",
        "不要走，决战到天亮",       "不要吵了，不要吵了，专心玩游戏吧。",
        "你是MM，还是GG？",         "我们交个朋友吧，能告诉我你的联系方式么？",
        "和你合作真是太愉快了。",   "又断线了，网络怎么这么差啊。",
        "大家好，很高兴见到各位。", "快点吧，我等到花儿都谢了。",
    };

    const char* table_layout;
    const char* result_layout;
    const char* replay_layout;

    bool laizi_first;  // wild cards lead a hand; else they lie at the place of their rank
    bool ready_voice;
    double deal_ends_at;              // seconds; 0: with its last card
    bool sends_empty_play;            // else a box asks for cards
    bool plays_for_stakes;            // a call multiplies the `difen` of the rules
    bool has_open_hands;              // under the rule `showAll`, a step between calls and play
    bool counts_dealt_cards;          // a snapshot of the calls is drawn only when all hands are full
    bool ends_dissolved_round_early;  // with its panel alone: no scores, no open hands
    ddz_felt_style felt;
    ddz_menu_style menu;

    std::span<const ddz_step> record_operatortype;
    bool replay_pass_clears_next;  // the play that lies before the next seat
    float replay_name_width;

    constexpr std::optional<ddz_step> step(int act) const {
        if (act < 0 || act >= std::ssize(record_operatortype)) return {};
        return record_operatortype[act];
    }
};

namespace ddz_steps {
using enum ddz_step;
inline constexpr std::array room_card{sendcard, roblord, surelord, showall, outcard, pass, yaobuqi, gameend};
inline constexpr std::array coin_match{sendcard, roblord, surelord,    showall,    outcard,
                                       pass,     gameend, trusteeship, cancel_auto};
}  // namespace ddz_steps

inline constexpr ddz_config ddz_room_card{
    .table_layout = "game_res/game_old/20000040/game_zp_ddz",
    .result_layout = "game_res/game_old/20000040/game_end_ddz",
    .replay_layout = "game_res/game_old/20000040/game_record_ddz",
    .laizi_first = true,
    .ready_voice = true,
    .deal_ends_at = 0,
    .sends_empty_play = false,
    .plays_for_stakes = false,
    .has_open_hands = false,
    .counts_dealt_cards = true,
    .ends_dissolved_round_early = true,
    .felt = {},
    .menu = {},
    .record_operatortype = ddz_steps::room_card,
    .replay_pass_clears_next = true,
    .replay_name_width = 100,
};

inline constexpr ddz_config ddz_coin_match{
    .table_layout = "game_res/game_old/40000040/game_zp_ddz_coins",
    .result_layout = "game_res/game_old/40000040/game_end_ddz_coin",
    .replay_layout = "game_res/game_old/ddz_scene/game_record_ddz_coin",
    .laizi_first = false,
    .ready_voice = false,
    .deal_ends_at = 2,
    .sends_empty_play = true,
    .plays_for_stakes = true,
    .has_open_hands = true,
    .counts_dealt_cards = false,
    .ends_dissolved_round_early = false,
    .felt = {.open_hand_y = 44.1f,
             .open_row_step = -61.1f,
             .stamp_fades = 0.2,
             .stamp_grows = 0.2,
             .keeps_call_stamps = true},
    .menu = {.cannot_beat = "bt_Pass", .own_clock = false},
    .record_operatortype = ddz_steps::coin_match,
    .replay_pass_clears_next = false,
    .replay_name_width = 80,
};

// Of both editions' replays, where every hand lies open.
inline constexpr ddz_felt_style ddz_replay_felt{.own_play_gap = 0.5f,
                                                .bottom_cards = {{10, 0}, 63},
                                                .bottom_beside_wild = {{10, 5}, 40},
                                                .wild_card = {142, 5},
                                                .marks_open_hands = true,
                                                .opponent_at_right = false};

}  // namespace lumora
