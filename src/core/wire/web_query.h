// Addresses with their questions. Whatever a player typed or a phone handed over is encoded, once:
//     with_query(phone_login_url, {{"phone", typed}, {"loginMode", 1}})
#pragma once

namespace lumora {

// Comes encoded already, as nicknames of store channels do.
struct encoded {
    std::string text;
};

struct web_field {
    web_field(const char* name, const std::string& value);
    web_field(const char* name, std::int64_t value) : name(name), value(std::to_string(value)) {}
    web_field(const char* name, encoded value) : name(name), value(std::move(value.text)) {}

    const char* name;
    std::string value;
};

std::string with_query(std::string url, const std::vector<web_field>& fields);

}  // namespace lumora
