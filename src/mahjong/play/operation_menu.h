// An offer of the server and the player's answer to it: the row of buttons, and the pickers for a kong or a
// chow that can be made in several ways. Owned by the table.
#pragma once

#include "engine/scene/node.h"
#include "mahjong/model/operations.h"

namespace lumora {
class table_screen;
}

namespace lumora::mahjong {

class watchdogs;

class operation_menu {
public:
    operation_menu(table_screen& table, const wild_tiles& wild, watchdogs& watch)
        : table(table), wild(wild), watch(watch) {}

    // In place of whatever was open. A watcher is offered nothing. The tile is from whoever has drawn it,
    // discarded it, or added it to a kong: his draw position, or none where it can only be a kong's.
    void generate_menu(const op_tips& tips, int from);

    // Out of sight while the server plays for him.
    void follow_trusteeship();

    // The offer has ended, whether he has answered it or not.
    void close();
    // And so has each on the last discard. But who has made a kong may draw while it can still be robbed.
    void somebody_draws(int position);

    bool is_open() const { return buttons || picker; }
    bool offers_win() const { return buttons && offered.offers(operatortype::hu); }

    // Who discards on his own draw turns its offer down, and the server wants to hear that first.
    bool owes_pass() const { return is_open() || cache_guo; }

private:
    void pressed(int operation);
    void pass();
    void choose(int operation, std::vector<option> options);
    void send(int operation, const option& chosen);

    void show_gang_tips(std::vector<option> options);
    void show_chi_tips(const std::vector<option>& options);
    void open_picker(float width);
    node& add_choice(int operation, std::size_t index, float step, const option& chosen);

    table_screen& table;
    const wild_tiles& wild;
    watchdogs& watch;

    op_tips offered;
    int offered_from = 0;
    bool cache_guo = false;  // he has passed on a win, which is sent only with his discard
    handle<> buttons, picker;
};

}  // namespace lumora::mahjong
