/*
 * Builds the address of a web API path within the player's session and hands the request to the
 * notifier, with whatever the caller wants back beside the answer.
 */
#include "session/web/ask.h"

#include "core/player/user_record.h"
#include "core/wire/endpoints.h"

namespace lumora {

std::string in_my_session(std::string_view path, std::vector<web_field> fields) {
    // The list is the function's own copy, so the caller's stays without the sid.
    fields.emplace(fields.begin(), "sid", get_my_sid());
    return with_query(web_api().append(path), fields);
}

void ask_web(std::string id, std::string_view path, std::vector<web_field> fields, std::any about,
             request_ended ended) {
    g_notifyer->request_http_event({.event_name = std::move(id),
                                    .url = in_my_session(path, std::move(fields)),
                                    .about = std::move(about),
                                    .ended = std::move(ended)});
}

}  // namespace lumora
