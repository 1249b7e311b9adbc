// How a visit names, reads and presses mahjong tiles.
#include "visit/table/mahjong.h"

#include "mahjong/tiles/mj_card.h"
#include "stand_in/mahjong/hands.h"

namespace lumora {

namespace {

using mahjong::mj_card;
using mahjong_rules::name_of;
using mahjong_rules::tiles;
using nlohmann::json;

// Has to equal the tag that the client gives to the arrow on a tile, or the arrows would not be
// found.
constexpr int ting_arrow_tag = 10010;
// How far a dragged tile is carried from its place in the hand.
constexpr vec2 onto_the_table{0, 260};

// ---- reading

std::vector<const mj_card*> row_in(const node* panel, const std::string& stem) {
    // The children are numbered from 1 without a gap: stem1, stem2 and so on. The first number
    // that is missing ends the row, so a tile behind a gap would not be seen. A null panel gives
    // an empty row.
    std::vector<const mj_card*> row;
    while (const node* next = panel ? panel->child(stem + std::to_string(row.size() + 1)) : nullptr)
        row.push_back(dynamic_cast<const mj_card*>(next));
    return row;
}

const mj_card* drawn_in(const node* panel) {
    return panel ? dynamic_cast<const mj_card*>(panel->child("drawn")) : nullptr;
}

// The drawn tile hangs under a name of its own and comes last here, which is where hand_differs()
// puts it in the truth.
std::vector<const mj_card*> held_in(const node* panel) {
    auto all = row_in(panel, "hand_");
    if (const mj_card* drawn = drawn_in(panel)) all.push_back(drawn);
    return all;
}

// Leaves out tiles whose shown() is false. add_branch() does not ask this and takes each tile that
// it meets.
tiles faces(const std::vector<const mj_card*>& row) {
    tiles all;
    for (const mj_card* tile : row)
        if (tile->shown()) all.push_back(tile->get_data());
    return all;
}

// A meld's other tiles hang on its first.
void add_branch(tiles& to, const node& from) {
    // The tile itself goes before those below it, so the order is that of the nodes.
    // melds_differ() sorts it away, while pick() compares it as it comes.
    if (const auto* tile = dynamic_cast<const mj_card*>(&from)) to.push_back(tile->get_data());
    for (const auto& below : from.children()) add_branch(to, *below);
}

// The order of the tiles counts. Callers to whom it does not matter have to sort both sides first.
std::string differ(const std::string& what, const tiles& shown, const tiles& truth) {
    return shown == truth ? "" : what + " shows [" + name_of(shown) + "], not [" + name_of(truth) + "]";
}

// These members hold JSON written as text inside the JSON. One that is missing or empty becomes an
// empty array, so that callers can loop over it without asking.
json parsed(const json& user, const char* key) {
    const std::string text = user.value(key, "");
    return text.empty() ? json::array() : json::parse(text);
}

// One seat: what the dealer has there, and the panels that should show it.
struct seat_sight {
    // Refers into the snapshot that play_differs() holds, so a seat_sight must not outlive it.
    const json& user;
    tiles ghosts;
    bool is_own;
    bool may_lie_open;  // before a watcher
    const node *hand_panel, *out_panel, *flower_panel;

    bool is_ghost(int code) const { return std::ranges::count(ghosts, code) > 0; }

    std::vector<const mj_card*> held() const { return held_in(hand_panel); }

    std::string hand_differs() const {
        // Above 0, this is a tile drawn and not yet among remainCards, so it is counted on top of
        // them.
        const int drawn = user.at("cardGrab");
        tiles truth = user.at("remainCards"), shown = faces(held());
        if (!is_own) {
            // Where hands may lie open, the faces are wiped to 0 and just the count is compared.
            // Elsewhere a tile has to read 0 itself, so a known face in another's hand is
            // reported. With 13 tiles and one drawn, the truth is 14 zeros.
            if (may_lie_open) std::ranges::fill(shown, 0);
            return differ("the hidden hand", shown, tiles(truth.size() + (drawn > 0), 0));
        }
        // Ghosts stand first, then the rest by code, because false sorts before true. With ghost
        // 0x35, the tiles 0x11, 0x35, 0x02 are expected as 0x35, 0x02, 0x11.
        std::ranges::sort(truth, {}, [&](int code) { return std::pair(!is_ghost(code), code); });
        if (drawn > 0) truth.push_back(drawn);
        // Needed beside the comparison below: a drawn tile put at the end of the row would give
        // the same list as one that stands apart.
        if (drawn > 0 && !drawn_in(hand_panel)) return "no tile stands apart";
        return differ("the hand", shown, truth);
    }

