/*
 * Finds the hints for a turn when wild cards may stand for other ranks. getTipsCard builds a
 * turn_tips, whose constructor collects the hints at face value; all() then adds to that same list
 * by putting substitutes over wild cards and asking the plain search again, and by filling groups
 * up to fours. Later stages look at how many hints there are already, so their order decides what
 * is tried as well as what is raised first. cards_to_raise goes the other way, from a hint with
 * substitutes back to cards of the hand.
 */
#include "doudizhu/rules/turn.h"

#include "doudizhu/rules/tips.h"

namespace lumora {

using enum card_type;

namespace {

constexpr std::size_t enough_tips = 20;  // no more wild cards are tried from here on
constexpr int as_two = all_substitutes.back();

class turn_tips {
public:
    // The member hand is a sorted copy, but played stays a reference, so the caller's cards must
    // outlive this object.
    turn_tips(const card_bytes& hand, const card_bytes& played, int wild_card)
        : hand(api_sort_handcard(hand, wild_card)),
          played(played),
          type(api_get_type(played, wild_card)),
          wild_card(wild_card),
          wild_cards(count_wild(hand, wild_card)),
          tips(api_get_tips_cards(hand, played, wild_card)) {}

    std::vector<card_bytes> all();

private:
    void with_substitutes(std::initializer_list<int> in_place);
    void one_substitute();
    void two_substitutes();
    void soft_bombs(const std::vector<card_bytes>& groups);
    void wild_cards_as_themselves();
    bool worth_trying(int substitute) const;

    void offer(const card_bytes& tip) {
        if (!std::ranges::count(tips, tip)) tips.push_back(tip);
    }

    const card_bytes hand;  // wild cards first
    const card_bytes& played;
    const card_type type;
    const int wild_card, wild_cards;
    std::vector<card_bytes> tips;
};

// Gives the list away by move, so it can be asked once per object.
std::vector<card_bytes> turn_tips::all() {
    if (type == CT_BOMB_CARD || type == CT_LAIZI_BOMB) return std::move(tips);  // no soft bomb beats them
    if (wild_cards > 0 && wild_cards < std::ssize(hand) && tips.size() < enough_tips) {
        const card_groups held = api_analyse_card_data(hand);
        if (type != CT_RUAN_BOMB) one_substitute();
        // The size of the group sets the price: a triple needs one wild card, a pair two, a single
        // three.
        soft_bombs(held.triples);
        if (wild_cards >= 2) soft_bombs(held.pairs);
        if (wild_cards >= 3 && tips.empty()) soft_bombs(held.singles);
        if (wild_cards >= 2 && tips.empty() && type != CT_RUAN_BOMB) two_substitutes();
    }
    wild_cards_as_themselves();
    if (wild_cards == 3 && tips.empty()) with_substitutes({as_two, as_two, as_two});  // beside a joker
    return std::move(tips);
}

// The first wild cards of the hand are replaced, as they are the ones that rise for a substitute.
void turn_tips::with_substitutes(std::initializer_list<int> in_place) {
    // Overwrites the front without looking, so the hand must hold at least as many wild cards as
    // are replaced; the conditions in all() see to that.
    card_bytes copy = hand;
    std::ranges::copy(in_place, copy.begin());
    std::ranges::move(api_get_tips_cards(copy, played, wild_card, in_place.size()), std::back_inserter(tips));
}

void turn_tips::one_substitute() {
    // The limit is checked before a search and not within it, so the list can end up longer than
    // enough_tips.
    for (const int substitute : all_substitutes)
        if (tips.size() < enough_tips && worth_trying(substitute)) with_substitutes({substitute});
}

bool turn_tips::worth_trying(int substitute) const {
    if (is_wild(substitute, wild_card)) return false;  // as itself it is a plain hint already
    const auto held = std::ranges::count(hand, GetLogicValue(substitute), GetLogicValue);
    // A pair run gains from a second card of a rank held once, a straight from a rank that is
    // missing. With one eight in hand, a substitute eight is tried for pair runs but not for
    // straights. The fours this passes over come from soft_bombs.
    return type == CT_DOUBLE_LINE ? held == 1 : type != CT_SINGLE_LINE || held == 0;
}

void turn_tips::two_substitutes() {
    // The inner loop starts at the outer one, so equal pairs are tried and no pair comes twice:
    // three substitutes a, b, c would give aa, ab, ac, bb, bc, cc.
    for (auto one = all_substitutes.begin(); one != all_substitutes.end(); ++one)
        for (auto other = one; other != all_substitutes.end(); ++other) with_substitutes({*one, *other});
}

// Wild cards make each group a four.
void turn_tips::soft_bombs(const std::vector<card_bytes>& groups) {
    for (card_bytes four : groups) {
        if (is_wild(four.front(), wild_card) || is_joker(four.front())) continue;
        // The remainder keeps the rank and drops the suit: card 37 leaves 5, so a pair of that
        // rank gets substitute_base + 5 twice.
        four.resize(4, substitute_base + four.front() % 16);
        if (api_compare_card(played, four, wild_card)) offer(four);
    }
}

// With no rank wild, the search gives them like any other cards.
void turn_tips::wild_cards_as_themselves() {
    if (type > CT_THREE && type != CT_THREE_LINE_TAKE_ONE) return;
    const auto natural = api_get_tips_cards(hand, played, 0);
    const auto tip = std::ranges::find_if(
        natural, [this](const card_bytes& each) { return is_wild(each.front(), wild_card); });
    if (tip != natural.end()) offer(*tip);
}

// A hand of nothing but wild cards keeps the choice against its own rank, too.
bool equals_with_wild_cards(const card_bytes& hand, const card_bytes& played, int wild_card) {
    // A match here opens the play menu although the list of hints is empty.
    const card_type type = api_get_type(played, wild_card);
    return type >= CT_SINGLE && type <= CT_THREE && hand.size() >= played.size() &&
           count_wild(hand, wild_card) == std::ssize(hand) && is_wild(played.front(), wild_card);
}

}  // namespace

turn_choice getTipsCard(const card_bytes& hand, const card_bytes& played, int wild_card) {
    if (played.empty() || api_get_type(played, wild_card) == CT_MISSILE_CARD) return {};
    auto tips = turn_tips(hand, played, wild_card).all();
    const bool can_play = !tips.empty() || equals_with_wild_cards(hand, played, wild_card);
    return {can_play ? turn_menu::play : turn_menu::cannot_beat, std::move(tips)};
}

// Cards that the hint names go in first, then wild cards in hand order until the sizes agree. The
// set keeps a wild card already raised as itself from counting again.
std::set<int> cards_to_raise(const card_bytes& tip, const card_bytes& hand, int wild_card) {
    std::set<int> raised;
    for (const int card : hand)
        if (std::ranges::count(tip, card)) raised.insert(card);
    for (const int card : hand)
        if (raised.size() < tip.size() && is_wild(card, wild_card)) raised.insert(card);
    return raised;
}

}  // namespace lumora
