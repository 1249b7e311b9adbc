// The owner's page on what his managers may do: a row with "no" and "yes" for each permission. A choice shows
// at once, and is taken back unless the server grants it. Owned by the settings.
#pragma once

#include "club/parts/tabbed_dialog.h"
#include "session/web/newest_word.h"

namespace lumora {

class permission_rows {
public:
    permission_rows(tabbed_dialog& dialog, node& page);

    void load();

private:
    void wire(node& row, club_permission permission);
    void choose(club_permission permission, int value);
    int shown_value(club_permission permission) const;
    void initManagerRulesUi();
    node& row(std::size_t index);

    tabbed_dialog& dialog;
    node& page;
    std::optional<manager_rules> granted;  // until they have come no choice shows: the lobby's may be old
    newest_word newest;
    manager_rules under_way;
};

}  // namespace lumora
