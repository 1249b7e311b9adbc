#include "visit/table/chudadi.h"

#include "stand_in/table/poker_cards.h"
#include "table/cards/card_rows.h"
#include "visit/table/card_screen.h"

namespace lumora {

using nlohmann::json;

namespace {

constexpr const char* own_hand = "auto_card_pos1";

// The complaints are all worked out before the call, even when the first one already tells. So no
// check in a list may count on those before it having passed.
std::string first_of(std::initializer_list<std::string> complaints) {
    const auto found = std::ranges::find_if(complaints, [](const std::string& why) { return !why.empty(); });
    return found == complaints.end() ? "" : *found;
}

// Fits when what is found agrees with `should`; a path that finds nothing counts as not showing.
std::string shows(const visitor& who, const std::string& path, bool should) {
    if (who.shown(path).empty() != should) return "";
    return path + (should ? " does not show" : " shows, and should not");
}

// At the bottom every card lies there; elsewhere one back with their number.
std::string hand_differs(const visitor& who, const std::string& panel, const card_bytes& hand) {
    if (panel == "1") return cards_differ(who, own_hand, hand);
    const node* count = who.find("auto_card_num" + panel);
    if (!count || visitor::text_of(*count) != std::to_string(hand.size()))
        return "panel " + panel + " does not count " + std::to_string(hand.size()) + " cards";
    // A single 0 asks for exactly one back, however many cards the seat holds.
    return cards_differ(who, "auto_card_pos" + panel, {0});
}

// Where the server counts, its pushes take the ring away and the clock ends at 0: then neither need show.
std::string turn_differs(const visitor& who, const std::string& panel, bool on_turn, bool timed) {
    const std::string ring = "auto_user_portrait_" + panel + "/im_curturn";
    if (on_turn) return timed ? "" : shows(who, ring, true);
    return first_of({shows(who, ring, false), shows(who, "turn_time_" + panel, false)});
}

std::string offer_differs(const visitor& who, bool is_asked, bool follows) {
    // Returns at once, unlike a list for `first_of`: the lines below reach for the buttons without
    // asking whether they are there.
    if (const auto why = shows(who, "bt_Tips", is_asked); !why.empty()) return why;
    if (is_asked && who.find("bt_Pass")->touchable() != follows)
        return follows ? "he can't pass" : "he can pass on his own lead";
    // Play has to be pressable exactly when a card is raised, so the two sides, of which one asks
    // for an empty hand, must never be equal.
    if (is_asked && who.find("bt_OutCard")->touchable() == cards_raised(who, own_hand).empty())
        return "Play does not follow the raised cards";
    if (!follows && std::ranges::any_of(cards_in(*who.find(own_hand)), &zp_card::is_gray))
        return "cards are grey, and there is nothing to follow";
    return "";
}

class chudadi_game final : public game_of_cards {
public:
    std::vector<int> cards(const std::string& word) const override { return cards_named(word); }

    table_message move(std::span<const script_word> words) const override {
        if (words[0].text == "pass") return {"PASS_PAI", {{"score", 0}}};
        card_bytes play;
        // One word may name several cards; all of them go into one play, in the order in which
        // they are said.
        for (const script_word& word : words) std::ranges::copy(cards(word.text), std::back_inserter(play));
        return {"DIS_CARD", {{"outCard", play}}};
    }

    std::string play_differs(const visitor& who, const stand_in_table& table) const override {
        // One snapshot serves the whole comparison, so that its parts belong to the same moment.
        const json truth = table.snapshot_with_play();
        const int on_turn = truth["nextDiscardPos"], standing = truth["discardPos"];
        for (int seat = 0; seat < table.seats(); ++seat) {
            const std::string panel = std::to_string(panel_of(table, seat));
            const json& user = truth["users"][seat];
            const std::string why =
                first_of({hand_differs(who, panel, user["handCards"]),
                          cards_differ(who, "auto_outcard_pos_" + panel, user["changeCards"]),
                          turn_differs(who, panel, seat == on_turn, table.rule("auto") > 0),
                          shows(who, "play_warning_action" + panel, user["handCards"].size() == 1),
                          shows(who, "img_tuoshou_" + panel, false)});
            if (!why.empty()) return why;
        }
        const int me = table.viewer();
        const bool own_turn = me >= 0 && on_turn == me;  // also while the server plays for him
        // When the turn comes back to the seat whose cards stand, he leads anew. With himself at
        // seat 2 and the turn at 2, a `discardPos` of 0 means following, while 2 or a negative one
        // means a free lead, on which he must not be able to pass.
        const bool follows = own_turn && standing >= 0 && standing != on_turn;
        // `own_turn` is asked first and is false without a seat, so `table.seat` never gets a
        // negative number. While the server plays for him, no buttons are due.
        return first_of({offer_differs(who, own_turn && !table.seat(me).isAuto, follows),
                         shows(who, "panel_type_tips", me >= 0), shows(who, "game_end", false),
                         shows(who, "loading_match", false), shows(who, "auto_bt_ready", false)});
    }

    // Every other move that follows goes by the Tips button, whose first hint is the dealer's choice.
    void make(visitor& who, const stand_in_table& table, const table_message& move) const override {
        // Pass can be pressed only where there is something to follow; on a lead the cards are
        // therefore always picked by taps.
        const bool by_tips = who.find("bt_Pass")->touchable() && table.tally.moves % 2 == 0;
        if (move.cmd == "PASS_PAI") return who.press(by_tips ? "bt_Tips" : "bt_Pass");

        const card_bytes play = move.body["outCard"];
        if (by_tips)
            who.press("bt_Tips");
        else
            pick_cards(who, own_hand, play);
        // Tips raises what the client thinks best, so the cards are compared with the move before
        // they go out. `play_raised` counts them, but does not look at which they are.
        if (const card_bytes raised = cards_raised(who, own_hand); !std::ranges::is_permutation(raised, play))
            throw step_failed("[" + card_words(raised) + "] stand, not [" + card_words(play) + "]");
        play_raised(who, own_hand, play.size());
    }

    void go_on(visitor& who) const override {
        press_any(who, {"bt_confirm", "auto_bt_close", "auto_bt_ready"});
    }
};

}  // namespace

const game_at_table& chudadi_at_table() {
    // Keeps nothing between calls, so one game serves all tables and visitors.
    static const chudadi_game game;
    return game;
}

}  // namespace lumora
