/*
 * Turns what happens at the table into names of sound files and plays them. For spoken words the
 * speaker is looked up, the word part is built, and say() adds folder, voice and ending. A play of
 * cards first goes through rank_play(), whose result words_for() translates. Ready, clock, end and
 * coin sounds name their files without say().
 */
#include "doudizhu/table/voices.h"

#include "core/player/room_users.h"
#include "core/player/stored_settings.h"
#include "core/views/audio_manager.h"
#include "doudizhu/rules/plays.h"
#include "table/cards/card_sounds.h"

namespace lumora::ddz {

namespace {

const std::string voice_folder = poker_sounds;
// Upper bound for the random number behind "buyao"; raising it needs a recording for each new
// number.
constexpr int ways_to_pass = 4;

// An unknown speaker or empty words mean silence, so callers hand over their lookups unchecked.
void say(const room_user* speaker, const std::string& words) {
    if (speaker && !words.empty())
        play_anim_voice(voice_folder + (speaks_as_woman(speaker->sex) ? "Woman_" : "Man_") + words + ".mp3");
}

// Ace and two are spoken as 1 and 2, and the jokers follow the king.
std::string voice_number(int logic_value) {
    // 13 stays 13, 14 becomes 1 and 15 becomes 2; from 16 on two are taken off, so 16 gives 14 and
    // 17 gives 15.
    const int ace = 14, small = 16;
    return std::to_string(logic_value >= small ? logic_value - 2
                          : logic_value >= ace ? logic_value - 13
                                               : logic_value);
}

std::string words_for(const ranked_play& play) {
    using enum card_type;
    switch (play.type) {
        // Falls through to the empty string, which say() keeps silent.
        case CT_ERROR: break;
        case CT_SINGLE: return voice_number(play.value);
        case CT_DOUBLE: return "dui" + voice_number(play.value);
        case CT_THREE: return "tuple" + voice_number(play.value);
        case CT_SINGLE_LINE: return "shunzi";
        case CT_DOUBLE_LINE: return "liandui";
        case CT_THREE_LINE: return "feiji";
        // The type alone doesn't settle the words here; is_plane() decides between the two
        // recordings.
        case CT_THREE_LINE_TAKE_ONE: return is_plane(play) ? "feiji" : "sandaiyi";
        case CT_THREE_LINE_TAKE_TWO: return is_plane(play) ? "feiji" : "sandaiyidui";
        case CT_FOUR_LINE_TAKE_ONE: return "sidaier";
        case CT_FOUR_LINE_TAKE_TWO: return "sidailiangdui";
        case CT_RUAN_BOMB:
        case CT_BOMB_CARD:
        case CT_LAIZI_BOMB: return "zhadan";
        case CT_MISSILE_CARD: return "wangzha";
    }
    return "";
}

}  // namespace

void api_play_ddz_voice(int userId, const card_bytes& play, int wild_card) {
    say(get_room_user_by_id(userId), words_for(rank_play(play, wild_card)));
}

void api_play_ddz_baojing(int userId, int cards_left) {
    say(get_room_user_by_id(userId), "baojing" + std::to_string(cards_left));
}

void api_play_ddz_buchu(int userId) {
    say(get_room_user_by_id(userId), "buyao" + std::to_string(random_between(1, ways_to_pass)));
}

void api_play_call_score_voice(int seat, int score) {
    // The bounds are the lowest and highest of call_voice, and the plain scores 1 to 3 lie between
    // them. A score of -1 or 7 says nothing.
    if (score >= call_voice::no_call && score <= call_voice::no_rob)
        say(get_room_user_by_deskid(seat), "ScoreOrder" + std::to_string(score));
}

void api_play_ddz_ready_voice(int seat) {
    // These files differ by number instead of by prefix, so say() can't build their names.
    if (const room_user* user = get_room_user_by_deskid(seat))
        play_anim_voice(voice_folder + (speaks_as_woman(user->sex) ? "ready_2.mp3" : "ready_1.mp3"));
}

void api_play_ddz_clock_voice() { play_anim_voice(voice_folder + "clock.mp3"); }

void api_play_ddz_end_voice(bool is_win) {
    // Returning before stop_music() leaves the music running when no tune will follow.
    if (voice_chat_is_busy()) return;
    g_audio->stop_music();
    play_anim_voice(g_audio->get_cur_res("voice", is_win ? "/win.mp3" : "/lose.mp3"));
}

void api_play_ddz_coin_fly_voice() { play_anim_voice(g_audio->get_cur_res("voice", "/coins_fly.mp3")); }

}  // namespace lumora::ddz
