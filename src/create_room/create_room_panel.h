// The rows of one game in the create dialog: shows the choices and passes presses on to them. Made when its
// tab is first shown, and owned by the dialog.
#pragma once

#include "core/views/view.h"
#include "create_room/rule_choices.h"

namespace lumora {

class label;

class CreateRoomPanel final : public view {
public:
    CreateRoomPanel(int game_id, bool offers_robots);

    const rule_choices& choices() const { return chosen; }

    void bind_rows();   // once it has its place
    void initCreate();  // shows the defaults
    void updateCacheData();
    void show_rules(const game_rules& rules);

    static void setLabelEnabled(label& words, bool chosen);

    std::string layout;

private:
    node& option_node(const rule_row& row, int option = 1);
    void bind_buttons(const rule_row& row);
    void bind_toggle(const rule_row& row);
    void bind_multiplier(const rule_row& row);

    void choose(const rule_row& row, int option);
    void switch_multiplier(const rule_row& row);
    void showTouchPanel(const rule_row& row);

    void redraw();
    void redraw_multiplier(const rule_row& row);
    void setBtnEnabled(node& option, bool ticked);

    rule_choices chosen;
};

}  // namespace lumora