    std::string melds_differ() const {
        tiles shown, truth, flowers;
        for (const mj_card* first : row_in(hand_panel, "meld_")) add_branch(shown, *first);
        for (const json& entry : parsed(user, "disAct")) {
            // Each entry is an object with one member, named by the operation; front() takes the
            // meld out of it.
            const json& meld = entry.front();
            const int card = meld.at("card"), type = meld.value("type", 0);
            // Type 3 is expected as three tiles that read 0 and one with its face. Otherwise the
            // listed cards count, and where none are listed the card is repeated, four times for a
            // type other than 0 and three times for type 0 or none.
            const tiles laid =
                type == 3 ? tiles{0, 0, 0, card} : meld.value("cards", tiles(type ? 4 : 3, card));
            // A type above 3 puts a single tile in the flowers' row and nothing among the melds.
            if (type > 3)
                flowers.push_back(card);
            else
                truth.insert(truth.end(), laid.begin(), laid.end());
        }
        // Sorting drops the order of the nodes, and with it the grouping: what is compared is
        // which tiles lie in the melds together, not which meld each belongs to.
        std::ranges::sort(shown);
        std::ranges::sort(truth);
        return differ("the melds", shown, truth) +
               differ("the flowers", faces(row_in(flower_panel, "hua_")), flowers);
    }

    std::string discards_differ() const {
        return differ("the discards", faces(row_in(out_panel, "out_")), user.at("usedCards"));
    }

