// The buttons with which the player takes his turn, and the clock above them: one menu at a time. It tells
// what was pressed and judges nothing; only the server's answer takes it away. Owned by the own turn.
#pragma once

#include "doudizhu/table/round_state.h"
#include "engine/scene/node.h"

namespace lumora::ddz {

enum class menu_name {
    bt_CallScoreMenu,
    bt_OpenCardMenu,  // its buttons send nothing, so no table shows it
    bt_OperMenu,      // pass, hint, play
    bt_OutCardMenu,   // play alone: the lead
    bt_Cannot,
};

inline constexpr int op_time_defalu = 15;  // seconds of a turn

class action_menu {
public:
    struct presses {
        std::function<void(int score)> call;
        std::function<void(bool cannot_beat)> pass;
        std::function<void()> tips;
        std::function<void()> play;
    };

    action_menu(node& root, const ddz_menu_style& style, const round_state& round, presses pressed);

    void show_bt_with_name(menu_name which);
    void remove_bt_with_name();
    bool shown() const { return !layer_btn.children().empty(); }

    // Shows the clock of the menu that stands, if one does.
    void show_seconds(int seconds);

private:
    node& add_button(const std::string& picture, const std::string& name, float x,
                     std::function<void()> pressed);
    void add_call(const std::string& picture, float x, int score);
    void add_score_calls();
    void add_call_or_rob();
    void add_clock(vec2 at);
    void count_down(int seconds);

    const ddz_menu_style& style;
    const round_state& round;
    presses pressed;
    node& layer_btn;
    handle<> menu;  // on it
};

}  // namespace lumora::ddz
