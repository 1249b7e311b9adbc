// How a seated player gets on from an idle table. `auto_bt_ready`, which nobody else shows or hides, is there
// while he is not ready, unless something under way leads on: a result with buttons of its own, or what he
// has asked for already. What stands beside it follows it. Unasked he gets ready only where that costs him
// nothing. Owned by the table's screen.
#pragma once

namespace lumora {

class table_screen;

class ready_button {
public:
    explicit ready_button(table_screen& table) : table(table) {}

    void updateReadyState();

    void get_ready_unasked();  // if he may, whenever the table has been drawn from its record

    bool may_get_ready() const;  // he is needed for the next round, and not ready yet

private:
    bool is_offered() const;
    bool costs_nothing_unasked() const;
    void share_row_with_invite();

    table_screen& table;
    std::optional<std::array<float, 2>> laid_out_x;  // of the ready and invite buttons
};

}  // namespace lumora
