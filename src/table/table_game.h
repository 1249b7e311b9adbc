// All that the common components know of the game they serve: a plain value, written once by each game and
// handed over when it is installed. Where games differ there is a member here, never a question for the game.
#pragma once

#include "core/games/game_rules.h"
#include "core/views/resources.h"
#include "engine/drawing/geometry.h"
#include "table/cards/poker_state.h"

namespace lumora {

// The numbers by which a game's server names the phases of a table; -1 for one that it lacks.
struct table_phases {
    int wait = 0;  // before the first round
    int ready = 1;
    int dealt;  // what a deal begins
    int free;   // between rounds
    int over;   // after the final result
    int callscore = -1;
    int invalid = -1;
    int limit = -1;
};

inline constexpr table_phases mahjong_phases{.dealt = 2, .free = 3, .over = 3, .limit = 4};
inline constexpr table_phases poker_phases{.dealt = poker_state::callscore,
                                           .free = poker_state::free,
                                           .over = poker_state::over,
                                           .callscore = poker_state::callscore,
                                           .invalid = poker_state::invalid,
                                           .limit = poker_state::limit};

// ---- seats

int seats_by_people_num(const game_rules& rules);

// Four panels serve three players at the bottom, right and left, and two at the bottom and top.
int fold_onto_four_panels(int view_id, int seats);

struct seat_style {
    float name_font = 22;
    float name_width = 110;
    bool coin_stands_in = false;      // for a missing `totalScore`
    bool shows_league_coins = false;  // in a league, and after a recharge that names them
    bool shows_banker = true;
    bool shows_trusteeship = true;
    bool rests_under_result = false;       // nothing is drawn anew while a round's result is pending
    bool hides_away_under_result = false;  // or only the away marks stay off
    bool ready_lists_states = false;       // a ready push tells everybody's state, not the one player's alone
    bool watchers_open_cards = true;       // of the players, by a tap on a panel
    bool invites_by_wechat = false;        // which the Huawei store does not allow
    std::string ready_sound = {};          // outside coin matches
};

// The ready sound of mahjong, which Chu Dadi borrows.
inline const std::string common_ready_sound =
    "game_res/" + game_res_id + "/10000100/audio/common/audio_ready.mp3";

struct ready_style {
    bool owner_starts = false;  // a room's first round, by a button of his own; the others are ready unasked
    double unasked_after = 0;   // seconds
    bool stays_until_echo = false;  // when it is pressed
    bool shares_row_with_invite = true;
};

// Warns that a club's table is dissolved unless it starts in time; shown until the first deal.
bool club_pays_for_room();

struct club_tip_style {
    std::function<bool()> applies = club_pays_for_room;
    std::string text =
        "15分钟房间未开始游戏，系统强制解散房间，不扣房卡！！";  // empty: by what the room costs
    float y = 100;
};

// ---- the vote

struct vote_style {
    bool has_panel = true;
    bool watchers_see_pending = true;  // a vote that was running when they came
    bool tells_of_club = false;        // that has ended the table, in a box
};

// ---- chat and voice

// What mahjong and Chu Dadi say; the usual `phrase_sounds` speak them.
std::vector<std::string> cantonese_phrases();

struct chat_style {
    std::vector<std::string> chat_phrase = {};
    std::string phrase_sounds = "game_common/game_chatting/sound/";  // "man_1.mp3" and so on follow
    std::string button = "auto_bt_chatting";
    bool cools_down = true;             // the button, after an own phrase or face
    bool heeds_disableSticker = false;  // that rule shuts the chat and voice buttons
    float gun_range = 300;              // a nearer target gets no bullets
    float bullet_speed = 0;             // points a second; 0: each flies half a second
    std::array<vec2, 3> prop_offsets = {vec2{0, 0}, vec2{20, 0}, vec2{0, 0}};  // lion, god of wealth, incense
};

struct voice_style {
    bool tells_seconds_left = false;  // on the recording tip
    bool level_counts_down = false;   // the bars show the time left; else they swing
    bool tells_of_refusal = false;    // when an iPhone withholds the microphone
    bool rests_after_silence = true;  // the button cools down even when the clip came out empty
    std::string own_clip_mask = {};   // set: it cools down anew, under this picture, when the own clip plays
};

// ---- device bar and coin matches

struct device_style {
    bool repeats_lost_probe = false;  // after three silent seconds
};

struct coin_style {
    bool whatever_the_rules = false;  // each of its tables is a coin match; else `matchType` tells
    bool always_pops = false;  // portraits grow anew whenever they are shown or hidden, not only at the deal
    bool ready_again_with_newcomer = false;  // after a change of table, when the first one sits down
};

struct table_game {
    table_phases game_state = poker_phases;
    std::vector<int> game_musics = {};

    std::function<int(const game_rules&)> max_user_count = seats_by_people_num;
    std::function<int(int view_id, int seats)> fold = fold_onto_four_panels;  // which panel shows a view

    // The frame sets the table's buttons and hears them; else the game's view has its own sets.
    bool is_frame_deal = false;

    seat_style seats = {};
    ready_style ready = {};
    club_tip_style club_tip = {};
    vote_style vote = {};
    chat_style chat = {};
    voice_style voice = {};
    device_style device = {};
    coin_style coins = {};
};

// The same with the frame's own ways in all that it then serves: marks, tip, gun, voice, change of table.
table_game served_by_frame(table_game game);

}  // namespace lumora
