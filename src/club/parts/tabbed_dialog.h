// A dialog of the club with a column of tabs, of which each viewer gets his own. Tab N shows `layer_N`; what
// goes on there is for the subclass to load.
#pragma once

#include "club/parts/club_screen.h"
#include "club/protocol/club_records.h"

namespace lumora {

class tabbed_dialog : public club_screen {
    std::optional<entered_club> as_opened;

public:
    entered_club& club;

    int layer() const { return layer_idx; }
    node& page(int layer) { return get("layer_" + std::to_string(layer)); }
    node& tab_button(int layer);  // of one that is offered
    // Whether the list of that tab has come and is empty.
    void show_nothing(int layer, bool nothing);

protected:
    // On a copy of the club's record, or on the lobby's own. That one may go as soon as the dialog is closed,
    // so it is not for a dialog that pops out.
    explicit tabbed_dialog(entered_club copy) : as_opened(std::move(copy)), club(*as_opened) {}
    explicit tabbed_dialog(entered_club* shared) : club(*shared) {}

    struct tab {
        int layer;
        const char* title;
        bool offered = true;
    };
    // Begins with the first one that is offered, where the wanted one is not.
    void initTabBtns(std::vector<tab> all, int wanted = 1);
    virtual void load_layer(int layer) = 0;  // each time it is chosen
    // While it shows, whenever that may not be so any more. What stands there stays until the answer has
    // come.
    virtual void renew_layer(int layer) { load_layer(layer); }

private:
    void set_layer(int layer);

    std::vector<tab> tabs;
    int layer_idx = 0;
};

}  // namespace lumora
