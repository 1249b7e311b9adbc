/*
 * Shortens what is exchanged with servers into text for a log. loggable cuts a message down
 * through the recursive shortened and prints the result, while loggable_url trims an address.
 */
#include "core/loggable.h"

#include <nlohmann/json.hpp>

#include "core/read_json.h"

namespace lumora {

using nlohmann::json;

namespace {

constexpr std::string_view cut = "...";

json shortened(const json& value, int levels) {
    constexpr std::size_t most = 20, longest = 200;
    if (value.is_string()) {
        auto& text = value.get_ref<const std::string&>();
        return text.size() > longest ? text.substr(0, longest).append(cut) : text;
    }
    if (!value.is_structured()) return value;
    // Only arrays and objects are replaced at the depth limit; plain values there are still shown.
    if (levels == 0) return cut;
    json out = value.is_array() ? json::array() : json::object();
    for (auto& [key, each] : value.items()) {
        // Counts the entries kept, so keys left out by is_secret do not use up the limit.
        if (out.size() == most) break;
        if (value.is_array())
            out.push_back(shortened(each, levels - 1));
        else if (!is_secret(key))
            out[key] = shortened(each, levels - 1);
    }
    return out;
}

}  // namespace

std::string loggable_url(std::string_view url) {
    constexpr std::string_view session_follows = "/client/";
    if (const auto at = url.find(session_follows); at != url.npos)
        return std::string(url.substr(0, at + session_follows.size()));
    const auto query = url.find('?');
    std::string shown(url.substr(0, query));
    bool in_value = false;
    // The "=" is dropped along with the value, and "&" ends it: "?uid=5&t=7" is shown as "?uid&t".
    for (char c : query == url.npos ? "" : url.substr(query)) {
        in_value = c == '=' || (in_value && c != '&');
        if (!in_value) shown += c;
    }
    return shown;
}

std::string loggable(const json& message) {
    constexpr int deepest = 5;
    // shortened cuts strings by bytes and may split a UTF-8 character; without the replace handler
    // dump would throw on it.
    return shortened(message, deepest).dump(-1, ' ', false, json::error_handler_t::replace);
}

}  // namespace lumora
