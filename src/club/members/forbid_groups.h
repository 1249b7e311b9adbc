// The tab of the groups whose members are not to sit at one table; its first row begins a new one. The client
// only keeps the groups: seating is the server's. Owned by the member dialog.
#pragma once

#include "club/parts/tabbed_dialog.h"
#include "club/protocol/member_records.h"
#include "session/web/newest_word.h"

namespace lumora {

class forbid_groups {
public:
    explicit forbid_groups(tabbed_dialog& dialog);

    void load();

private:
    void fill_item(const std::vector<club_group_record>& groups);
    void loading_forbidgroup_info(node& row, const std::optional<club_group_record>& group);
    void fill_slot(node& row, std::size_t slot, const std::optional<club_group_record>& group);

    tabbed_dialog& dialog;
    newest_word newest;
};

}  // namespace lumora
