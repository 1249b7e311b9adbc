// What only coin matches have: the wait for players behind `panel_match_sp`, strangers who stay unseen until
// the deal, the start animation, the fee on `img_use_coin`, the change of table. It hears its events itself
// and does nothing in other rooms, but for the watcher's notice. Owned by the table's screen.
#pragma once

#include "engine/scene/node.h"

namespace lumora {

class table_screen;

class coin_match {
public:
    explicit coin_match(table_screen& table);

    enum class whom { others, all };
    void showHeadViewOpacity(bool show, whom which, bool pop = false);
    void showMatchAni(bool show);
    void stop_matching();  // the player is not ready after all
    void showGameStartAni();
    void showUserCoin(std::int64_t fee);
    void showLookTips();

    // Strangers are looked for: he is ready, or on his way to be, here or elsewhere.
    bool is_matching() const;

    void entered();  // a watcher is told that he is one
    void round_begins();
    void restored();          // the wait and the portraits, from the room as it is
    void round_has_passed();  // while the player was away: he is told

    void stay_here();  // nobody is looked for any more: neither here nor elsewhere

    // The server has gone with the match: by the way from the coin hall, or the club, over the finished
    // table.
    static void enter_anew();

private:
    void change_table();
    void show_fee();

    table_screen& table;
    handle<> start_animation;
};

// The box that says how many coins the table's level wants, and leads to the shop.
void show_coin_shortfall(node& root);

}  // namespace lumora
