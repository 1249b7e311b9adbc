/*
 * Lists the candidates for a group two to a row, from pages or from a search, and asks the server
 * to add the one who is pressed. `item` holds people while the paged list counts rows, so sizes
 * are converted on the way out and on the way in. `under_way` holds those whose request is still
 * running and is consulted whenever a row is filled.
 */
#include "club/members/club_addgroup_view.h"

#include "club/members/member_search.h"
#include "session/web/keep_true.h"

namespace lumora {

namespace {

constexpr std::size_t max_user = 2;  // in a row

// Rounds up, so that an odd last member still gets a row: 5 members give (5 + 1) / 2 = 3 rows, and
// none give 0.
std::size_t rows_for(std::size_t members) { return (members + max_user - 1) / max_user; }

}  // namespace

void club_addgroup_view::opened() {
    checkIpaScale();
    on_press("bt_close", [this] { remove(); });
    on_press("bt_search_bg", [this] {
        open_member_search(root_node(), {agId, member_list_kind::candidates},
                           [this] { is_searching = true; });
    });
    on_press("bt_all", [this] { show_all(); });
    listen(ui_notify_group_member_success, [this](const member_answer& answer) { take(answer); });
    // An empty `under_way` means that nothing was asked for here, and the view stays. The notice
    // has to come before the request's own end, which takes the id out of the set.
    listen(ui_notify_add_forbidgroup_user_success, [this] {
        if (!under_way.empty()) remove();
    });

    const auto ask = [this](page_request page) {
        // The list asks in rows, the server is asked in people: a page of 5 rows becomes 10
        // candidates.
        page.size *= max_user;
        club_api::request_members({agId, member_list_kind::candidates, page});
    };
    // The fill callback gets row numbers from 1, hence the `index - 1`, while refresh_row is
    // called with numbers from 0.
    rows = &add_paged_list(get("table_clone"), get("node_item"),
                           {[this] { return int(rows_for(item.size())); },
                            [this](node& row, int index) { loading_item_info(row, index - 1); }},
                           {ask, rows_for(club_api::candidates_a_page)});
    show_all();
    keep_true(*this, [this] { rows->renew(); });
}

void club_addgroup_view::show_all() {
    is_searching = false;
    set_shown("bt_all", false);
    set_shown("im_nothing", false);
    item.clear();
    rows->start();
}

void club_addgroup_view::take(const member_answer& answer) {
    const auto& came = answer.told.members;
    if (!came || answer.asked.list != member_list_kind::candidates) return;
    // A search result replaces the list whole and belongs to no page, so paging stops until
    // show_all starts it again.
    if (answer.isSearch && is_searching) {
        item = *came;
        rows->stop_paging();
        set_shown("bt_all", true);
        set_shown("im_nothing", came->empty());
    } else if (rows->awaits(answer.asked.page)) {
        rows->add_page(rows_for(came->size()),
                       [&] { merge_page(item, answer.asked.page, *came, &club_member_record::userId); });
    }
}

void club_addgroup_view::loading_item_info(node& row, std::size_t index) {
    for (std::size_t place = 0; place < max_user; ++place) {
        node& slot = *row.children()[place];
        // In row 1 stand candidates 2 and 3; if there are only three people, number 3 doesn't
        // exist and its slot is hidden.
        const std::size_t candidate = index * max_user + place;
        slot.set_visible(candidate < item.size());
        if (!slot.visible()) continue;

        const int userId = item[candidate].userId;
        const bool is_in = is_in_group(userId) || under_way.contains(userId);
        slot.set_name("candidate_" + std::to_string(userId));
        show_person(slot, userId, item[candidate].nickName);
        set_shown(slot, "label_result", is_in);
        set_shown(slot, "bt_add", !is_in);
        on_press(slot, "bt_add", [this, userId] { add_to_group(userId); });
    }
}

bool club_addgroup_view::is_in_group(int userId) const {
    return group && group->members && std::ranges::count(*group->members, userId, &club_player::userId) > 0;
}

void club_addgroup_view::add_to_group(int userId) {
    under_way.insert(userId);
    refresh_rows();
    // The outcome isn't looked at: once the id is erased, the row again shows what the group
    // itself says, so after a failure the add button returns.
    const auto ended = [this, userId](bool) {
        under_way.erase(userId);
        refresh_rows();
    };
    club_api::request_add_forbidgroup_user(agId, group ? std::optional(group->id) : std::nullopt, userId,
                                           while_it_lasts(*this, ended));
}

void club_addgroup_view::refresh_rows() {
    for (std::size_t index = 0; index < rows_for(item.size()); ++index) rows->refresh_row(index);
}

}  // namespace lumora
