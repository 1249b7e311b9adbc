// Where a regular goes in an evening.
#include "core/games/catalogue.h"
#include "stand_in/table/rules.h"
#include "visit/evening/regular.h"

namespace lumora {

// ---- a coin match

void regular::play_match() {
    game = chance.one_of(gt::getCoinAllGameIDs());
    // Counted from 0, as the server's tableType is; the cards on the screen count from 1.
    level = chance.below(3);
    sit_at_match();
    play_round();
    // Each further round has an even chance, and only while he still sits there.
    while (is_at_table() && chance.percent(50)) {
        ask_for_next_round();
        if (chance.percent(25)) break;  // he changes his mind while players are sought
        play_round();
    }
    go_home();
}

void regular::go_to_coin_hall() {
    const auto games = gt::getCoinAllGameIDs();
    // Tabs are numbered from 1 in the order of the list: the third game has tab_3.
    const auto tab = std::ranges::find(games, game) - games.begin() + 1;
    const std::string title = gt::getNameByGameID(game) + " 金币场",
                      button = "tab_btn_list_view/tab_" + std::to_string(tab);
    pursue("the coin hall", [this] { return !who.shown("hall_coins_view").empty(); },
           {"msg_box/bt_kown", "reward_view/bt_reward", "club_view/bt_back", "btn_icon_1"});
    // The hall may open on another game, so he presses the tab until the heading names his.
    pursue(title, [&] { return text_differs(who, "hall_coins_view/label_quick", title).empty(); },
           {"msg_box/bt_kown", button.c_str()});
    check();
}

// Relies on game and level being chosen before. Level 0 presses item_c_1, and the seat counts only
// if the server's room has the same game and level 0.
void regular::sit_at_match() {
    const std::string card = "panel_cards/item_c_" + std::to_string(level + 1);
    take_seat(
        "a seat at " + gt::getNameByGameID(game) + ", level " + std::to_string(level),
        [this] { go_to_coin_hall(); }, {"msg_box/bt_kown", "msg_box/bt_ok", card.c_str()},
        [this](const stand_in_table& at) { return at.room.gameId == game && at.rule("tableType") == level; });
}

// Where he still sits somewhere, the hall offers the way back there. From that table he goes home first.
void regular::take_seat(const std::string& what, const std::function<void()>& go_there, ways presses,
                        const std::function<bool(const stand_in_table&)>& is_meant) {
    // Each turn ends at some table. If it is the wrong one he goes home and sets out anew, so
    // go_there has to work from the hall every time.
    for (go_there();; go_there()) {
        pursue(
            what, [this] { return is_at_table() && table() && table()->viewer() >= 0; }, presses);
        if (is_meant(*table())) return;
        // Only a confirmed box may lead to another table, as it does when the hall offers the way
        // back. After any other press, a wrong table is a failure.
        if (!last_pressed.first.ends_with("/bt_ok"))
            throw step_failed("he sits at game " + std::to_string(table()->room.gameId) + ", level " +
                              std::to_string(table()->rule("tableType")) + ", and pressed another");
        note("he is led back to where he still sat");
        go_home();
    }
}

void regular::play_round() {
    note("he plays a round");
    // Counted before he acts, since the end is known by the records having grown. Leaving the
    // table or losing it ends the wait as well.
    const int before = rounds_kept();
    const auto has_ended = [&] { return rounds_kept() > before || !is_at_table() || !table(); };
    until_he_has("the end of the round", has_ended, [this] { play_on(); });
    check();
}

// A lock, a box or a vote comes first, whatever the cards beneath would say.
void regular::play_on() {
    stand_in_table* at = table();
    const int me = at ? at->viewer() : -1;
    // Without a seat, or under the loading screen, he does nothing; the caller lets time pass and
    // asks again.
    if (me < 0 || !who.shown("loading").empty()) return;
    if (!who.shown("msg_box").empty()) return void(press_one({"msg_box/bt_kown", "msg_box/bt_cancel"}));
    if (!who.shown("zp_dissolution").empty()) {
        if (press_one({chance.percent(80) ? "bt_refuse" : "bt_agree"})) who.pass(1);
        return;
    }
    // The dice fall at each look that gets this far, not once a round: at 0.3 seconds a look, a
    // call comes about every 30 seconds.
    if (chance.percent(1)) return take_call();
    // The automatic play is ended before any move of his own; the move follows at a later look, if
    // it is still his turn.
    if (at->seat(me).isAuto)
        press_one({"bt_cancel_auto"});
    else if (at->awaits(me))
        move(*at);
    else if (!at->in_round() && !at->seat(me).ready)
        ask_for_next_round();
}

// He walks out on a round only where the game plays on for him, and then in two of a hundred
// moves.
void regular::move(stand_in_table& at) {
    const bool may_leave = at.is_coin_match() && ways_of(at.room.gameId).plays_for_leaver;
    if (may_leave && chance.percent(2)) return leave_and_come_back();
    attempt([&] {
        check_table(who);
        // Asked once more, because the turn may have passed since play_on looked.
        if (at.awaits(at.viewer())) make_move(who, at);
    });
}

void regular::leave_and_come_back() {
    pursue("to go for a while", [this] { return !is_at_table(); },
           {"msg_box/bt_ok", "btn_dismiss", "btn_more"});
    check();
    who.pass(chance.up_to(10));
    // Game and level are unchanged, so this seeks the same kind of table that he left.
    sit_at_match();
    check();
}

// A result leads on by its own button, an idle table by 准备 or 换桌.
void regular::ask_for_next_round() {
    const auto is_asked = [this] {
        const stand_in_table* at = table();
        return !is_at_table() ||
               (at && at->viewer() >= 0 && (at->in_round() || at->seat(at->viewer()).ready));
    };
    // Outside a coin match he may press again and again until he is ready. In a coin match
    // readiness costs a fee, so there he makes a wish, which is pressed once and then waited for.
    if (!table() || !table()->is_coin_match())  // a result, and then the round
        return pursue("the next round", is_asked,
                      {"msg_box/bt_kown", "auto_bt_return", "bt_confirm", "auto_bt_close", "auto_bt_ready",
                       "auto_bt_start"});
    press_one({"msg_box/bt_kown"});
    if (chance.percent(30))
        wish("another table", is_asked,
             {"auto_bt_change", "bt_change_room", "auto_bt_close", "auto_bt_ready"});
    else
        wish("the next round", is_asked, {"auto_bt_close", "bt_change_room", "auto_bt_ready"});
}

// A result has a way out of its own. Elsewhere he is asked whether he means it. At some games nobody may go
// while a round runs.
void regular::go_home() {
    const stand_in_table* at = table();
    // Where nobody plays on for a leaver, the round is brought to its end first.
    if (at && at->in_round() && !ways_of(at->room.gameId).plays_for_leaver) play_round();
    // A way out may lead straight to the hall or to a box that asks; either ends the search, and
    // only the box needs the confirmation below.
    const auto is_asked = [this] { return is_in_hall() || first_reached(who, {"msg_box/bt_ok"}); };
    pursue("to go home", is_asked,
           {"game_end/bt_quit", "game_end/bt_back", "msg_box/bt_kown", "auto_bt_quit", "auto_bt_quit_1",
            "btn_dismiss", "btn_more"});
    if (!is_in_hall()) wish("to go home", [this] { return is_in_hall(); }, {"msg_box/bt_ok"});
    // The wish also ends when a box refuses him or a round has begun meanwhile. Starting over
    // closes the box, or plays that round first where it must be played.
    if (!is_in_hall()) return go_home();  // he was told why not
    check();
}

// ---- among friends

void regular::play_with_friends() {
    // The way there is among the presses, so there is nothing to do beforehand.
    take_seat(
        "a room of his own", [] {},
        {"msg_box/bt_kown", "msg_box/bt_ok", "btn_create", "hall_coins_view/bt_back", "bt_create_game"},
        [](const stand_in_table& at) { return !at.is_coin_match(); });
    play_round();
    dissolve_room();
}

void regular::play_in_club() {
    const auto go_there = [this] {
        pursue("his club", [this] { return !who.shown("club_view/bt_quick_join").empty(); },
               {"msg_box/bt_kown", "hall_coins_view/bt_back", "bt_clube"});
        check();
    };
    // A table of the club is known by its agId being above 0; any other is left again.
    take_seat("a table of the club", go_there, {"msg_box/bt_kown", "msg_box/bt_ok", "bt_quick_join"},
              [](const stand_in_table& at) { return at.room.agId > 0; });
    play_round();
    dissolve_room();
}

void regular::dissolve_room() {
    // The first button within reach is pressed, so the order matters: answers to boxes come first
    // and the menus that open the way last, or he would open the menu again instead of confirming.
    pursue("the end of the room", [this] { return is_in_hall(); },
           {"msg_box/bt_ok", "msg_box/bt_kown", "bt_return", "auto_bt_return", "bt_confirm", "auto_bt_close",
            "auto_bt_solution", "setting_view/bt_op", "btn_dismiss", "btn_more", "auto_bt_setting_1"});
    check();
}

}  // namespace lumora
