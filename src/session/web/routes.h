// What becomes of the web API's answers: one table from request id to route, which each module fills when it
// is installed. It runs a route once for each answer, in every state but the log-in, which
// hears its own. Lives as long as the application, as routes().
#pragma once

#include "session/events.h"

namespace lumora {

using success_route = std::function<void(const http_response&)>;
using failure_route = std::function<void(const http_failure&)>;

// What he reads of a booking that had no answer.
inline constexpr auto perhaps_booked = "网络开小差~未能确认结果，操作可能已经生效，请查看后再操作！";
// And of an exchange that never left the phone.
inline constexpr auto exchange_not_sent = "网络开小差~兑换未提交，请重试！";

// Answers pass as successful on other marks than `code` 200 too; those take the second route. So does code
// 300, which is a refusal.
struct tested_route {
    success_route granted, otherwise;
    void operator()(const http_response& answer) const;
};

class route_table {
public:
    route_table();
    ~route_table();

    // The two sides of a row may come from different modules; entering one twice is a mistake, and logged.
    void on_success(const std::string& id, success_route route);
    void on_success(const std::string& id, tested_route route);
    void on_failure(const std::string& id, failure_route route);
    // In place of a failure, in every state: the request has ended without a word of the server. For what
    // costs the player something, since it may have been booked.
    void on_unheard(const std::string& id, failure_route route);
    bool minds_silence(const std::string& id) const { return rows.contains(id) && rows.at(id).unheard; }
    // The same as on_success, for what the player waits for behind a lock.
    void on_awaited(const std::string& id, auto route) {
        on_success(id, std::move(route));
        ends_lock(id);
    }
    // By which the server books something: no such request is sent again when its connection ends without an
    // answer. Those that are POSTs never are.
    void never_repeat(const std::string& id) { rows[id].sent_once = true; }
    bool is_sent_once(const std::string& id) const { return rows.contains(id) && rows.at(id).sent_once; }
    // Whether he must look before he tries again when no answer has come. Who asks for a seat once more is
    // led back to the one that he has.
    bool may_be_booked(const std::string& id) const;
    // What only the client itself ever asks. No failure of it is told, in any state, and no answer ends a
    // lock.
    void quiet(const std::string& id) { rows[id].quiet = true; }
    bool is_quiet(const std::string& id) const;  // also on an errand
    // In the hall any answer ends the lock, before its route runs.
    void ends_lock(const std::string& id) { rows[id].ends_lock = true; }
    // Room entry, replay and coin levels: a late answer is nothing to a player who sits by now.
    void never_at_table(const std::string& id) { rows[id].never_at_table = true; }

    // In the hall and again states, for a failure without a route of its own.
    failure_route general_failure;

    // At a table successes take the same routes, every answer ends the lock, and this is for all failures.
    failure_route failure_at_table;

    // A replay takes the successes that it names and no others, and says what becomes of all failures.
    struct {
        std::set<std::string> successes;
        failure_route failure;
    } in_replay;

private:
    struct row {
        success_route success, refused;
        failure_route failure;
        failure_route unheard;
        bool sent_once = false;
        bool quiet = false;
        bool ends_lock = false;
        bool never_at_table = false;
    };

    const row* admit(const std::string& id) const;
    void succeeded(const http_response& answer) const;
    void failed(const http_failure& failure) const;

    std::unordered_map<std::string, row> rows;
    subscription successes, failures;
};

route_table& routes();

// ---- the usual routes:  routes().on_success("request_do_sign_event", tested(relay(ui_notify_signed)));

success_route relay(event<> what);
success_route relay_answer(event<nlohmann::json> what);

inline tested_route tested(success_route granted, success_route otherwise = {}) {
    return {std::move(granted), std::move(otherwise)};
}
// In a box. A refusal is told in the server's own words, and in these only where it has none.
success_route tell(std::string text, fairy_type fairy = fairy_type::cry);
void tell_msg(const http_response& answer);

// Some answers say no in `data`; with code 300 it stands in `msg`.
std::string refusal_text(const http_response& answer);

}  // namespace lumora
