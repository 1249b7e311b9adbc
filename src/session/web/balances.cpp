/*
 * Asks for the balances and decides whether an answer may enter the player's record. A question
 * remembers the count of balance changes when it was asked, and the answer is believed only if
 * that count still holds. Awards on the screen share a token that puts off the requests which
 * follow a booking.
 */
#include "session/web/balances.h"

#include <nlohmann/json.hpp>

#include "core/app/errand.h"
#include "core/player/user_record.h"
#include "core/wire/read_json.h"
#include "session/web/newest_word.h"
#include "session/web/routes.h"

namespace lumora {

namespace {

newest_word newest_balances;
std::weak_ptr<void> put_off;

struct question {
    int changes_before = balance_changes();
};

// What a mail or a table has changed meanwhile may be in the answer or not; only another can tell.
bool is_believed(const question& asked) {
    // An answer that is not the newest is dropped for good. One asked at change 7 and heard at
    // change 8 is dropped too, but asked for again.
    if (!newest_balances.note()) return false;
    if (asked.changes_before == balance_changes()) return true;
    request_balances();
    return false;
}

}  // namespace

balances my_balances() { return {get_my_diamond(), get_my_coin(), get_my_ticket()}; }

void request_balances(request_ended ended) {
    // Nothing is sent in this case, and `ended` is not called.
    if (the_errand && !put_off.expired()) return;
    ask_web("request_coin_event", "user/getUserInfo", {}, question{}, std::move(ended));
}

bool store_balances(const http_response& answer) {
    const nlohmann::json& all = answer.response_data;
    if (!all.contains("data") || !all["data"].is_object()) return false;
    // An answer without a question is stored without this check.
    if (const auto* asked = asked_about<question>(answer); asked && !is_believed(*asked)) return false;
    set_my_sign(read_text(all, "sign"));
    set_my_coin(all["data"]);
    set_charge_state(all["data"]);
    return true;
}

void ask_to_book(std::string id, std::string_view path, std::vector<web_field> fields, std::any about,
                 request_ended ended) {
    routes().never_repeat(id);
    ask_web(std::move(id), path, std::move(fields), std::move(about), then_balances(std::move(ended)));
}

request_ended then_balances(request_ended ended) {
    return [ended = std::move(ended)](bool succeeded) {
        if (put_off.expired() && !get_my_sid().empty()) request_balances();
        if (ended) ended(succeeded);
    };
}

std::shared_ptr<void> put_off_balances() {
    // The weak pointer keeps nothing alive: two awards hold one token, and the delay ends when the
    // last lets go.
    auto held = put_off.lock();
    if (!held) put_off = held = std::make_shared<bool>();
    return held;
}

}  // namespace lumora
