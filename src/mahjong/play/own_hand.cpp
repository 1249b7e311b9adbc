/*
 * Holds the player's hand between two messages of the server and turns his choice of a tile into a
 * discard. A server move goes through save_my_cards, then show where the tiles must be drawn anew,
 * then allow_discard, which weighs all conditions for the lock. A chosen tile comes from the
 * layout to out_card_event, which draws the outcome at once, empties my_cards and fills
 * sent_ahead. has_discarded later compares the server's answer with sent_ahead, and redraws only
 * when they differ.
 */
#include "mahjong/play/own_hand.h"

#include "core/player/room_users.h"
#include "engine/scene/action.h"
#include "mahjong/events.h"
#include "mahjong/game_config.h"
#include "mahjong/messages/game_proto.h"
#include "mahjong/voices.h"
#include "table/seats/own_seat.h"

namespace lumora::mahjong {

namespace {

// Empty and no_tile differ: empty puts no limit on him, while no_tile is still a limit that
// attached_flag_for_mj tests each tile against. Of several listed tiles only the first counts.
std::optional<int> only_discard_of(bool hasBaoTing, const tiles& canUserCards) {
    if (!hasBaoTing) return {};
    return canUserCards.empty() ? no_tile : canUserCards.front();
}

// The drawn tile joins the hand first, so one search finds the code wherever it was. With 1 and 2
// in hand and 5 drawn, discarding 2 leaves 1 and 5.
seat_tiles after_discard(seat_tiles cards, int code) {
    if (cards.drawn > 0) cards.hand.push_back(cards.drawn);
    cards.drawn = no_tile;
    take_one(cards.hand, code);
    cards.discards.push_back(code);
    return cards;
}

}  // namespace

// The layout keeps callbacks that capture this, so the object must stay at its address while they
// can be called.
own_hand::own_hand(table_parts& parts) : parts(parts) {
    mahjong_layout& layout = parts.layout;
    layout.isIntable = true;
    layout.isLookIng = g_table.isLookIng;
    layout.draw_mj_callback = [this](int position, mj_card& tile) { attached_flag_for_mj(position, tile); };
    // The constructor's parameter hides the member of the same name and is not captured, hence
    // this->parts.
    layout.ting_tips_callback = [this](int code) { this->parts.hints.attached_ting_tips(code, huhintList); };
    layout.out_card_callback = [this](int code) { out_card_event(code); };
    layout.take_touches();
    layout.lock(true);
    // Sets the lock directly, past the conditions of allow_discard; the next call of that method
    // decides anew.
    parts.screen.listen(ui_notify_lock_card, [&layout](card_lock& asked) { layout.lock(asked.lock); });
    parts.screen.listen(frame_notify_scene_trusteeship, [this] { follow_trusteeship(); });
}

bool own_hand::has_turn() const { return parts.cur_out_card_user == side::bottom; }

// Yes is a permission, not a command. While a discard is unanswered my_cards is empty, so even
// allow_discard(true) leaves the layout locked.
void own_hand::allow_discard(bool yes) {
    const bool has_one = my_cards && my_cards->has_one_to_discard();
    parts.layout.lock(!yes || !has_one || isActionLock || in_trusteeship());
}

void own_hand::follow_trusteeship() {
    parts.hints.updateAutoHuBtn(in_trusteeship());
    parts.menu.follow_trusteeship();
    // With a result pending only the button and the menu follow; the lock set at the end of the
    // round must not be lifted here.
    if (round_result_pending()) return;
    allow_discard(has_turn());
    if (!in_trusteeship()) return;
    parts.layout.clear_select();
    parts.hints.remove_ting_tips();
}

// Leaves the lock as it is, so end_turns sets it separately. It also resets isZhuangFirst, which a
// new deal may therefore set only afterwards.
void own_hand::clear() {
    my_cards.reset();
    huhintList.clear();
    sent_ahead = only_discard = {};
    isActionLock = isZhuangFirst = false;
    parts.screen.show_part("auto_outcard_tips", false);
}

// A discard that is still unanswered has been overtaken, by one that the server made for him or by the answer
// to his kong. It comes off the table, where discards are only ever added.
void own_hand::save_my_cards(const seat_tiles& cards, const hu_hints& hints) {
    my_cards = cards;
    huhintList = hints;
    // Taking the value out makes sure that the tile is removed once only. has_discarded empties it
    // beforehand when the server confirms the same tile, or the confirmed discard would vanish.
    if (!std::exchange(sent_ahead, {})) return;
    parts.layout.remove_last_outcard(side::bottom);
    parts.hints.updateMyLastCard(nullptr);
}

// After a pung the hand has a tile too many but none was drawn: its last one stands apart all the same.
void own_hand::show(bool last_apart) {
    // Needs a saved hand; the callers save one just before.
    seat_tiles shown = my_cards->sorted(parts.wild);
    if (last_apart) shown.set_last_apart();
    parts.layout.isPengIng = last_apart;
    parts.layout.refresh_user_card(ming::live, side::bottom, shown);
    parts.layout.isPengIng = false;
}

// ---- what the server says

void own_hand::restore(const seat_snapshot& seat) {
    const seat_tiles& cards = seat.cards;
    save_my_cards(cards, seat.huhintList);
    only_discard = only_discard_of(seat.hasBaoTing && !seat.isPeng, seat.canUserCards);
    show(has_turn() && cards.drawn == no_tile && cards.has_one_too_many());
    allow_discard(has_turn());
}

void own_hand::has_drawn(const draw_move& move) {
    isActionLock = move.isActionLock;
    // The marks on the tiles depend on only_discard and huhintList, so both are set before show.
    only_discard = only_discard_of(move.hasBaoTing, move.canUserCards);
    save_my_cards(move.cards, move.huhintList);
    show(false);
    allow_discard(true);
    parts.hints.hide_auto_button();
}

void own_hand::has_claimed(const claim_move& move) {
    parts.hints.clear();
    if (move.discardUserType == operatortype::hu) {
        // With no saved hand, a later allow_discard(true) cannot unlock the tiles of a player who
        // has won.
        my_cards.reset();
        return allow_discard(false);
    }
    only_discard.reset();
    save_my_cards(move.cards, move.huhintList);
    show(move.discardUserType == operatortype::peng);
    allow_discard(true);
}

// Mostly the table shows it already, but the server may have discarded for him.
void own_hand::has_discarded(const discard_move& move) {
    // If he sent 12 and 12 comes back, nothing is redrawn. If 15 comes back, or he sent nothing,
    // the hand is drawn and the voice played here; a 12 sent in vain is taken off by
    // save_my_cards.
    const bool is_shown = sent_ahead == move.card;
    if (is_shown) sent_ahead.reset();
    only_discard.reset();
    // The hints are taken out before saving replaces them, because the one for the discarded tile
    // is still needed below.
    const hu_hints hints = std::exchange(huhintList, {});
    save_my_cards(move.cards, {});
    allow_discard(false);
    parts.hints.remove_ting_tips();
    parts.screen.show_part("auto_outcard_tips", false);
    if (is_shown) return;
    parts.hints.updateMyLastCard(hint_for(hints, move.card));
    show(false);
    api_play_voice(g_room.my_seat_pos, move.card);
}

// ---- what the player does

void own_hand::out_card_event(int code) {
    if (!my_cards) throw std::logic_error("a discard without a saved hand");
    parts.hints.updateMyLastCard(hint_for(huhintList, code));
    huhintList.clear();
    // The pass must precede both the closing of the menu, which owes_pass asks about, and the
    // discard, which the server wants to hear second.
    if (parts.menu.owes_pass()) request_user_passcard();
    parts.menu.close();

    // Emptying my_cards is what keeps allow_discard from unlocking before the next saved hand.
    const seat_tiles left = after_discard(*std::exchange(my_cards, {}), code);
    sent_ahead = code;
    only_discard.reset();
    api_play_voice(g_room.my_seat_pos, code);
    parts.layout.refresh_user_card(ming::live, side::bottom, left.sorted(parts.wild), code);
    parts.layout.refresh_out_card_flag(side::bottom);

    request_user_discard(code);
    parts.watch.startCheckWaitForSeverBack(watchdogs::waits_for::server);
    isZhuangFirst = false;
    // The flag has just been cleared, so this call hides the tip or stops one that is still
    // waiting to appear.
    checkIsMyFirstOutCard();
}

void own_hand::attached_flag_for_mj(int position, mj_card& tile) const {
    const bool is_held_by_me =
        position == side::bottom && tile.kind() == mj_type_id::HandCard && !g_table.isLookIng;
    if (parts.wild.is_ghost(tile.get_data())) tile.mark_ghost(is_held_by_me);
    tile.can_select = true;
    if (!is_held_by_me || !has_turn()) return;
    if (const hu_hint* hint = hint_for(huhintList, tile.get_data()))
        tile.mark_ting(is_best(*hint, huhintList));
    // Compared by code, so each copy of the one permitted tile can be selected.
    if (only_discard) tile.can_select = tile.get_data() == *only_discard;
}

void own_hand::checkIsMyFirstOutCard() {
    // The exchange stands first so that the flag is spent even when another condition fails; a
    // later call cannot bring the tip back.
    const bool begins = std::exchange(isZhuangFirst, false) && has_turn() && !g_table.isLookIng &&
                        g_room.current_table_Banker == g_room.my_seat_pos;
    node& tip = parts.screen.get("auto_outcard_tips");
    tip.stop_actions();
    tip.set_visible(begins);
    tip.set_opacity(0);
    if (begins) tip.run(sequence(wait(1), fade_to(0.5, 255)));
}

}  // namespace lumora::mahjong
