// `auto_bt_ready`, which nobody else shows or hides. It is there for a seated player who is not ready between
// rounds, unless a result leads on by its own button or an answer of the server is on its way. What stands
// beside it follows it. Owned by the table's screen.
#pragma once

namespace lumora {

class table_screen;

class ready_button {
public:
    explicit ready_button(table_screen& table) : table(table) {}

    void updateReadyState();

    // A ready is sent, or about to be.
    void await_answer();
    bool awaits() const { return awaits_answer; }
    void answered();   // by the echo, or by the deal
    void refused();    // the player may repeat it, also where it went unasked
    void come_back();  // unanswered, with the whole table

private:
    bool is_offered() const;
    void leave_to_player();
    void share_row_with_invite();

    table_screen& table;
    bool awaits_answer = false;
    bool has_failed = false;
    std::optional<std::array<float, 2>> laid_out_x;  // of the ready and invite buttons
};

}  // namespace lumora
