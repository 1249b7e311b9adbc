// What each move of a round does to the table. The mover has a seat here: the game's data has seen to that.
#include "core/player/room_users.h"
#include "core/player/user_record.h"
#include "core/views/audio_manager.h"
#include "host/device/lua_bridge.h"
#include "mahjong/game_config.h"
#include "mahjong/play/round_play.h"
#include "mahjong/shell/room_strip.h"
#include "mahjong/voices.h"
#include "table/events.h"

namespace lumora::mahjong {

namespace {

constexpr double twelve_down_delay = 1.8;  // after the word for the meld has gone
constexpr int leaving_count_down = 1;
constexpr int shaking_second = 3, shake_milliseconds = 1000;

// A watcher also sees a seat at the bottom, but it is not his, and own_hand has no part in showing
// it.
bool is_mine(int position) { return position == side::bottom && !g_table.isLookIng; }

// A win has one sound for a robbed kong and another for every other result. Null means silence,
// which announce checks for.
const char* voice_of(const claim_move& move) {
    switch (move.discardUserType) {
        case operatortype::peng: return "peng";
        case operatortype::gang: return "gang";
        case operatortype::hu: return move.huResult == hu_result::robbed_kong ? "qiangganghu" : "zimo";
        default: return nullptr;
    }
}

// Null for a win: its word does not come from here.
const char* word_of(const claim_move& move) {
    if (move.discardUserType == operatortype::peng) return "mj_txt_peng.png";
    if (move.discardUserType != operatortype::gang) return nullptr;
    return move.is_concealed ? "mj_txt_angang.png" : "mj_txt_gang.png";
}

}  // namespace

void round_play::user_fell_card_ack(const draw_move& move) {
    const int position = *panel_of_user(move.userId);
    parts.watch.stopCheckWaitForSeverBack();
    // The turn is given before the hand is updated, because the ready marks and the limit on his
    // choice apply only to a player who has the turn.
    give_turn(position);
    // Old offers go before a new one is made below, or this would close the new one.
    parts.menu.somebody_draws(position);
    if (is_mine(position)) {
        hand.has_drawn(move);
        // is_held is asked after has_drawn, which has just taken the lock from this move.
        if (!hand.is_held()) parts.menu.generate_menu(move.act, position);
    } else {
        seat_tiles seen = move.cards.hidden();
        // Another's drawn tile is shown by its back, apart from the rest, so that one sees he has
        // drawn.
        seen.set_apart(face_down);
        parts.layout.refresh_user_card(ming::live, position, seen);
    }
    set_remain_cards(parts.screen, move.remainCardsNum);
    hand.checkIsMyFirstOutCard();
    // Comes last, since await_player asks the compass and the menu, which the lines above have
    // changed.
    parts.watch.startCheckLongTimeSeverBack(parts.await_player());
}

void round_play::user_out_card_ack(const discard_move& move) {
    const int position = *panel_of_user(move.userId);
    parts.watch.play_goes_on();
    // Until the next draw or claim nobody has to discard. The compass is left alone here, so it
    // keeps its direction until an offer or the next turn changes it.
    parts.cur_out_card_user = side::none;
    parts.layout.isFirstShow = false;
    parts.menu.close();
    if (is_mine(position)) {
        hand.has_discarded(move);
    } else {
        // For his own tiles the sound is made in own_hand, at the moment he discards or when the
        // server does it for him.
        if (!voice_chat_is_busy()) api_play_voice(get_room_user_by_id(move.userId)->position, move.card);
        parts.layout.refresh_user_card(ming::live, position, move.cards.hidden(), move.card);
    }
    parts.layout.refresh_out_card_flag(position);
    parts.centre.hide_backdrop();
    if (move.follows_banker) parts.chips.showCardTypeAni("mj_txt_gz.png", side::none);
}

void round_play::user_operator_push(const discard_move& move) {
    if (g_table.isLookIng) return;
    parts.compass.set_cur_dir(side::none);
    const int discarder = *panel_of_user(move.userId);
    parts.chips.clear_at(discarder);
    // The discarder's position goes with the offer, so that the menu knows whose tile it concerns.
    // A held hand is offered nothing.
    if (!hand.is_held()) parts.menu.generate_menu(move.act, discarder);
    hand.allow_discard(false);
}

void round_play::user_operator_ack(const claim_move& move) {
    const int position = *panel_of_user(move.userId);
    const bool makes_meld = move.discardUserType != operatortype::hu;
    parts.watch.stopCheckWaitForSeverBack();
    // Several may win on one tile, and who is asked last has still to answer.
    if (makes_meld || is_mine(position) || !parts.menu.offers_win()) parts.menu.close();
    give_turn(position);
    if (is_mine(position))
        hand.has_claimed(move);
    else if (makes_meld)
        parts.layout.refresh_user_card(ming::live, position, move.cards.hidden());
    // A tile that goes into a meld leaves the discards of whoever provided it. On a win it stays,
    // and without a provider on the table there is nothing to remove.
    if (const auto provider = panel_of_user(move.discardUserId); provider && makes_meld)
        parts.layout.remove_last_outcard(*provider, move.discard);
    announce(position, move);
    parts.watch.startCheckLongTimeSeverBack(parts.await_player());
}

void round_play::announce(int position, const claim_move& move) {
    if (const char* word = word_of(move)) parts.chips.showCardTypeAni(word, position);
    if (move.isLuoDi12Zhang) parts.chips.showCardTypeAni("mj_txt_luodi.png", position, 1, twelve_down_delay);
    // Several may win on one tile, and are heard as one.
    if (move.discardUserType == operatortype::hu && std::exchange(win_is_called, true)) return;
    if (const char* voice = voice_of(move); voice && !voice_chat_is_busy())
        Play_sound_op(voice, get_room_user_by_id(move.userId)->sex);
}

// A pass that went out ahead of a discard is answered first; the discard is still awaited then.
void round_play::user_pass_ack(const pass_move& move) {
    parts.menu.close();
    // If he passes and discards in one go, this answer arrives with sent_ahead still filled. The
    // watch then runs on until the discard is answered.
    if (!hand.awaits_answer()) parts.watch.stopCheckWaitForSeverBack();
    // A seat without a panel compares unequal, so it counts as not his turn. If his discard is
    // still unanswered he has no saved hand, and the tiles stay locked anyway.
    hand.allow_discard(panel_of_seat(move.nextDiscardPos) == side::bottom);
}

void round_play::update_count_down(const count_down& push) {
    // The count for leaving does not touch the clock of the compass. The shaking below does not
    // ask for the type: at 3 seconds on his own count the phone shakes for one second.
    if (push.type != leaving_count_down) parts.compass.set_time(push.time);
    if (push.time == shaking_second && push.userId == get_my_id())
        g_lua_bridge->phone_shake(shake_milliseconds);
}

}  // namespace lumora::mahjong
