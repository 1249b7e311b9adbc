#include "visit/table/doudizhu.h"

#include "core/wire/read_json.h"
#include "stand_in/doudizhu/answers.h"
#include "stand_in/table/poker_cards.h"
#include "table/cards/card_rows.h"
#include "table/cards/poker_state.h"
#include "table/cards/recorded_hands.h"
#include "visit/table/card_screen.h"

namespace lumora {

using nlohmann::json;

namespace {

// The arguments are worked out before the call, so a check runs even if one before it has failed.
std::string first_of(std::initializer_list<std::string> differences) {
    for (const std::string& why : differences)
        if (!why.empty()) return why;
    return "";
}

std::string shows_differ(const visitor& who, const std::string& path, bool due) {
    if (who.shown(path).empty() != due) return "";
    return path + (due ? " does not show" : " shows");
}

// The screen held against the table's snapshot, during a round.
class comparison {
public:
    // Keeps references to its arguments and is meant to be used at once; the snapshot is its own
    // copy, so the checks all speak of the same moment.
    comparison(const visitor& who, const stand_in_table& table, const game_at_table& game)
        : who(who), table(table), game(game), truth(table.snapshot_with_play()) {}

    std::string all() const {
        for (int seat = 0; seat < table.seats(); ++seat)
            if (auto why = first_of({hand(seat), play(seat), marks(seat)}); !why.empty()) return why;
        return first_of({bottom(), numbers(), menu()});
    }

private:
    int value(const char* key, int otherwise = 0) const { return read_int(truth, key, otherwise); }
    bool calling() const { return value("state") == poker_state::callscore; }
    bool for_two() const { return table.seats() == 2; }
    // The snapshot keeps the turn in one field while scores are called and in another once cards
    // are played.
    int turn() const { return value(calling() ? "curQDZPos" : "nextDiscardPos"); }
    card_bytes cards_of(int seat, const char* key) const { return read_cards(truth["users"][seat], key); }
    // How many cards a seat may keep and still win: none for the one at `zhuangPos`,
    // `passPaiCount` for the others.
    int conceded_to(int seat) const { return seat == value("zhuangPos") ? 0 : value("passPaiCount"); }
    // For the boxes of cards. Portraits go by `panel_of` instead, which differs from this at a
    // table for two.
    std::string place(int seat) const { return std::to_string(game_at_table::view_of(table, seat)); }

    std::string hand(int seat) const {
        const card_bytes held = cards_of(seat, "handCards");
        const std::string box = "auto_card_pos" + place(seat);
        // His own hand is held to more than its cards: wild ones must look wild, and the row must
        // be sorted.
        if (seat == table.viewer()) return first_of({cards_differ(who, box, held), faces(box), order()});

        const card_bytes shown = cards_shown(who, box);
        // Backs read as 0, so four cards with three zeros have one face up.
        const auto faces_up = std::ssize(shown) - std::ranges::count(shown, 0);
        // An open hand must show as many faces as it has cards; with fewer it is judged below as a
        // closed one.
        if (read_int(truth["users"][seat], "showAll") && faces_up == std::ssize(held)) return "";
        // While two players call, the hand may still lie as a row of backs, with at most one card
        // among them turned up.
        if (for_two() && calling() && shown.size() == held.size() && faces_up <= 1)
            return "";  // the dealt row
        // Otherwise not one face may show, but at least one back must; the label then tells how
        // many cards there are.
        if (faces_up > 0 || shown.empty())
            return box + " shows [" + card_words(shown) + "] for a closed hand";
        return text_differs(who, "auto_card_num" + place(seat), std::to_string(held.size()));
    }

    std::string order() const {
        const card_bytes shown = cards_shown(who, own_poker_hand);
        // In a coin match the row is sorted as if there were no wild card, hence the 0.
        const card_bytes sorted = api_sort_handcard(shown, table.is_coin_match() ? 0 : value("godCard"));
        // Compared by logic value, so cards of equal value may lie in any order among themselves.
        return std::ranges::equal(shown, sorted, {}, GetLogicValue, GetLogicValue) ? ""
                                                                                   : "the hand is not sorted";
    }

    // The box must be in the scene. A card has to show the wild face exactly when it counts as
    // wild under the table's `godCard`, and a plain face otherwise.
    std::string faces(const std::string& box) const {
        for (const zp_card* card : cards_in(*who.find(box)))
            if (card->shows_wild() != (api_get_laizi_count({card->get_data()}, value("godCard")) > 0))
                return box + " has the wrong face on " + card_words({card->get_data()});
        return "";
    }

