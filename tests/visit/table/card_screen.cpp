/*
 * Reads the cards in a named box of the scene and moves them by taps at points of the window, as a
 * finger would. Reading goes through `lying_in`, and cards are known by their byte. To play, a
 * hand is first brought to the wanted state by `pick_cards`, then `play_raised` presses the
 * button, after a last count of what stands. `game_of_cards` uses the same reading to list what
 * has to stay in sight.
 */
#include "visit/table/card_screen.h"

#include "core/views/screen_adapter.h"
#include "engine/screen.h"
#include "stand_in/table/poker_cards.h"
#include "table/cards/card_rows.h"

namespace lumora {

namespace {

constexpr vec2 on_index{24, 120};  // of a card: what the next one leaves uncovered, standing or not

// A box that is not found gives no cards; cards in it that are not visible are left out.
std::vector<zp_card*> lying_in(const visitor& who, const std::string& box) {
    const node* shown = who.find(box);
    auto cards = shown ? cards_in(*shown) : std::vector<zp_card*>{};
    std::erase_if(cards, [](const zp_card* card) { return !card->visible(); });
    return cards;
}

void tap(visitor& who, const std::string& box, int byte, bool to_stand) {
    const auto cards = lying_in(who, box);
    const auto found = std::ranges::find(cards, byte, &zp_card::get_data);
    if (found == cards.end()) throw step_failed(box + " has no " + card_words({byte}));
    // A handle, not the bare pointer: the tap may do away with the card, and the test after it has
    // to notice.
    const handle<zp_card> card = *found;
    // A card that already stands as wanted gets no tap, which would turn it the other way.
    if (card->is_stand_up() == to_stand) return;

    const vec2 at = card->to_window(on_index);
    if (at.x < 0 || at.x >= winWidth()) throw step_failed(card_words({byte}) + " lies outside the window");
    who.tap(at);
    if (!card || card->is_stand_up() != to_stand)
        throw step_failed(card_words({byte}) + " does not answer a tap");
}

// The area is given for a card of the current full size and shrinks with the card: at half the
// width it begins at (4,50) and measures 22 by 40.
needed rank_and_suit(const zp_card& card) {
    const float unit = card.size().width / get_cur_zp_size().width;
    return {&card, {{8 * unit, 100 * unit}, {44 * unit, 80 * unit}}, true};
}

}  // namespace

card_bytes cards_shown(const visitor& who, const std::string& box) {
    card_bytes bytes;
    for (const zp_card* card : lying_in(who, box)) bytes.push_back(card->get_data());
    return bytes;
}

card_bytes cards_raised(const visitor& who, const std::string& box) {
    card_bytes bytes;
    for (const zp_card* card : lying_in(who, box))
        if (card->is_stand_up()) bytes.push_back(card->get_data());
    return bytes;
}

// The order is free, but the number of equal cards is not: a byte that is due twice must show
// twice.
std::string cards_differ(const visitor& who, const std::string& box, card_bytes truth) {
    const card_bytes shown = cards_shown(who, box);
    if (std::ranges::is_permutation(shown, truth)) return "";
    return box + " shows [" + card_words(shown) + "], not [" + card_words(truth) + "]";
}

void pick_cards(visitor& who, const std::string& box, const card_bytes& wanted) {
    // Lowers first what is not wanted. The raised cards were listed before the first tap, so the
    // taps don't disturb the loop.
    for (const int byte : cards_raised(who, box))
        if (!std::ranges::count(wanted, byte)) tap(who, box, byte, false);
    for (const int byte : wanted) tap(who, box, byte, true);
}

void play_raised(visitor& who, const std::string& box, std::size_t count) {
    const node* button = nullptr;
    // Sought anew at each look, as the button may be replaced during the wait.
    who.until("bt_OutCard can't be pressed",
              [&] { return (button = who.find("bt_OutCard")) && who.obstacle(*button).empty(); });
    // Counted after the wait, in which frames have passed and the hand may have changed. From here
    // to the release no frame comes between.
    if (cards_raised(who, box).size() != count) throw step_failed("the raised cards have been lowered");
    const vec2 at = visitor::middle_of(*button);
    the_screen().press(at);
    the_screen().release(at);  // in the same frame, so that nothing comes between
}

bool game_of_cards::has_to_decide(const visitor& who) const {
    return std::ranges::any_of(std::array{"bt_CallScore", "bt_OutCard", "bt_Pass", "bt_Cannot"},
                               [&](const char* button) { return !who.shown(button).empty(); });
}

std::vector<needed> game_of_cards::needed_in_sight(const visitor& who) const {
    std::vector<needed> all = game_at_table::needed_in_sight(who);
    all.push_back({who.find("clock_img")});
    for (const std::string place : {"1", "2", "3", "4"}) {
        all.push_back({who.find("turn_time_" + place)});
        all.push_back({who.find("auto_card_num" + place)});
        // Backs have nothing to read, and cards in motion may pass behind something for a moment.
        for (const char* box : {"auto_card_pos", "auto_outcard_pos_"})
            for (const zp_card* card : lying_in(who, box + place))
                if (!card->face_down() && !card->acting()) all.push_back(rank_and_suit(*card));
    }
    return all;
}

}  // namespace lumora