    std::string marks_differ() const {
        // The ghost mark is judged on the discards of each seat, but in the hand on the client's
        // own alone, as the others' tiles read 0.
        auto marked = row_in(out_panel, "out_");
        if (is_own) std::ranges::copy(held(), std::back_inserter(marked));
        for (const mj_card* tile : marked)
            if (tile->has_ghost_mark() != is_ghost(tile->get_data()))
                return "the ghost mark is wrong on " + name_of({tile->get_data()});
        // The arrows are judged while the client's seat has an offer after its own draw.
        // huhintList has to come with drawAct, because operator[] on a const json must find its
        // key.
        if (!is_own || !user.contains("drawAct")) return "";
        for (const mj_card* tile : held()) {
            const bool leaves_waiting = std::ranges::any_of(user["huhintList"], [&](const json& hint) {
                return hint.at("outCanHuCard") == tile->get_data();
            });
            // Wrong both ways: an arrow missing from a tile that leaves him waiting, and an arrow
            // on one that does not.
            if (leaves_waiting != (tile->child(ting_arrow_tag) != nullptr))
                return "the waiting arrow is wrong on " + name_of({tile->get_data()});
        }
        return "";
    }
};

// Nothing is offered to a watcher, nor to a player for whom the server plays. Where he has chosen among chows
// or kongs, the picker stands in the menu's place until the server has answered.
std::string offer_differs(const visitor& who, const json& own) {
    // Both strings are made of operation digits, such as "135". The members of a json object come
    // sorted by key, which gives the truth the ascending order in which the buttons are looked up
    // below. Operation 7 is left out, as no button is looked up for it.
    std::string truth, shown;
    if (!own.value("isAuto", false))
        for (const json& offer : parsed(own, own.contains("drawAct") ? "drawAct" : "act"))
            for (const auto& [operation, options] : offer.items())
                if (operation != "7") truth += operation;
    if (who.find("op_picker")) {
        // The picker is told by its groups: with a chi_card_1 it belongs to operation 2, else to
        // 4. That operation must be in the offer, and the menu is not asked for.
        const char picked = who.find("op_picker/chi_card_1") ? '2' : '4';
        return truth.find(picked) != truth.npos ? "" : "a picker is open, and the offer is [" + truth + "]";
    }
    for (const char operation : std::string_view("12345"))
        if (who.find(std::string("op_menu/op_") + operation)) shown += operation;
    return shown == truth ? "" : "the menu offers the operations [" + shown + "], not [" + truth + "]";
}

std::string centre_differs(const visitor& who, const json& truth) {
    const node* count = who.find("label_remain_cards");
    // dump() writes a number as its bare digits, just as the label should read.
    const std::string wall = truth.at("remainCardsNum").dump();
    if (!count || visitor::text_of(*count) != wall) return "the wall count does not read " + wall;
    return differ("the ghosts' corner", faces(row_in(who.find("node_fanpai"), "ghost_")), truth.at("piCard"));
}

// ---- what must stay in sight

bool has_turn(const visitor& who) { return who.find("auto_user_portrait_1/im_curturn"); }

// Without the rim and the foot, on which the tiles next to it lie. Of its marks only a ghost's may touch it.
needed face_of(const mj_card& tile) {
    // On a tile of 100 by 100 this starts at (10, 34) and is 80 by 59, so it ends at (90, 93).
    const auto [width, height] = tile.size();
    return {&tile, {{0.1f * width, 0.34f * height}, {0.8f * width, 0.59f * height}}, !tile.has_ghost_mark()};
}

// ---- pressing

std::string path_of_own(const visitor& who, int code) {
    const node* panel = who.find("auto_handcard_1");
    auto held = row_in(panel, "hand_");
    // The drawn tile goes first here, unlike in held_in(): where the hand holds the same tile
    // twice, the one that stands apart is taken.
    if (const mj_card* drawn = drawn_in(panel)) held.insert(held.begin(), drawn);
    const auto tile = std::ranges::find(held, code, &mj_card::get_data);
    if (tile == held.end()) throw step_failed("the hand shows no " + name_of({code}));
    return "auto_handcard_1/" + (*tile)->name();
}

void discard(visitor& who, int code, bool by_dragging) {
    const std::string path = path_of_own(who, code);
    // The first press raises the tile and the second plays it. One that stands already must not
    // get the first press, since that would play it before a drag could begin.
    if (!static_cast<mj_card&>(who.wait_for(path)).get_sit_state()) who.press(path);
    if (!by_dragging) return who.press(path);
    // Read after the press, so that the drag starts where the raised tile is now.
    const vec2 from = visitor::middle_of(who.wait_for(path));
    who.drag(from, from + onto_the_table);
}

// A picker opens only where there is a choice. Its groups are told apart by their tiles.
void pick(visitor& who, const std::string& stem, const tiles& wanted) {
    // Tries stem1, stem2 and so on until the tiles of a group equal the wanted ones, in the same
    // order. The first number that does not show ends the search without a tap, which is also how
    // it goes when no picker has opened.
    for (int number = 1;; ++number) {
        const auto group = who.shown(stem + std::to_string(number));
        if (group.empty()) return;
        tiles shown;
        for (const node* one : group) add_branch(shown, *one);
        if (shown == wanted) return who.tap(visitor::middle_of(*group.front()));
    }
}

class mahjong_game final : public game_at_table {
public:
    std::vector<int> cards(const std::string& word) const override;
    table_message move(std::span<const script_word> words) const override;
    std::string seats_differ(const visitor& who, const stand_in_table& table) const override;
    std::string play_differs(const visitor& who, const stand_in_table& table) const override;
    void make(visitor& who, const stand_in_table& table, const table_message& move) const override;
    void go_on(visitor& who) const override {
        // One button is pressed at a time, the first of these within reach, so a result's buttons
        // go before ready.
        press_any(who, {"auto_bt_return", "auto_bt_close", "auto_bt_ready"});
    }
    bool has_to_decide(const visitor& who) const override;
    std::vector<needed> needed_in_sight(const visitor& who) const override;
};

std::vector<int> mahjong_game::cards(const std::string& word) const {
    const tiles named = mahjong_rules::tiles_named(word);
    if (named.empty()) throw step_failed(word + " names no tiles; write 123m, 456p, 789s, 1z to 7z");
    return named;
}

table_message mahjong_game::move(std::span<const script_word> words) const {
    const std::string& what = words[0].text;
    if (what == "win") return {"USER_HUCARD"};
    if (what == "pass") return {"USER_PASSCARD"};
    if (what == "end") return {"WIN"};
    // A word that names several tiles counts by its first: `discard 123m` discards 1m.
    const json tile = words.size() > 1 ? json{{"card", cards(words[1].text).front()}} : json();
    if (what == "discard" && words.size() == 2) return {"USER_DISCARD", tile};
    if (what == "pung" && words.size() == 2) return {"USER_PENGCARD", tile};
    if (what == "kong" && words.size() == 2) return {"USER_GANGCARD", tile};
    // Says both the tile taken and the whole run: `chow 3m 234m` has card 3m and cards 2m, 3m, 4m.
    if (what == "chow" && words.size() == 3)
        return {"USER_CHICARD", {{"card", tile["card"]}, {"cards", cards(words[2].text)}}};
    throw step_failed("a move is: discard|pung|kong TILE, chow TILE RUN, win, pass or end");
}

// Behind a round's result the seats rest.
std::string mahjong_game::seats_differ(const visitor& who, const stand_in_table& table) const {
    // With no round running, a result ends the check here, and names and scores are not compared.
    if (who.find("game_end")) return table.running() ? "the last round's result still shows" : "";
    return game_at_table::seats_differ(who, table);
}

std::string mahjong_game::play_differs(const visitor& who, const stand_in_table& table) const {
    const json truth = table.snapshot_with_play();
    for (int seat = 0; seat < table.seats(); ++seat) {
        const std::string number = std::to_string(panel_of(table, seat));
        // With two seats the discards may lie in a panel with _2 at its end, such as
        // auto_outcard_3_2. Where that is not found, the plain one is read.
        const node* long_rows = table.seats() == 2 ? who.find("auto_outcard_" + number + "_2") : nullptr;
        const seat_sight sight{.user = truth["users"][seat],
                               .ghosts = truth["piCard"],
                               .is_own = seat == table.viewer(),
                               .may_lie_open = table.viewer() < 0 && table.switched("open_hands"),
                               .hand_panel = who.find("auto_handcard_" + number),
                               .out_panel = long_rows ? long_rows : who.find("auto_outcard_" + number),
                               .flower_panel = who.find("auto_huacard_" + number)};
        for (const auto& why :
             {sight.hand_differs(), sight.melds_differ(), sight.discards_differ(), sight.marks_differ()})
            if (!why.empty()) return "seat " + std::to_string(seat) + ": " + why;
        // Asked for each seat in turn, so the ring must be at the seat named and missing at the
        // others. Below 0 nobody has the turn and the rings are not judged.
        const int turn = truth["nextDiscardPos"];
        if (turn >= 0 && (turn == seat) != bool(who.find("auto_user_portrait_" + number + "/im_curturn")))
            return "the turn's ring is not at seat " + std::to_string(turn) + " alone";
    }
    const std::string why =
        offer_differs(who, table.viewer() < 0 ? json::object() : truth["users"][table.viewer()]);
    return why.empty() ? centre_differs(who, truth) : why;
}

void mahjong_game::make(visitor& who, const stand_in_table& table, const table_message& move) const {
    const int card = move.body.value("card", 0);
    // When the tally of moves is 3, 7, 11 and so on the tile is dragged, otherwise pressed, so a
    // longer game uses both ways.
    if (move.cmd == "USER_DISCARD") return discard(who, card, table.tally.moves % 4 == 3);
    // The digits are those that offer_differs() reads. A command without a button, such as WIN,
    // makes at() throw.
    static const std::map<std::string, const char*> buttons = {{"USER_PASSCARD", "op_1"},
                                                               {"USER_CHICARD", "op_2"},
                                                               {"USER_PENGCARD", "op_3"},
                                                               {"USER_GANGCARD", "op_4"},
                                                               {"USER_HUCARD", "op_5"}};
    who.press(std::string("op_menu/") + buttons.at(move.cmd));
    // The picker comes after the button. A kong's group is known by its one tile, a chow's by the
    // whole run.
    if (move.cmd == "USER_GANGCARD") pick(who, "gang_card_", {card});
    if (move.cmd == "USER_CHICARD") pick(who, "chi_card_", move.body["cards"]);
}

bool mahjong_game::has_to_decide(const visitor& who) const {
    return who.find("op_menu") || who.find("op_picker") || !who.shown("op_prompt").empty() || has_turn(who);
}

std::vector<needed> mahjong_game::needed_in_sight(const visitor& who) const {
    std::vector<needed> all = game_at_table::needed_in_sight(who);
    // Goes in even when no such node is found, as do the missing arrows below, so whoever reads
    // the list has to bear a null node.
    all.push_back({who.find("label_timer")});
    const node* pointer = who.find("out_card_flag");
    // The pointer hangs on the tile that it points at, and the cast relies on that. While the
    // client has the turn, that tile need not stay in sight.
    if (pointer && !has_turn(who)) all.push_back(face_of(static_cast<const mj_card&>(*pointer->parent())));
    for (const char* offer : {"op_picker", "op_prompt", "ting_tips"})
        for (const node* one : who.shown(offer)) all.push_back({one});
    for (const mj_card* tile : held_in(who.find("auto_handcard_1")))
        all.insert(all.end(), {face_of(*tile), {tile->child(ting_arrow_tag)}});
    return all;
}

}  // namespace

const game_at_table& mahjong_at_table() {
    static const mahjong_game game;
    return game;
}

}  // namespace lumora
