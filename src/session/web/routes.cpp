#include "session/web/routes.h"

#include <nlohmann/json.hpp>

#include "core/app/client.h"
#include "core/views/tell_player.h"
#include "core/wire/read_json.h"
#include "engine/system/log.h"
#include "session/links/logged_in_elsewhere.h"

namespace lumora {

namespace {

// clang-format off
constexpr std::string_view remove_loading_names[] = {
    // log-in and phone
    "login_event", "phone_bind_event", "wzq_phone_bind_event",
    // room entry
    "create_room_event", "join_coin_event", "join_coin_with_pb_event", "join_coin_with_pb_guanzhan_event",
    "join_gameid_event", "join_room_event", "quick_join_room_event",
    // coin hall, records and rankings
    "bank_jinbi_event", "battle_record_list_event", "battle_room_list_event", "hall_coin_view_event",
    "hall_rank_list_event", "request_get_recordcoin_event",
    // clubs
    "change_wanfa_event", "club_add_forbidgroup_user_event", "club_allocate_info_event", "club_apply_event",
    "club_check_match_rank_event", "club_click_open_event", "club_club_record", "club_delet_wanfa_event",
    "club_delete_all_group_event", "club_delete_forbid_groupuser_event", "club_diamond_info_event",
    "club_dismiss_table_event", "club_enter_event", "club_exit_event", "club_get_auditlist_event",
    "club_get_userinfo_event", "club_group_member_event", "club_hall_match_rank_event", "club_info_event",
    "club_invate_event", "club_join_event", "club_join_pass_event", "club_kick_event",
    "club_manager_rule_event", "club_member_count_event", "club_member_event", "club_message_event",
    "club_my_record", "club_open_watch_event", "club_player_audithand_event", "club_query_forbidgroup_event",
    "club_remark_event", "club_room_tables_event", "club_search_event", "club_search_member_event",
    "club_search_user_event", "club_sel_wanfa_event", "club_set_manager_rules_event", "club_setting_event",
    "club_speak_event", "create_wanfa_event", "refresh_club_name_event",
    // shop, sign-in and tasks
    "mall_search_user_event", "query_ticket_exchangelist_event", "receive_taskreward_event",
    "request_do_sign_event", "request_get_signinfo_event", "request_mall_shopid",
    "request_receive_gift_event", "request_taskinfo_event", "request_ticket_exchange_event",
    "vivo_shop_diaodan_url",
    // invitations and the union
    "aliance_get_mycard_info", "aliance_get_mypartner_list", "aliance_get_parentcard_info",
    "aliance_get_underline_member", "aliance_get_union_profit", "aliance_getunion_userinfo_event",
    "aliance_search_mymember_list", "aliance_search_mypartner_list", "aliance_set_partner_event",
    "aliance_set_vip_event", "request_get_invite_reward", "request_invite_bind_url", "request_invite_dlg_url",
};
// clang-format on

route_table* the_table = nullptr;

bool seated() { return g_client.CURRENT_SCENE == app_state::game; }

bool replaying() { return g_client.CURRENT_SCENE == app_state::record; }

bool in_the_hall() {
    return g_client.CURRENT_SCENE == app_state::hall || g_client.CURRENT_SCENE == app_state::again;
}

template <class Route>
void enter(Route& side, Route route, const std::string& id) {
    if (side) log_warning("two routes for ", id);
    side = std::move(route);
}

}  // namespace

route_table& routes() { return *the_table; }

bool isRemoveLoadingEvent(std::string_view id) { return std::ranges::count(remove_loading_names, id) > 0; }

route_table::route_table()
    : successes(events().listen(core_notify_http_response_successful,
                                [this](const http_response& answer) { succeeded(answer); })),
      failures(events().listen(core_notify_http_response_failed,
                               [this](const http_failure& failure) { failed(failure); })) {
    the_table = this;
}

route_table::~route_table() {
    if (the_table == this) the_table = nullptr;
}

void route_table::on_success(const std::string& id, success_route route) {
    enter(rows[id].success, std::move(route), id);
}

void route_table::on_failure(const std::string& id, failure_route route) {
    enter(rows[id].failure, std::move(route), id);
}

void route_table::never_at_table(const std::string& id) { rows[id].never_at_table = true; }

// Unlocks, so that a route may lock anew, and gives the row; null where the answer is none of ours just now.
const route_table::row* route_table::admit(const std::string& id) const {
    static const row without_routes;
    const auto found = rows.find(id);
    const row& its = found == rows.end() ? without_routes : found->second;
    if (in_the_hall()) {
        if (isRemoveLoadingEvent(id)) unlock_screen();
        return &its;
    }
    if (replaying()) return in_replay.successes.contains(id) ? &its : nullptr;
    if (!seated() || its.never_at_table) return nullptr;
    if (at_table.unlock) at_table.unlock(id);
    return &its;
}

void route_table::succeeded(const http_response& answer) const {
    if (is_logged_in_elsewhere()) return;
    if (const row* its = admit(answer.event_name); its && its->success) its->success(answer);
}

void route_table::failed(const http_failure& failure) const {
    if (is_logged_in_elsewhere()) return;
    if (replaying()) {
        if (in_replay.failure) in_replay.failure(failure);
        return;
    }
    const row* its = admit(failure.event_name);
    if (!its) return;
    const failure_route& route = seated() ? at_table.failure : its->failure ? its->failure : general_failure;
    if (route) route(failure);
}

// ---- the usual routes

success_route relay(event<> what) {
    return [what](const http_response&) { events().raise(what); };
}

success_route relay_answer(event<nlohmann::json> what) {
    return [what](const http_response& answer) { events().raise(what, answer.response_data); };
}

success_route tested(success_route route, success_route otherwise) {
    return [route = std::move(route), otherwise = std::move(otherwise)](const http_response& answer) {
        const success_route& taken = read_int(answer.response_data, "code") == 200 ? route : otherwise;
        if (taken) taken(answer);
    };
}

void tell_msg(const http_response& answer) {
    show_box(read_text(answer.response_data, "msg", "请求错误!"), fairy_type::cry);
}

success_route tell(std::string text, fairy_type fairy) {
    return [text = std::move(text), fairy](const http_response&) { show_box(text, fairy); };
}

}  // namespace lumora
