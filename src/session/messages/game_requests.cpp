/*
 * Writes the requests common to all games as the serialized bytes of the current schema's Request.
 * Each function hands build a small fill, which names the command and sets the member that goes
 * with it, if there is one. build picks the schema, makes the empty request and serializes it
 * after the fill. The schema is shared state, so load_game_schema must have run for the game at
 * hand before a request is built.
 */
#include "session/messages/game_requests.h"

#include <nlohmann/json.hpp>

#include "engine/system/log.h"
#include "session/messages/game_schemas.h"

namespace lumora {

using nlohmann::json;

namespace {

// Builds with whichever schema is current: fill(schema, request).
template <class Fill>
std::string build(const Fill& fill) {
    // The lambda is compiled once for each schema, so a fill has to compile against all three.
    // Where their names differ, as for APPLY_DISMISS, the fill takes the constant from its schema
    // argument instead of the request.
    return std::visit(
        [&]<class Schema>(Schema schema) -> std::string {
            if constexpr (std::is_same_v<Schema, std::monostate>) {
                log_warning("game message: a request, but the game talks JSON");
                return {};
            } else {
                typename Schema::Request request;
                fill(schema, request);
                return request.SerializeAsString();
            }
        },
        current_game_schema());
}

void fill_entry(auto& body, const table_entry& entry) {
    body.set_sid(entry.sid);
    // An empty id or place leaves its member unset, so a coin match sends its sid alone.
    if (!entry.tableId.empty()) body.set_tableid(entry.tableId);
    if (!entry.gps.empty()) body.set_gps(entry.gps);
}

}  // namespace

std::string create_table_request(const table_entry& entry) {
    return build([&](auto, auto& request) {
        request.set_cmd(request.CREATE_TABLE);
        fill_entry(*request.mutable_createtablerequest(), entry);
    });
}

std::string join_table_request(const table_entry& entry) {
    return build([&](auto, auto& request) {
        request.set_cmd(request.JOIN_TABLE);
        fill_entry(*request.mutable_jointablerequest(), entry);
    });
}

std::string user_reconnect_request(int userId) {
    return build([&](auto, auto& request) {
        request.set_cmd(request.USER_RECONNECT);
        request.mutable_userreconnectrequest()->set_userid(userId);
    });
}

std::string user_ready_request() {
    return build([](auto, auto& request) { request.set_cmd(request.USER_READY); });
}

std::string user_quit_request() {
    return build([](auto, auto& request) { request.set_cmd(request.USER_QUIT); });
}

std::string apply_dismiss_request() {
    return build([](auto schema, auto& request) { request.set_cmd(schema.APPLY_DISMISS); });
}

std::string agree_dismiss_request(bool agree) {
    return build([&](auto schema, auto& request) {
        request.set_cmd(schema.AGREE_DISMISS);
        // A refusal is spelled out as 2; 0 is not used for it.
        request.mutable_agreedismissrequest()->set_agree(agree ? 1 : 2);
    });
}

std::string cancel_auto_request() {
    return build([](auto, auto& request) { request.set_cmd(request.CANCEL_AUTO); });
}

std::string message_request(const json& chat) {
    if (!chat.is_object()) return {};
    return build([&](auto, auto& request) {
        request.set_cmd(request.MESSAGE);
        // Text that is not valid UTF-8 would make dump throw. With replace, the bad bytes become
        // replacement characters and the rest still goes out.
        request.mutable_messagerequest()->set_content(
            chat.dump(-1, ' ', false, json::error_handler_t::replace));
    });
}

std::string user_onback_request(bool away) {
    return build([&](auto, auto& request) {
        request.set_cmd(request.USER_ONBACK);
        request.mutable_useronbackrequest()->set_leavestate(away ? 1 : 0);
    });
}

std::string delay_check_request() {
    return build([](auto, auto& request) {
        request.set_cmd(request.DELAY_CHECK);
        request.mutable_delaycheckrequest()->set_content("content");
    });
}

}  // namespace lumora
