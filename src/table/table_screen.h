// Base of a game's view, and root view of the table's state. It brings all that tables have in common, for
// the nodes that the game's layout has (docs/tables.md lists them): notices, seats, vote, chat, voice, device
// bar, coin match, side menu and the buttons that mean the same everywhere. The game adds its play.
#pragma once

#include "core/views/view.h"
#include "table/events.h"
#include "table/seats/seat_panels.h"
#include "table/table_state.h"
#include "widgets/notices/notices.h"

namespace lumora {

class coin_match;
class open_wish;
class ready_button;

class table_screen : public view {
public:
    static constexpr auto class_name = "game_view";

    table_screen();
    ~table_screen() override;

    void uninit() final;

    // ---- for the components, a game's own too

    using view::cancelViewFun;
    using view::delayViewFun;
    using view::get;
    using view::has;
    using view::listen;
    using view::on_press;
    using view::set_text;

    // These skip what the layout lacks.
    node* part(const std::string& name) { return has(name) ? &get(name) : nullptr; }
    void show_part(const std::string& name, bool shown = true);
    void hide_parts(std::initializer_list<const char*> names);
    void press_part(const std::string& name, std::function<void()> pressed);

    node& ui_layer();  // `panel_ui`, else the root: where props fly
    seat_panels& seats();
    coin_match& coins();
    open_wish& wish();
    ready_button& ready();

    // ---- drawing the common things anew

    void come_back();  // the whole table, from another record of its room
    void show_room_number();
    void update_user_state();  // all seats; then seats_refreshed()
    void init_room_info();     // room number, club tip, side menu, and the set of buttons for the phase

    // At each deal: the phase, no results and no club tip; in a coin match portraits and fee. Draws seats
    // and room anew, so the banker is set first.
    void begin_round();

    // ---- what the player does

    // By `auto_bt_ready`, or unasked.
    virtual void on_game_ready();
    virtual void on_user_change_table() {}  // before another table is asked for
    virtual void open_settings();

    // A watcher has come without the hands: asks for the table once more after that time.
    void ask_for_running_round(double seconds);

protected:
    notice_rules notices;  // set in the constructor

    // In this order on entering; a re-entry runs the three in the middle, at any moment and as often as it
    // likes.
    virtual void wire_table() {}   // the game's components, listeners and buttons; the common ones stand
    virtual void clear_table() {}  // of what was drawn; the new room is stored, its phase taken
    virtual bool returns_unseen() const { return false; }  // then what is open stays, and nothing is cleared
    virtual void restore_table() {}  // the play, from the room; buttons, seats and vote are drawn
    virtual void table_is_back() {}  // after a re-entry only
    virtual void table_entered() {}  // after the first restore only
    virtual void table_left() {}     // once: the game's timers end here

    // The sets of buttons by phase; the frame's, unless a game has its own. The ready button is in none.
    virtual void init_wait_ui();
    virtual void init_free_ui();
    virtual void init_game_ui();
    virtual void seats_refreshed() {}

private:
    void opened() final;
    void restore();
    void show_version();
    void hear_seats();
    void hear_ready(const user_ready& push);
    void show_trusteeship(const room_user& user);
    void set_trusteeship(int user, bool isAuto);

    struct components;
    std::unique_ptr<components> common;
    bool has_left = false;
};

}  // namespace lumora
