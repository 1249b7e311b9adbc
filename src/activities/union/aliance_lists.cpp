// The union's lists of partners and members: paging, searching, and making a member a VIP or a partner.
#include "activities/union/aliance_main.h"
#include "core/player/user_record.h"
#include "core/views/buttons.h"
#include "core/views/tell_player.h"
#include "core/views/texts.h"
#include "session/web/ask.h"
#include "widgets/dialogs/digit_keypad.h"

namespace lumora {

namespace {

// Sent as the limit of each page request and also given to the paged list, so that both count a
// page alike.
constexpr int page_size = 15;
// Height of the VIP button and its label in rows that show no partner controls.
constexpr float lone_button_y = 54;

// Paging and searching share a path but use different request ids.
struct list_requests {
    const char* path;
    const char* page;
    const char* search;
};
constexpr list_requests of_partners{"api/union/getMyPartnerList", "aliance_get_mypartner_list",
                                    "aliance_search_mypartner_list"};
constexpr list_requests of_members{"api/union/getUnderLineMember", "aliance_get_underline_member",
                                   "aliance_search_mymember_list"};

// What sets one kind of promotion apart; field is the parameter under which the user's id is sent.
struct promotion {
    const char* question;
    const char* id;
    const char* path;
    const char* field;
};
constexpr promotion to_vip{"是否设置玩家为VIP？", "aliance_set_vip_event", "api/union/setVip", "vipId"};
constexpr promotion to_partner{"是否设置玩家为合伙人？", "aliance_set_partner_event", "api/union/setPartner",
                               "partnerId"};

// The id travels twice: as a parameter for the server, and as the request's context, from which
// relay_member() takes it for promoted().
void offer(node& button, promotion what, int userId) {
    const auto confirmed = [what, userId] {
        lock_screen(10);
        ask_web(what.id, what.path, {{what.field, userId}}, userId);
    };
    // A press sends nothing yet. It opens a question, and only its confirm callback locks the
    // screen and asks the server.
    gt::addWidgetBtnTouchListener(button, [what, confirmed] {
        events().raise(ui_notify_open_msg_box, {.type = msgbox_type::confirm,
                                                .text = what.question,
                                                .confirm = confirmed,
                                                .fairy = fairy_type::cry});
    });
}

// Somebody without a number is known by his name.
std::pair<int, std::string> who_is(const union_person& one) {
    // Serves merge_page() as the key of a record: userId 12 gives {12, ""}, and no userId gives
    // {0, nickname}.
    return {one.userId.value_or(0), one.userId ? "" : one.nickname};
}

}  // namespace

void AlianceMain::set_up_list(tab of) {
    const list_requests requests = of == partners ? of_partners : of_members;
    // The page_request goes along as context, so that take_page() can later tell whether the list
    // still awaits this answer.
    const auto ask = [requests](const page_request& next) {
        lock_screen(10);
        ask_web(requests.page, requests.path, {{"page", next.number}, {"limit", page_size}}, next,
                next.ended);
    };
    // The callbacks below keep this reference. It stays valid when the other list is added,
    // because std::map does not move its elements.
    people& held = lists[of];
    // The list counts its rows from 1 and the records from 0, hence index - 1: row 1 shows
    // records[0].
    held.list = add_paged_list(
        get(page(of), "table_clone"), get("im_item_" + std::to_string(of)),
        {.loading_count_event = [&held] { return int(held.records.size()); },
         .loading_data_event = [this, &held, of](
                                   node& row, int index) { fill_row(row, held.records.at(index - 1), of); }},
        {.ask = ask, .page_size = page_size});

    // The path begins with the page's own name, so each of the two lists gets its own search
    // buttons.
    for (const char* button : {"/bt_search", "/bt_search_bg"})
        on_press(page(of).name() + button, [this, of] { search(of); });
}

void AlianceMain::search(tab of) {
    const auto look_up = [requests = of == partners ? of_partners : of_members](const std::string& userId) {
        lock_screen("正在获取用户信息......", 10);
        // No page_request goes along here. The answer therefore arrives with asked empty, and
        // take_page() replaces the records instead of merging them.
        ask_web(requests.search, requests.path, {{"searchUser", userId}});
    };
    open<digit_keypad>(root_node(), keypad_rules{.okFunc = look_up});
}

void AlianceMain::take_page(tab of, const union_page& came) {
    people& held = lists.at(of);
    // An answer that the list no longer awaits is dropped before it can touch the total or the
    // records.
    if (came.asked && !held.list->awaits(*came.asked)) return;
    if (came.total) set_text(page(of), "lable_total_person", "共" + *came.total + "人");
    // Without users the records stay as they are, though a total that came along has already been
    // shown.
    if (!came.users) return;

    if (came.asked) {
        held.list->add_page(came.users->size(),
                            [&] { merge_page(held.records, *came.asked, *came.users, who_is); });
    } else {
        // What a search finds takes the place of all records. Paging stops, since further pages
        // would belong to the whole list and not to the search.
        held.records = *came.users;
        held.list->stop_paging();
    }
}

// ---- rows

void AlianceMain::fill_row(node& row, const union_person& person, tab of) {
    const std::string id = person.userId ? std::to_string(*person.userId) : "";
    // A userId of 12 gives the name "person_12" and the text "ID:12"; without one the name is just
    // "person_" and the ID label is emptied.
    row.set_name("person_" + id);
    show_portrait(get<image>(row, "im_head"), person.userId.value_or(0));
    api_show_StringWithEllipsis(get<label>(row, "label_name"), person.nickname, 22, 110);
    set_text(row, "label_id", id.empty() ? "" : "ID:" + id);
    set_text(row, "label_bind_time", person.joinTime);
    set_text(row, "label_day_point", person.todayContribution);
    set_text(row, "label_total_point", person.totalContribution);
    if (of == members)
        refesh_mymember(row, person);
    else
        refesh_mypartner(row, person);
}

void AlianceMain::refesh_mypartner(node& row, const union_person& partner) {
    set_text(row, "label_last_underLine", partner.last_week);
    set_text(row, "label_total_underLine", partner.in_all);
}

// A partner makes no partners.
void AlianceMain::refesh_mymember(node& row, const union_person& member) {
    // For a viewer who is a partner, the partner button and label both stay hidden. For others
    // exactly one of them shows, as with the VIP pair.
    const bool makes_partners = get_my_salesStaff() != union_rank::partner;
    set_text(row, "label_last_login", member.loginTime);
    set_text(row, "label_grade", member.plays ? "玩" : "否");
    get(row, "bt_set_vip").set_visible(!member.is_vip);
    get(row, "label_vip").set_visible(member.is_vip);
    get(row, "bt_set_partner").set_visible(makes_partners && !member.is_partner);
    get(row, "label_partner").set_visible(makes_partners && member.is_partner);
    if (!makes_partners)
        for (const char* alone : {"bt_set_vip", "label_vip"}) get(row, alone).set_y(lone_button_y);

    // Set with each filling of the row, so that the buttons carry the id of the member now shown
    // in it.
    offer(get(row, "bt_set_vip"), to_vip, member.userId.value_or(0));
    offer(get(row, "bt_set_partner"), to_partner, member.userId.value_or(0));
}

void AlianceMain::promoted(int userId, bool as_partner) {
    people& held = lists.at(members);
    // Changes the held records in place instead of asking for the list again. If a change of tab
    // has emptied them meanwhile, nothing is found and nothing happens.
    for (std::size_t at = 0; at < held.records.size(); ++at) {
        union_person& member = held.records[at];
        // A record without a userId is an empty optional, which is unequal to any number, so it is
        // skipped.
        if (member.userId != userId) continue;
        // Both promotions make a VIP. The |= below keeps an existing partner a partner when he is
        // only made a VIP.
        member.is_vip = true;
        member.is_partner |= as_partner;
        held.list->refresh_row(at);
    }
}

}  // namespace lumora
