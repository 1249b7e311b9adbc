/*
 * Sends a question that may change the balances; if it fails while a session stands, they are
 * asked for before the caller's own ending runs.
 */
#include "session/web/booking.h"

#include "core/player/user_record.h"
#include "session/web/awards.h"

namespace lumora {

void ask_to_book(std::string id, std::string_view path, std::vector<web_field> fields, std::any about,
                 request_ended ended) {
    ask_web(std::move(id), path, std::move(fields), std::move(about),
            [ended = std::move(ended)](bool succeeded) {
                if (!succeeded && !get_my_sid().empty()) request_balances();
                if (ended) ended(succeeded);
            });
}

}  // namespace lumora
