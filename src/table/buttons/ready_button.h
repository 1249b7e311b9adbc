// How a seated player gets on from an idle table. `auto_bt_ready`, which nobody else shows or hides, is there
// while he is not ready, unless something under way leads on: a result with buttons of its own, another
// table, an answer of the server. What stands beside it follows it. Unasked he gets ready only where that
// costs him nothing, or where he has asked for it himself. Owned by the table's screen.
#pragma once

namespace lumora {

class table_screen;

class ready_button {
public:
    explicit ready_button(table_screen& table) : table(table) {}

    void updateReadyState();

    void get_ready_unasked();  // if he may, whenever the table has been drawn from its record

    void ask();           // the server, by the player's wish or unasked
    void await_answer();  // it is asked, or about to be
    bool awaits() const { return awaits_answer; }
    void answered();   // by the echo, or by the deal
    void refused();    // the player may repeat it, also where it went unasked
    void come_back();  // unanswered, with the whole table

private:
    bool is_due() const;
    bool is_offered() const;
    bool costs_nothing_unasked() const;
    void ask_after(double seconds);
    void leave_to_player();
    void share_row_with_invite();

    table_screen& table;
    bool awaits_answer = false;
    bool has_failed = false;
    std::optional<std::int64_t> coins_when_asked;
    std::optional<std::array<float, 2>> laid_out_x;  // of the ready and invite buttons
};

}  // namespace lumora
