#include "core/wire/read_json.h"

#include <nlohmann/json.hpp>

#include "core/wire/amount.h"
#include "core/wire/parse_number.h"
#include "core/wire/redact.h"
#include "engine/system/log.h"

namespace lumora {

using nlohmann::json;

namespace {

const json* member(const json& from, std::string_view key) {
    if (!from.is_object()) return nullptr;
    const auto found = from.find(key);
    if (found == from.end() || found->is_null() || *found == false) return nullptr;
    return &*found;
}

void complain(std::string_view key, const json& value) {
    // Containers are named, not written out: who sends rubbish may nest it as deep as he likes.
    const bool shown = !value.is_structured() && !is_secret(key);
    log_warning("json: ", key, " is ", shown ? redacted_json(value).substr(0, 80) : value.type_name());
}

std::optional<double> as_number(const json& value) {
    if (value.is_boolean()) return value.get<bool>();
    if (value.is_number()) return value.get<double>();
    if (!value.is_string()) return {};
    const auto number = parse_number<double>(value.get_ref<const std::string&>());
    return number && std::isfinite(*number) ? number : std::nullopt;
}

std::optional<std::int64_t> as_integer(const json& value) {
    if (value.is_number_unsigned() && value.get<std::uint64_t>() > std::numeric_limits<std::int64_t>::max())
        return {};
    if (value.is_number_integer()) return value.get<std::int64_t>();
    if (value.is_string())
        if (const auto exact = parse_number<std::int64_t>(value.get_ref<const std::string&>())) return exact;
    const auto number = as_number(value);
    if (!number || std::abs(*number) >= 9e18) return {};
    return static_cast<std::int64_t>(*number);
}

std::optional<std::string> as_text(const json& value) {
    if (value.is_string()) return value.get<std::string>();
    if (!value.is_number()) return {};
    std::string digits = value.dump();
    if (digits.ends_with(".0")) digits.resize(digits.size() - 2);  // some servers write all numbers so
    return digits;
}

template <class Value>
std::optional<Value> find(const json& from, std::string_view key, std::optional<Value> (*as)(const json&)) {
    const json* value = member(from, key);
    if (!value) return {};
    auto read = as(*value);
    // An empty text stands for "none" in many answers; it is no fault.
    if (!read && *value != "") complain(key, *value);
    return read;
}

const json& read_container(const json& from, std::string_view key, json::value_t kind) {
    static const json no_list = json::array(), no_object = json::object();
    const json* value = member(from, key);
    if (value && value->type() == kind) return *value;
    if (value && !value->empty() && *value != "") complain(key, *value);
    return kind == json::value_t::array ? no_list : no_object;
}

// Copying and writing go down level by level, so what is nested without end would end the client.
bool is_shallow(std::string_view text) {
    constexpr int deepest = 100;
    int depth = 0;
    bool in_text = false;
    for (std::size_t at = 0; at < text.size() && depth <= deepest; ++at) {
        const char c = text[at];
        if (c == '"') in_text = !in_text;
        if (in_text && c == '\\') ++at;
        if (!in_text) depth += (c == '[' || c == '{') - (c == ']' || c == '}');
    }
    return depth <= deepest;
}

// The half of a pair that an escape at this place names: 0xd800 for the first, 0xdc00 for the second, else 0.
unsigned surrogate_at(std::string_view text, std::size_t at) {
    unsigned unit = 0;
    if (at + 6 > text.size() || text.substr(at, 2) != "\\u") return 0;
    std::from_chars(text.data() + at + 2, text.data() + at + 6, unit, 16);
    return unit >= 0xd800 && unit <= 0xdfff ? unit & 0xfc00 : 0;
}

// Servers cut nicknames in the middle of an emoji; the half that is left becomes U+FFFD.
std::string without_half_characters(std::string text) {
    for (auto at = text.find('\\'); at != text.npos; at = text.find('\\', at + 2)) {
        const unsigned half = surrogate_at(text, at);
        if (half == 0xd800 && surrogate_at(text, at + 6) == 0xdc00)
            at += 6;
        else if (half)
            text.replace(at + 2, 4, "fffd");
    }
    return text;
}

}  // namespace

std::optional<json> parse_json(std::string_view text, std::string_view what) {
    if (is_shallow(text)) {
        json value = json::parse(text, nullptr, false);
        if (value.is_discarded())
            value = json::parse(without_half_characters(std::string(text)), nullptr, false);
        if (!value.is_discarded()) return value;
    }
    log_warning("json: ", what, " does not parse");
    return {};
}

bool has(const json& from, std::string_view key) { return member(from, key) != nullptr; }

std::optional<int> find_int(const json& from, std::string_view key) {
    const auto value = find_integer(from, key);
    if (!value) return {};
    if (std::in_range<int>(*value)) return static_cast<int>(*value);
    complain(key, *value);
    return {};
}
std::optional<std::int64_t> find_integer(const json& from, std::string_view key) {
    return find(from, key, as_integer);
}
std::optional<std::int64_t> find_amount(const json& from, std::string_view key) {
    const auto told = find_integer(from, key);
    return told ? std::optional(bounded_amount(*told)) : std::nullopt;
}
std::optional<double> find_number(const json& from, std::string_view key) {
    return find(from, key, as_number);
}
std::optional<std::string> find_text(const json& from, std::string_view key) {
    return find(from, key, as_text);
}

int read_int(const json& from, std::string_view key, int otherwise) {
    return find_int(from, key).value_or(otherwise);
}

std::int64_t read_integer(const json& from, std::string_view key, std::int64_t otherwise) {
    return find_integer(from, key).value_or(otherwise);
}

std::int64_t read_amount(const json& from, std::string_view key) {
    return find_amount(from, key).value_or(0);
}

double read_number(const json& from, std::string_view key, double otherwise) {
    return find_number(from, key).value_or(otherwise);
}

std::string read_text(const json& from, std::string_view key, std::string_view otherwise) {
    auto text = find_text(from, key);
    return text ? std::move(*text) : std::string(otherwise);
}

std::string read_text(const json& value) { return as_text(value).value_or(""); }

bool read_bool(const json& from, std::string_view key, bool otherwise) {
    if (from.is_object() && from.contains(key) && from.at(key).is_boolean()) return from.at(key).get<bool>();
    const auto number = find_number(from, key);
    return number ? *number != 0 : otherwise;
}

const json& read_list(const json& from, std::string_view key) {
    return read_container(from, key, json::value_t::array);
}
const json& read_object(const json& from, std::string_view key) {
    return read_container(from, key, json::value_t::object);
}

}  // namespace lumora