    std::string play(int seat) const {
        const std::string box = "auto_outcard_pos_" + place(seat);
        // The snapshot may still hold the last play of the seat on turn, but the screen clears it
        // when the turn comes.
        return first_of(
            {cards_differ(who, box, seat == turn() ? card_bytes{} : cards_of(seat, "changeCards")),
             faces(box)});
    }

    std::string marks(int seat) const {
        const std::string panel = "auto_user_portrait_" + std::to_string(game.panel_of(table, seat));
        // Warns at two cards or fewer beyond those conceded: with a `passPaiCount` of 3 a farmer's
        // warning is due from five cards on, that of the other seat from two.
        const bool few_cards = std::ssize(cards_of(seat, "handCards")) <= 2 + conceded_to(seat);
        return first_of(
            {shows_differ(who, panel + "/im_banker", !calling() && seat == value("zhuangPos")),
             shows_differ(who, panel + "/im_turn_sweep", seat == turn() && !table.is_coin_match()),
             shows_differ(who, "play_warning_action" + place(seat), few_cards)});
    }

    std::string bottom() const {
        // Until the calling is over, three backs lie there. A wild card, once there is one, lies
        // beside them as one card more.
        card_bytes cards = calling() ? card_bytes{0, 0, 0} : read_cards(truth, "leftCards");
        if (value("godCard")) cards.push_back(value("godCard"));
        return cards_differ(who, "layer_base_card", cards);
    }

    std::string numbers() const {
        int base = value(for_two() ? "passPaiCount" : "currBaseScore");
        // A base of 0 counts as 1, lest the stake vanish: with a `difen` of 100, bases 0 and 1
        // both give 100, and 3 gives 300.
        if (table.is_coin_match()) base = table.rule("difen") * std::max(base, 1);
        return first_of(
            {text_differs(who, "label_bscore", std::to_string(base)),
             text_differs(who, "label_times", std::to_string(value(for_two() ? "beilv" : "currTimes"))),
             for_two() && !calling() ? cards_to_win() : ""});
    }

    std::string cards_to_win() const {
        // Turns 0 into 1 and 1 into 0, which holds only at a table for two.
        const int farmer = 1 - value("zhuangPos");
        // With 10 cards in hand and 3 conceded, 7 more win the round. The label speaks to the
        // farmer himself or to his opponent, hence its two beginnings.
        const auto left = std::ssize(cards_of(farmer, "handCards")) - conceded_to(farmer);
        return text_differs(
            who, "left_card_tips",
            (farmer == table.viewer() ? "再出" : "对家再出") + std::to_string(left) + "张牌获胜");
    }

    // Gathers the buttons two levels below `layer_btn`, in the order of the nodes. Those that call
    // a score share one name, so their score is written instead. Both sides are compared as text,
    // so the order and the blank before each entry matter.
    std::string menu() const {
        std::string shown;
        for (const auto& offer : who.find("layer_btn")->children())
            for (const auto& one : offer->children())
                if (one->name().starts_with("bt_"))
                    shown += " " + (one->has_value("callScore") ? std::to_string(one->value<int>("callScore"))
                                                                : one->name());
        const std::string due = menu_due();
        return shown == due ? "" : "the menu offers [" + shown + " ], not [" + due + " ]";
    }

    std::string menu_due() const {
        const int me = table.viewer(), standing = value("discardPos", -1);
        // No menu is due on another's turn, nor while the server plays for him.
        if (turn() != me || table.seat(me).isAuto) return "";
        if (calling() && for_two()) return " 0 1";
        // Each score takes two characters, so twice the current base cuts off those that no longer
        // outbid it: a base of 2 leaves ` 0 3`, a base of 0 leaves ` 0 1 2 3`, and 3 leaves just
        // the 0.
        if (calling()) return " 0" + std::string(" 1 2 3").substr(2 * value("currBaseScore"));
        // With no cards standing, or his own, he leads: he must play, and neither a pass nor tips
        // are offered.
        if (standing < 0 || standing == me) return " bt_OutCard";
        if (has_choice(cards_of(me, "handCards"), cards_of(standing, "changeCards")))
            return " bt_Pass bt_Tips bt_OutCard";
        // Nothing in the hand beats what stands, so one button to pass is all, under a name that
        // depends on the kind of table.
        return table.is_coin_match() ? " bt_Pass" : " bt_Cannot";
    }

