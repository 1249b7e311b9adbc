/*
 * Leads web answers from the two HTTP events to the row of their request id. admit decides by the
 * client's state whether an answer counts, and ends the lock where it should; succeeded and failed
 * then pick the route. routes() reads a pointer that the table's constructor sets, so a table must
 * exist before the first call.
 */
#include "session/web/routes.h"

#include <nlohmann/json.hpp>

#include "core/app/client.h"
#include "core/app/errand.h"
#include "core/views/tell_player.h"
#include "core/wire/read_json.h"
#include "engine/system/log.h"

namespace lumora {

using nlohmann::json;

namespace {

constexpr int refusal_that_passes = 300;

route_table* the_table = nullptr;

bool seated() { return g_client.CURRENT_SCENE == app_state::game; }

bool replaying() { return g_client.CURRENT_SCENE == app_state::record; }

bool in_the_hall() {
    return g_client.CURRENT_SCENE == app_state::hall || g_client.CURRENT_SCENE == app_state::again;
}

bool has_words(const json& text) { return text.is_string() && text != ""; }

template <class Route>
void enter(Route& side, Route route, const std::string& id) {
    // The later route wins; the log only tells of it.
    if (side) log_warning("two routes for ", id);
    side = std::move(route);
}

}  // namespace

route_table& routes() { return *the_table; }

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

void route_table::on_unheard(const std::string& id, failure_route route) {
    enter(rows[id].unheard, std::move(route), id);
}

void route_table::on_success(const std::string& id, tested_route route) {
    // Kept in the row as well, since a refusal with code 300 is led there by failed, which never
    // runs the success route. It is copied before the next line moves route away.
    rows[id].refused = route.otherwise;
    on_success(id, success_route(std::move(route)));
}

bool route_table::is_quiet(const std::string& id) const {
    return the_errand || (rows.contains(id) && rows.at(id).quiet);
}

bool route_table::may_be_booked(const std::string& id) const {
    return is_sent_once(id) && !rows.at(id).never_at_table;
}

// Unlocks, so that a route may lock anew, and gives the row; null where the answer is none of ours just now.
const route_table::row* route_table::admit(const std::string& id) const {
    // An id without a row gets an empty one, not null, so that its failure still reaches the
    // common routes and its answer still ends the lock at a table.
    static const row without_routes;
    const auto found = rows.find(id);
    const row& its = found == rows.end() ? without_routes : found->second;
    if (in_the_hall()) {
        if (its.ends_lock && !is_quiet(id)) unlock_screen();
        return &its;
    }
    if (replaying()) return in_replay.successes.contains(id) ? &its : nullptr;
    // States that are neither hall, replay nor table end here too, with their lock untouched.
    if (!seated() || its.never_at_table) return nullptr;
    if (!is_quiet(id)) unlock_screen();
    return &its;
}

void route_table::succeeded(const http_response& answer) const {
    if (g_client.is_shut_out()) return;
    if (const row* its = admit(answer.event_name); its && its->success) its->success(answer);
}

void route_table::failed(const http_failure& failure) const {
    if (g_client.is_shut_out()) return;
    // Called before a route is chosen, for it also ends the lock, even when the unheard route then
    // takes the failure.
    const row* its = admit(failure.event_name);
    if (!failure.lua_json && minds_silence(failure.event_name))
        return rows.at(failure.event_name).unheard(failure);
    if (its && its->refused && failure.response_code == refusal_that_passes)
        return its->refused({failure.event_name, *failure.lua_json, failure.about});
    const bool is_told = !is_quiet(failure.event_name);
    if (replaying()) {
        if (in_replay.failure && is_told) in_replay.failure(failure);
        return;
    }
    if (!its) return;
    const bool has_own = its->failure && !seated();
    // At a table a row's own failure route gives way to failure_at_table. In the hall it runs even
    // for a quiet id, for which the common routes are held back.
    const failure_route& route = has_own ? its->failure : seated() ? failure_at_table : general_failure;
    if (route && (has_own || is_told)) route(failure);
}

// ---- the usual routes

success_route relay(event<> what) {
    return [what](const http_response&) { events().raise(what); };
}

success_route relay_answer(event<json> what) {
    return [what](const http_response& answer) { events().raise(what, answer.response_data); };
}

void tested_route::operator()(const http_response& answer) const {
    // Code 200 takes granted; 201, say, takes otherwise, and if that is empty nothing happens.
    const success_route& taken = read_int(answer.response_data, "code") == 200 ? granted : otherwise;
    if (taken) taken(answer);
}

std::string refusal_text(const http_response& answer) {
    // A text in data wins over msg; an object, a number or an empty string there falls through to
    // msg.
    const json own = answer.response_data.value("data", json());
    return has_words(own) ? own.get<std::string>() : read_text(answer.response_data, "msg");
}

void tell_msg(const http_response& answer) { tell("请求错误!")(answer); }

success_route tell(std::string text, fairy_type fairy) {
    return [text = std::move(text), fairy](const http_response& answer) {
        // Only with fairy_type::cry does msg replace the given text; with another fairy the
        // server's words are left unread.
        const std::string own = fairy == fairy_type::cry ? read_text(answer.response_data, "msg") : "";
        if (!the_errand) show_box(own.empty() ? text : own, fairy);
    };
}

}  // namespace lumora
