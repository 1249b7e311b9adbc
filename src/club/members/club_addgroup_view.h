// Picks a member for a group, or the first of a new one, from pages of ten that stand two to a row. Closes
// once he is in. Owned by the member dialog.
#pragma once

#include "club/events.h"
#include "club/parts/club_screen.h"

namespace lumora {

class club_addgroup_view final : public club_screen {
public:
    static constexpr auto layout = "common/club_view/com/club_addgroup_view";
    static constexpr auto class_name = "club_addgroup_view";

    club_addgroup_view(int agId, std::optional<club_group_record> group)
        : agId(agId), group(std::move(group)) {}

private:
    void opened() override;
    void show_all();  // and not only whom a search has found
    void take(const member_answer& answer);
    void loading_item_info(node& row, std::size_t index);
    void add_to_group(int userId);
    bool is_in_group(int userId) const;
    void refresh_rows();

    const int agId;
    const std::optional<club_group_record> group;
    std::vector<club_member_record> item;  // two to a row
    std::set<int> under_way;               // shown as added until their request has ended
    paged_list* rows = nullptr;
    bool is_searching = false;
};

}  // namespace lumora