    // Who holds nothing but wild cards has it against their own rank too, though he can only pass.
    bool has_choice(const card_bytes& hand, const card_bytes& played) const {
        const int wild = value("godCard");
        const auto all_wild = [wild](const card_bytes& cards) {
            return count_wild(cards, wild) == std::ssize(cards);
        };
        // Two wild cards against one or two wild cards thus count as a choice even where
        // `can_beat` denies it.
        return can_beat(hand, played, wild) ||
               (all_wild(hand) && all_wild(played) && hand.size() >= played.size());
    }

    const visitor& who;
    const stand_in_table& table;
    const game_at_table& game;
    const json truth;
};

class doudizhu final : public game_of_cards {
public:
    std::vector<int> cards(const std::string& word) const override {
        try {
            return cards_named(word);
        } catch (const std::invalid_argument& unknown) {
            // So that a mistyped card fails the step, as other wrong words do.
            throw step_failed(unknown.what());
        }
    }

    table_message move(std::span<const script_word> words) const override {
        // Must come first, as the lines below read `words[0]`.
        if (words.empty()) throw step_failed("a move is `call SCORE`, `pass` or cards");
        if (words[0].text == "pass") return {"PASS_PAI"};
        if (words[0].text == "call") return {"USER_QDZ", {{"score", std::stoi(words.back().text)}}};
        card_bytes played;
        for (const script_word& word : words) std::ranges::copy(cards(word.text), std::back_inserter(played));
        return {"DIS_CARD", {{"outCard", played}}};
    }

    std::string play_differs(const visitor& who, const stand_in_table& table) const override {
        // The comparison reaches into `layer_btn` without asking, so it may begin only when that
        // is there.
        return who.find("layer_btn") ? comparison(who, table, *this).all() : "no table shows";
    }

    // An answer begins with the first hint, which is the dealer's choice too; taps do the rest.
    void make(visitor& who, const stand_in_table&, const table_message& move) const override {
        if (move.cmd == "USER_QDZ") return call(who, read_int(move.body, "score"));
        // Which of the two is there depends on whether the hand could answer, as `menu_due` tells.
        if (move.cmd == "PASS_PAI") return who.press(who.find("bt_Cannot") ? "bt_Cannot" : "bt_Pass");
        who.until("the hand can't be reached", [&] { return who.obstacle(*who.find("bt_OutCard")).empty(); });
        const card_bytes chosen = read_cards(move.body, "outCard");
        // On a lead there is no Tips button, and the cards are picked by taps alone.
        if (who.find("bt_Tips")) who.press("bt_Tips");
        // Compared by logic value, not by byte: a hint that raises another suit of the same rank
        // is good enough and is played as it stands.
        if (!std::ranges::is_permutation(cards_raised(who, own_poker_hand), chosen, {}, GetLogicValue,
                                         GetLogicValue))
            pick_cards(who, own_poker_hand, chosen);
        play_raised(who, own_poker_hand, chosen.size());
    }

    void go_on(visitor& who) const override {
        press_any(who,
                  {"game_end/bt_confirm", "game_end/bt_change_room", "game_end/bt_quit", "auto_bt_ready"}) ||
            (all_seated(who) && press_any(who, {"auto_bt_start"}));
    }

    // For two the player has the panel at the left, and the other one that at the right.
    int panel_of(const stand_in_table& table, int seat) const override {
        return table.seats() == 2 && seat == table.viewer() ? 3 : view_of(table, seat);
    }

private:
    // Looks for the portraits of the two other places, so it holds only at a table where three
    // sit.
    static bool all_seated(const visitor& who) {
        return who.find("auto_user_portrait_2") && who.find("auto_user_portrait_3");
    }

    static void call(visitor& who, int score) {
        // The score buttons have one name in common, so the right one is found by the value it
        // carries.
        for (const node* one : who.shown("bt_CallScore"))
            if (one->value<int>("callScore") == score) return who.tap(visitor::middle_of(*one));
        throw step_failed("no button calls " + std::to_string(score));
    }
};

}  // namespace

const game_at_table& doudizhu_at_table() {
    static const doudizhu game;
    return game;
}

}  // namespace lumora
