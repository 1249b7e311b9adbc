/*
 * Puts stars in place of secrets in text and JSON bound for the log. clean_text decides whether a
 * text is JSON, a form body or an address, and clean rebuilds a JSON value and hands its strings
 * back to clean_text. A depth that starts at 0 and grows with each nesting ends this recursion,
 * and is_secret judges the keys of both forms. Printing a table works on the copy that has been
 * cleaned already.
 */
#include "core/wire/redact.h"

#include <nlohmann/json.hpp>

#include "core/app/build_settings.h"
#include "engine/net/http.h"
#include "engine/system/log.h"

namespace lumora {

using nlohmann::json;

namespace {

constexpr const char* hidden = "***";
// Who sends rubbish may nest it as deep as he likes: JSON in texts in addresses in JSON.
constexpr int deepest = 20;
constexpr std::size_t longest = 4096;

// Addresses that go on with a session id.
constexpr std::string_view session_paths[] = {"/client/", "/pic/check/"};

std::string lower(std::string_view text) {
    std::string out(text);
    // Without the cast a byte above 127 could reach tolower as a negative number, which is
    // undefined.
    for (char& c : out) c = char(std::tolower(static_cast<unsigned char>(c)));
    return out;
}

std::string clean_text(std::string_view text, int depth);

// Strings go on even at the depth limit, where clean_text stops them itself; an object or array at
// depth 20 becomes stars as a whole.
json clean(const json& value, int depth) {
    if (value.is_string()) return clean_text(value.get_ref<const std::string&>(), depth + 1);
    if (!value.is_structured()) return value;
    if (depth >= deepest) return hidden;
    json out = value.is_object() ? json::object() : json::array();
    // A secret key hides its whole member, also an object or array, without going into it. Array
    // elements have no key of their own and are judged by what they hold.
    for (const auto& [key, member] : value.items())
        if (value.is_array())
            out.push_back(clean(member, depth + 1));
        else
            out[key] = is_secret(key) ? json(hidden) : clean(member, depth + 1);
    return out;
}

std::string clean_path(std::string_view path) {
    for (const std::string_view before : session_paths)
        if (const auto found = path.find(before); found != path.npos)
            return std::string(path.substr(0, found + before.size())) + hidden;
    return std::string(path);
}

// "name" and "code" are a person's and a text message's here, and harmless in answers.
std::string clean_pair(std::string_view pair, int depth) {
    // Only the first "=" parts key from value, so "a=b=c" has the key "a" and the value "b=c".
    const auto equals = pair.find('=');
    if (equals == pair.npos) return std::string(pair);
    const std::string_view key = pair.substr(0, equals), value = pair.substr(equals + 1);
    const bool secret = is_secret(key) || key == "name" || key == "code";
    return std::string(key) + "=" +
           (secret          ? hidden
            : key == "data" ? clean_text(url_decode(value), depth + 1)
                            : std::string(value));
}

std::string clean_pairs(std::string_view pairs, int depth) {
    if (pairs.starts_with("data={"))
        return clean_pair(pairs, depth);  // a body: JSON as it is, with any "&" in it
    std::string out;
    while (true) {
        // Without a further "&", find gives npos, the largest size, and min turns it into the end
        // of the text.
        const auto end = std::min(pairs.find('&'), pairs.size());
        out += clean_pair(pairs.substr(0, end), depth);
        // Must come before remove_prefix, which may not take more than is left.
        if (end == pairs.size()) return out;
        out += '&';
        pairs.remove_prefix(end + 1);
    }
}

std::string clean_json(const json& value, int depth) {
    // With the replace handler, bytes that are not UTF-8 become replacement characters; the
    // default handler would throw in the middle of logging.
    return clean(value, depth).dump(-1, ' ', false, json::error_handler_t::replace);
}

std::string clean_text(std::string_view text, int depth) {
    // Size is checked before any parsing, so a text of 5000 bytes leaves just "5000 bytes".
    if (text.size() > longest) return std::to_string(text.size()) + " bytes";
    if (depth > deepest) return hidden;
    const auto first = text.find_first_not_of(" \t\r\n");
    if (first != text.npos && (text[first] == '{' || text[first] == '[')) {
        // Parsing without exceptions gives a discarded value for broken JSON, of which only the
        // size is told, as no key in it can be judged.
        const json value = json::parse(text, nullptr, false);
        return value.is_discarded() ? std::to_string(text.size()) + " bytes of broken JSON"
                                    : clean_json(value, depth);
    }
    const auto question = text.find('?');
    if (question == text.npos)
        return text.find('=') == text.npos ? clean_path(text) : clean_pairs(text, depth);
    return clean_path(text.substr(0, question)) + "?" + clean_pairs(text.substr(question + 1), depth);
}

void log_members(const json& value, const std::string& name, const std::string& indent, int depth) {
    if (!value.is_structured())
        return log_info(indent, name, " = ", value.dump(-1, ' ', false, json::error_handler_t::replace));
    // Only nested values are cut off here; plain ones are printed at any depth. With depth 1 the
    // direct members show, and an object among them shows as "...".
    if (depth <= 0) return log_info(indent, name, " = ...");
    log_info(indent, name, ":");
    for (const auto& [key, member] : value.items()) log_members(member, key, indent + "  ", depth - 1);
}

}  // namespace

// Names in the first list must match entirely, those in the second may stand anywhere:
// "accessToken" is secret, "inside" is not, though it contains "sid". Entries must be in lower
// case, since the key is lowered before it is compared.
bool is_secret(std::string_view key) {
    static constexpr std::string_view whole[] = {"sid",      "password", "verify",    "verifycode",
                                                 "valicode", "msgcode",  "szsignmsg", "curacces"};
    static constexpr std::string_view parts[] = {"token", "openid", "idcard", "phone", "receipt"};
    const std::string name = lower(key);
    return std::ranges::find(whole, name) != std::end(whole) ||
           std::ranges::any_of(parts, [&](std::string_view part) { return name.find(part) != name.npos; });
}

std::string redacted_json(const json& value) { return clean_json(value, 0); }

std::string redacted(std::string_view text) { return clean_text(text, 0); }

void logTable(const json& value, const std::string& title, int depth) {
    if (the_build().DEBUG >= 2) log_members(clean(value, 0), title, "", depth);
}

}  // namespace lumora
