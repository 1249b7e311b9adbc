/*
 * Joins an address and its encoded fields.
 */
#include "core/wire/web_query.h"

#include "engine/net/http.h"

namespace lumora {

web_field::web_field(const char* name, const std::string& value) : name(name), value(url_encode(value)) {}

std::string with_query(std::string url, const std::vector<web_field>& fields) {
    // A question that is there already is continued: "a?b=1" with c=2 gives "a?b=1&c=2".
    char before = url.find('?') == url.npos ? '?' : '&';
    for (const web_field& field : fields) {
        url.append(1, before).append(field.name).append("=").append(field.value);
        before = '&';
    }
    return url;
}

}  // namespace lumora
