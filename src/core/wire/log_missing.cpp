/*
 * Warns of members that an answer lacks or gives as null, false or an empty text.
 */
#include "core/wire/log_missing.h"

#include "core/wire/read_json.h"
#include "engine/system/log.h"

namespace lumora {

void log_missing(const nlohmann::json& answer, std::initializer_list<const char*> members,
                 std::string_view address) {
    // A query can carry the player's session, which doesn't belong in a log.
    const std::string_view without_query = address.substr(0, address.find('?'));
    for (const char* member : members)
        if (!has(answer, member) || answer.at(member) == "") log_warning(without_query, " gives no ", member);
}

}  // namespace lumora
