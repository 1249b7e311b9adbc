/*
 * Draws one row for a new group and one for each existing group, with four member slots in each.
 * Adding, removing and deleting are only requested from here. After any of them succeeds the
 * groups are asked for again and all rows are rebuilt, so nothing is patched locally.
 */
#include "club/members/forbid_groups.h"

#include "club/members/club_addgroup_view.h"
#include "club/protocol/requests.h"
#include "widgets/lists/refilling.h"

namespace lumora {

namespace {

constexpr std::size_t max_group = 4;

}  // namespace

forbid_groups::forbid_groups(tabbed_dialog& dialog) : dialog(dialog) {
    dialog.listen(ui_notify_query_forbidgroup_success,
                  [this](const of_club<std::vector<club_group_record>>& groups) {
                      // The club is tested first, so an answer about another club doesn't reach
                      // `newest`.
                      if (groups.asked == this->dialog.club.agId && newest.note()) fill_item(groups.told);
                  });
    for (auto changed : {ui_notify_add_forbidgroup_user_success, ui_notify_delete_forbid_groupuser_success,
                         ui_notify_delete_all_group_success})
        dialog.listen(changed, [this] {
            // An answer already on its way may still show the groups as they were before the
            // change. It is refused before the new request goes out, so that the new answer is
            // accepted.
            newest.refuse_earlier();
            load();
        });
}

void forbid_groups::load() { club_api::request_query_forbid_group(dialog.club.agId); }

void forbid_groups::fill_item(const std::vector<club_group_record>& groups) {
    auto& list = dialog.get<list_view>("list_view_clone");
    const node& model = dialog.get("im_item_6");
    refill(list, [&] {
        // An empty optional stands for the new group in all the calls below: it hides the delete
        // button and leaves all four slots free.
        loading_forbidgroup_info(list.push(copy_of(model, "new_group")), {});
        for (const club_group_record& group : groups)
            loading_forbidgroup_info(list.push(copy_of(model, "group_" + std::to_string(group.id))), group);
    });
}

void forbid_groups::loading_forbidgroup_info(node& row, const std::optional<club_group_record>& group) {
    dialog.set_text(row, "label_idx", group ? "限制组" : "创建新组");
    dialog.set_shown(row, "bt_delete_group", group.has_value());
    if (group)
        dialog.on_press(row, "bt_delete_group", [agId = dialog.club.agId, id = group->id] {
            club_api::request_delete_all_group(agId, id);
        });
    for (std::size_t slot = 0; slot < max_group; ++slot) fill_slot(row, slot, group);
}

// A group whose members can't be read can only be deleted.
void forbid_groups::fill_slot(node& row, std::size_t slot, const std::optional<club_group_record>& group) {
    const int agId = dialog.club.agId;
    const bool readable = !group || group->members;
    // The tests run from left to right, so `members` is read only when the group exists and could
    // be read. In a group of two, slots 0 and 1 get their people, while 2 and 3 get an empty
    // player, whose userId of 0 marks a free slot.
    const club_player member =
        group && readable && slot < group->members->size() ? (*group->members)[slot] : club_player{};
    node& taken = dialog.get(row, "userinfo_" + std::to_string(slot + 1));
    node& free = dialog.get(row, "user_add_" + std::to_string(slot + 1));
    taken.set_visible(member.userId != 0);
    free.set_visible(member.userId == 0 && readable);
    // The group is copied into the handler, since the answer it came from doesn't outlive the
    // drawing of the rows.
    dialog.on_press(free, "bt_add", [=, this] { open<club_addgroup_view>(dialog.root_node(), agId, group); });
    // A visible person can only have come from a group, so `group->id` may be read from here on.
    if (!taken.visible()) return;

    dialog.show_person(taken, member.userId, member.nickname);
    dialog.on_press(taken, "bt_remove", [agId, id = group->id, userId = member.userId] {
        club_api::request_delete_forbid_groupuser(agId, id, userId);
    });
}

}  // namespace lumora
