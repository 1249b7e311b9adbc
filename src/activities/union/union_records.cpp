/*
 * Turns the web answers about the union into records and raises them as events, so the dialogs
 * never touch JSON. enter_union_routes() ties the request ids to these readers, and must have run
 * before their answers come. Where a request carried a context, such as a page or a user's id,
 * asked_about() gives it back, and the handler passes it on with the event.
 */
#include "activities/union/union_records.h"

#include "activities/events.h"
#include "activities/routes.h"
#include "core/views/tell_player.h"
#include "session/web/balances.h"

namespace lumora {

using nlohmann::json;

namespace {

// ---- income

// An object, or a text of one.
json read_part(const json& from, const char* key) {
    if (!has(from, key) || !from[key].is_string()) return read_object(from, key);
    // A text that does not parse counts as an empty object, so the figures read from it become "0"
    // instead of the whole answer being lost.
    return parse_json(read_text(from, key), key).value_or(json::object());
}

std::string read_reach(const json& from, const std::string& period) {
    // A todayReach of 3 and a todayUnderLine of 8 give "3/8"; a missing half is written as 0.
    return read_text(from, period + "Reach", "0") + "/" + read_text(from, period + "UnderLine", "0");
}

by_period read_reaches(const json& from) {
    // The order must be that of by_period, since show_periods() goes by position. The third place
    // comes from preWeek here, but from sevenDay in read_profits().
    return {read_reach(from, "today"), read_reach(from, "yesterday"), read_reach(from, "preWeek"),
            read_reach(from, "thisMonth"), read_reach(from, "preMonth")};
}

by_period read_profits(const json& from) {
    const auto of = [&from](const std::string& period) { return read_text(from, period + "Profit", "0"); };
    return {of("today"), of("yesterday"), of("sevenDay"), of("thisMonth"), of("preMonth")};
}

std::optional<union_rights> find_rights(const json& from, const std::string& level) {
    // Both shares are needed. With only one of them the level counts as having no rights, and
    // show_rights() hides its line.
    const auto coin = find_text(from, level + "CoinFl"), diamond = find_text(from, level + "DiamondFl");
    if (!coin || !diamond) return {};
    return union_rights{*coin, *diamond};
}

union_income read_income(const json& data) {
    return {.profit = read_profits(read_part(data, "profit")),
            .unionReach = read_reaches(read_part(data, "unionReach")),
            .unionUnderReach = read_reaches(read_part(data, "unionUnderReach")),
            .userPoint = read_text(data, "userPoint"),
            .canDuiCard = read_text(data, "canDuiCard", "0"),
            .exchangeCount = read_text(data, "exchangeCount", "0"),
            .first = find_rights(data, "first"),
            .second = find_rights(data, "second")};
}

// ---- people

success_route relay_card(event<name_card> what, bool is_parents) {
    // One reader for both cards: is_parents picks the key, and goes along in the record, where
    // invite_line() and the name of the shared file depend on it.
    return tested([=](const http_response& answer) {
        const json& data = read_object(answer.response_data, "data");
        const char* key = is_parents ? "parentCard" : "myCard";
        // An answer without the card raises no event, so the page stays as it is.
        if (!has(data, key)) return;
        const json& from = read_object(data, key);
        // The qrCodeImg is read from data itself, beside the card, while the other fields are read
        // from inside the card.
        events().raise(what, {.is_parents = is_parents,
                              .userId = read_int(from, "userId"),
                              .nickname = read_text(from, "nickname"),
                              .parentCode = read_text(from, "parentCode"),
                              .unionRank = read_int(from, "unionRank"),
                              .unionRankName = read_text(from, "unionRankName"),
                              .qrCodeImg = read_text(data, "qrCodeImg")});
    });
}

// A missing userId stays an empty optional, and the row then shows no ID. A missing unionStatus or
// vip gives true, because an empty optional is unequal to 0; only an explicit 0 gives false.
union_person read_person(const json& from) {
    return {.userId = find_int(from, "userId"),
            .nickname = read_text(from, "nickname"),
            .joinTime = read_text(from, "joinTime"),
            .todayContribution = read_text(from, "todayContribution"),
            .totalContribution = read_text(from, "totalContribution"),
            .last_week = read_reach(from, "preWeek"),
            .in_all = read_reach(from, "total"),
            .loginTime = read_text(from, "loginTime"),
            .plays = find_int(from, "unionStatus") != 0,
            .is_vip = find_int(from, "vip") != 0,
            .is_partner = read_int(from, "unionRank") == union_rank::partner};
}

success_route relay_page(event<union_page> what) {
    return tested([what](const http_response& answer) {
        const json& data = read_object(answer.response_data, "data");
        union_page page;
        // Filled only when the request carried a page_request, as paging does and searching does
        // not. take_page() decides by this whether to merge or to replace.
        if (const auto* asked = asked_about<page_request>(answer)) page.asked = *asked;
        page.total = find_text(data, "total");
        // A missing list is kept apart from an empty one: after a search, the first leaves the
        // records alone, while the second empties them.
        if (data.contains("users")) page.users = read_each(data, "users", read_person);
        events().raise(what, page);
    });
}

success_route relay_member(event<int> what) {
    return tested([what](const http_response& answer) {
        // The id is the one that offer() sent along as context, not one read from the answer.
        // Without it no event is raised.
        if (const auto* userId = asked_about<int>(answer)) events().raise(what, int(*userId));
    });
}

int read_rank(const json& data) { return read_int(data, "unionRank"); }

void joined(const http_response&) {
    events().raise(ui_notify_user_bindcode_success);
    show_box("恭喜您绑定成功", fairy_type::cry);
}

// The figures, which are asked for anew, tell whether it was booked.
void exchange_unheard(const http_failure& failure) {
    // A request that was never sent cannot have been booked, so a message is enough and the
    // figures need not be asked for again.
    if (!failure.was_sent) return show_box(exchange_not_sent, fairy_type::cry);
    events().raise(ui_notify_exchange_diamondPoint_success);
    show_box("兑换结果未知，请先核对积分和房卡！", fairy_type::cry);
}

void contact_came(const http_response& answer) {
    const json& data = read_object(answer.response_data, "data");
    // find_text keeps a missing salesStaffWx distinguishable from an empty one, as the record
    // holds it as an optional.
    events().raise(ui_notify_spread_dlg_url,
                   {find_text(data, "salesStaffWx"), read_text(data, "salesStaffQrcodeImgAddr")});
}

}  // namespace

std::string name_card::invite_line(int rank) const {
    // On a parent's card the code is that parent's userId. On one's own, a plain member shows his
    // parentCode and other ranks their userId: rank 9 with userId 12 gives "我的邀请码：12".
    if (is_parents) return "上级邀请码：" + std::to_string(userId);
    return rank == union_rank::member ? "上级邀请码：" + parentCode : "我的邀请码：" + std::to_string(userId);
}

void request_point_exchange() {
    ask_to_book("request_exchange_diamondPoint_url", "api/exchangeDiamondPoint");
}

void enter_union_routes() {
    route_table& table = routes();
    table.on_awaited("aliance_getunion_userinfo_event",
                     tested(relay_read(ui_notify_getunion_userinfo_success, read_rank)));
    table.on_awaited("aliance_get_union_profit",
                     tested(relay_read(ui_notify_getunion_profit_success, read_income)));
    table.on_success("request_exchange_diamondPoint_url",
                     tested(relay(ui_notify_exchange_diamondPoint_success)));
    // The exchange spends points, so a lost answer gets a handler of its own here: the player must
    // learn that the outcome is unknown.
    table.on_unheard("request_exchange_diamondPoint_url", exchange_unheard);
    table.on_awaited("aliance_get_mycard_info", relay_card(ui_notify_get_mycard_success, false));
    table.on_awaited("aliance_get_parentcard_info", relay_card(ui_notify_get_parentcard_success, true));
    // The page and search ids of a list share one relay, because the context already tells their
    // answers apart.
    for (const char* id : {"aliance_get_mypartner_list", "aliance_search_mypartner_list"})
        table.on_awaited(id, relay_page(ui_notify_get_mypartner_success));
    for (const char* id : {"aliance_get_underline_member", "aliance_search_mymember_list"})
        table.on_awaited(id, relay_page(ui_notify_getunderline_member_success));
    table.on_awaited("aliance_set_vip_event", relay_member(ui_notify_set_vip_success));
    table.on_awaited("aliance_set_partner_event", relay_member(ui_notify_set_partner_success));
    // Binding changes the player's place in the union, so its request is marked as one not to be
    // repeated.
    table.never_repeat("user_bind_code_event");
    table.on_success("user_bind_code_event", tested(joined));
    table.on_success("request_spread_dlg_url", contact_came);
}

}  // namespace lumora
