/*
 * Keeps three lists of members, all, banned and absent, each with its own records, table and guard
 * against outdated answers. The full list comes in pages, or from a search that takes their place,
 * while the other two come whole. An answer goes through take() to the list it was asked for.
 * Confirmed operations and remarks are either written into the records held here or make a list be
 * asked for again.
 */
#include "club/members/member_lists.h"

#include "club/members/club_userinfo_view.h"
#include "club/members/member_layers.h"
#include "club/members/member_search.h"
#include "club/members/remarks.h"
#include "club/parts/club_texts.h"
#include "club/protocol/rights.h"
#include "core/player/user_record.h"
#include "widgets/lists/tabs.h"

namespace lumora {

using namespace member_layer;

member_lists::member_lists(tabbed_dialog& dialog)
    : dialog(dialog), all{MEMBER}, banned{XIAOHEIWU}, absent{LOGIN} {
    const auto place = [&](const list& of) -> node& {
        return dialog.get(dialog.page(of.layer), "table_clone");
    };
    const auto ask = [agId = dialog.club.agId](const page_request& page) {
        club_api::request_members({agId, member_list_kind::all, page});
    };
    // `pages` and `all.rows` point to the same table; `pages` is there for the paging calls, which
    // the other two lists don't use.
    all.rows = pages =
        &add_paged_list(place(all), dialog.get("im_item_1"), rows_of(all, &member_lists::fill_member),
                        {ask, club_api::members_a_page});
    banned.rows =
        &add_table_view(place(banned), dialog.get("im_item_3"), rows_of(banned, &member_lists::fill_banned));
    absent.rows =
        &add_table_view(place(absent), dialog.get("im_item_4"), rows_of(absent, &member_lists::fill_member));

    dialog.on_press("bt_search", [this, &dialog] {
        open_member_search(dialog.root_node(), {dialog.club.agId}, [this] { is_searching = true; });
    });
    dialog.listen(ui_notify_club_member_succes, [this](const member_answer& answer) { take(answer); });
    dialog.listen(ui_notify_club_kick_succes, [this](const member_operation& done) { take_operation(done); });
    dialog.listen(ui_notify_remark_succes, [this](const member_remark& written) { take_remark(written); });
}

// The callbacks keep `this` and a reference to the list, so the object must stay where it was
// built for as long as the tables use them. Rows are numbered from 1 here and records from 0.
table_rows member_lists::rows_of(list& shown, filler fill) {
    return {[&shown] { return int(shown.members.size()); },
            [this, &shown, fill](node& row, int index) { (this->*fill)(row, shown.members[index - 1]); }};
}

void member_lists::load_members() {
    // From here on the answer to an earlier search is dropped by take_members.
    is_searching = false;
    all.members.clear();
    pages->start();
}

void member_lists::renew_members() { pages->renew(); }

void member_lists::load_whole(member_list_kind kind) { club_api::request_members({dialog.club.agId, kind}); }

// ---- answers

void member_lists::take(const member_answer& answer) {
    if (answer.asked.agId != dialog.club.agId || !answer.told.members) return;
    if (answer.asked.list == member_list_kind::all) return take_members(answer);
    // Candidates belong to the view that adds people to a group, which listens for the same
    // notice.
    if (answer.asked.list == member_list_kind::candidates) return;

    list& whole = answer.asked.list == member_list_kind::banned ? banned : absent;
    if (!whole.newest.note()) return;
    whole.members = *answer.told.members;
    whole.rows->reload_data();
    dialog.show_nothing(whole.layer, whole.members.empty());
}

void member_lists::take_members(const member_answer& answer) {
    const auto& [came, onlineCount, memberTotal] = answer.told;
    const page_request& page = answer.asked.page;
    // A search result counts only while a search is on, and a page only while the list waits for
    // it. Both tests come before `newest.note()`, so that a dropped answer isn't noted as the
    // newest.
    if (answer.isSearch ? !is_searching : !pages->awaits(page)) return;
    if (!all.newest.note()) return;
    if (answer.isSearch) {
        all.members = *came;
        pages->stop_paging();
        mark_tab(dialog.tab_button(MEMBER), false);  // leads back to all of them
    } else {
        pages->add_page(came->size(), [&] {
            merge_page(all.members, page, *came, &club_member_record::userId);
            // Brings the player's own record to the front and keeps the order of the others: 7, 3,
            // me, 9 becomes me, 7, 3, 9. It is done after each merge, because his record may come
            // on a later page.
            std::ranges::stable_partition(all.members, [](auto& one) { return one.userId == get_my_id(); });
        });
    }
    dialog.show_nothing(MEMBER, all.members.empty());
    // Without a total the online label keeps its text and no change can be noticed. With one, a
    // fall from 21 to 20 seen on page 2 renews the pages, whereas on page 1 the new number is only
    // stored.
    if (!memberTotal) return;
    dialog.set_text("label_online",
                    "在线: " + std::to_string(onlineCount) + "/" + std::to_string(*memberTotal));
    // Whoever has left since the last page has moved one member past this one.
    if (std::exchange(total, *memberTotal) != *memberTotal && page.number > 1) pages->renew();
}

void member_lists::take_operation(const member_operation& done) {
    // An answer from before the operation would bring the old state back, so all three lists
    // refuse it, not only the one in front.
    for (list* shown : {&all, &banned, &absent}) shown->newest.refuse_earlier();
    // The banned and absent lists are asked for again whole; only the full list is corrected in
    // place below.
    if (dialog.layer() == XIAOHEIWU) load_whole(member_list_kind::banned);
    if (dialog.layer() == LOGIN) load_whole(member_list_kind::absent);
    if (dialog.layer() != MEMBER) return;

    const auto is_meant = [&](const club_member_record& one) { return one.userId == done.userId; };
    // erase_if returns how many were removed, so the pages are renewed only if the kicked member
    // was among those held.
    if (done.action == club_manager_action::kick && std::erase_if(all.members, is_meant)) pages->renew();
    for (club_member_record& member : all.members) {
        if (!is_meant(member)) continue;
        // Option 0 sets and option 1 undoes, so a ban with option 1 clears banGame and an
        // appointment with option 1 makes the member common again.
        if (done.action == club_manager_action::ban) member.banGame = done.option == 0;
        if (done.action == club_manager_action::appoint)
            member.rank = done.option == 0 ? CLUB_RANK_ID::manager : CLUB_RANK_ID::common;
    }
    pages->reload_data();
    dialog.show_nothing(MEMBER, all.members.empty());
}

// Only that member's row: the player may be typing in another.
void member_lists::take_remark(const member_remark& written) {
    // The banned list is left out because its rows show no remark.
    for (list* shown : {&all, &absent}) {
        shown->newest.refuse_earlier();
        for (std::size_t index = 0; index < shown->members.size(); ++index) {
            if (shown->members[index].userId != written.userId) continue;
            shown->members[index].remark = written.remark;
            shown->rows->refresh_row(index);
        }
    }
}

// ---- rows

void member_lists::fill_person(node& row, const club_member_record& member) {
    row.set_name("member_" + std::to_string(member.userId));
    dialog.show_person(row, member.userId, member.nickName);
    dialog.set_shown(row, "im_point", member.onLine);
    dialog.set_text(row, "label_join_time", local_time_text(member.joinTime, date_over_time));
}

// Draws the rows of both the full list and the list of absent members.
void member_lists::fill_member(node& row, const club_member_record& member) {
    fill_remark(row, member);
    fill_person(row, member);
    dialog.set_shown(row, "im_tip_me", member.userId == get_my_id());
    dialog.set_text(row, "label_last_time", local_time_text(member.loginTime, date_over_time));
    dialog.set_text(row, "label_job", job_text(member, may(dialog.club, club_right::see_partners)));
    dialog.set_shown(row, "bt_glcy", may(dialog.club, club_right::manage, member.rank));
    dialog.on_press(row, "bt_glcy", [this, userId = member.userId] {
        open<club_userinfo_view>(dialog.root_node(), dialog.club, userId);
    });
}

// The label shows what the server has; the box over it is empty, and so unseen, but while it is typed into.
void member_lists::fill_remark(node& row, const club_member_record& member) {
    auto& shown = dialog.get<label>(row, "label_beizhu");
    auto& field = dialog.get<edit_box>(row, "edit_remark");
    // A row may be filled again for another member, so the field remembers whose it is. It is left
    // before the new id and handler are set, while the old handler still holds the former member's
    // id.
    if (field.value<int>("member") != member.userId) field.leave();  // what was typed is for the one before
    field.set_value("member", member.userId);
    constexpr float two_lines = 240;
    dialog.set_cut_text(row, "label_beizhu", member.remark.empty() ? no_remark_text : member.remark,
                        two_lines);
    field.set_visible(may(dialog.club, club_right::write_remarks));
    if (!field.visible()) return shown.set_color(unwritable_remark);

    // A copy, because the record may be replaced while the handler lives. When a new remark is
    // confirmed, refresh_row fills the row again and so renews this copy.
    const member_remark held{member.userId, member.remark};
    field.on_notice([&shown, &field, held, agId = dialog.club.agId](edit_box::notice what) {
        // The entry must be sent before the box is emptied below, or an empty remark would go out.
        if (is_finished_entry(field, what)) club_api::request_user_beizhu(agId, {held.userId, field.text()});
        if (what == edit_box::notice::began) field.set_text(held.remark);
        if (what == edit_box::notice::ended) field.set_text("");
        // The label gives way only while the box has the focus, so the two texts don't lie over
        // each other.
        shown.set_visible(!field.focused());
    });
}

void member_lists::fill_banned(node& row, const club_member_record& member) {
    fill_person(row, member);
    dialog.set_shown(row, "bt_remove_xhw", may(dialog.club, club_right::ban, member.rank));
    dialog.on_press(row, "bt_remove_xhw", [agId = dialog.club.agId, userId = member.userId] {
        // Option 1 lifts the ban. The row isn't removed here: take_operation asks for the list
        // again once the server has confirmed.
        club_api::request_member_operation(agId, {userId, club_manager_action::ban, 1});
    });
}

}  // namespace lumora
