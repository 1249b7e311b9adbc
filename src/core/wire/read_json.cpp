/*
 * Reads answers whose types can't be relied on: numbers may come as texts, texts as numbers, and
 * members may be absent or of the wrong kind. parse_json() makes the value; the find_ functions
 * look a member up through member(), convert it with one of the as_ functions and give nothing
 * when that fails, and the read_ functions put a default in its place. A value that doesn't fit is
 * logged by complain() and otherwise treated as absent, so callers need no error handling of their
 * own.
 */
#include "core/wire/read_json.h"

#include <nlohmann/json.hpp>

#include "core/wire/amount.h"
#include "core/wire/clean_text.h"
#include "core/wire/parse_number.h"
#include "core/wire/reading_of.h"
#include "core/wire/redact.h"
#include "engine/system/log.h"

namespace lumora {

using nlohmann::json;

namespace {

// Null and false count as absent, so has() denies them too. The number 0 is not equal to false in
// this comparison and remains a value.
const json* member(const json& from, std::string_view key) {
    if (!from.is_object()) return nullptr;
    const auto found = from.find(key);
    if (found == from.end() || found->is_null() || *found == false) return nullptr;
    return &*found;
}

void complain(std::string_view key, const json& value, const char* expected) {
    // Containers are named, not written out: who sends rubbish may nest it as deep as he likes.
    const bool shown = !value.is_structured() && !is_secret(key);
    log_warning("json: ", key, reading_of::what().empty() ? "" : " of " + reading_of::what(), " is ",
                shown ? redacted_json(value).substr(0, 80) : value.type_name(), ", expected ", expected);
}

std::optional<double> as_number(const json& value) {
    if (value.is_boolean()) return value.get<bool>();
    if (value.is_number()) return value.get<double>();
    if (!value.is_string()) return {};
    const auto number = parse_number<double>(value.get_ref<const std::string&>());
    // from_chars also accepts texts such as "inf" and "nan", which no caller could calculate with.
    return number && std::isfinite(*number) ? number : std::nullopt;
}

std::optional<std::int64_t> as_integer(const json& value) {
    // get<std::int64_t>() would turn such a number into a negative one.
    if (value.is_number_unsigned() && value.get<std::uint64_t>() > std::numeric_limits<std::int64_t>::max())
        return {};
    if (value.is_number_integer()) return value.get<std::int64_t>();
    // Tried before the way through double, which is exact only up to 2^53: "9007199254740993"
    // would come out ending in 2.
    if (value.is_string())
        if (const auto exact = parse_number<std::int64_t>(value.get_ref<const std::string&>())) return exact;
    const auto number = as_number(value);
    // The bound lies below 2^63, about 9.22e18, beyond which the cast would be undefined.
    // Fractions are cut towards zero: "3.7" gives 3 and -3.7 gives -3.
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
std::optional<Value> find(const json& from, std::string_view key, std::optional<Value> (*as)(const json&),
                          const char* expected) {
    const json* value = member(from, key);
    if (!value) return {};
    auto read = as(*value);
    // An empty text stands for "none" in many answers; it is no fault.
    if (!read && *value != "") complain(key, *value, expected);
    return read;
}

// The result refers into `from` or to one of the two static empties, so it must not be kept longer
// than `from`. An empty container of the other kind, such as {} for a list, passes without
// complaint. The empty text needs its own test, because empty() is false for any string.
const json& read_container(const json& from, std::string_view key, json::value_t kind) {
    static const json no_list = json::array(), no_object = json::object();
    const json& none = kind == json::value_t::array ? no_list : no_object;
    const json* value = member(from, key);
    if (value && value->type() == kind) return *value;
    if (value && !value->empty() && *value != "") complain(key, *value, none.type_name());
    return none;
}

// Copying and writing go down level by level, so what is nested without end would end the client.
bool is_shallow(std::string_view text) {
    constexpr int deepest = 100;
    int depth = 0;
    text_bounds texts;
    return std::ranges::all_of(text, [&](char c) {
        // Brackets within texts don't count, so a name like "[[[" adds no depth. The 101st open
        // level ends the check.
        if (!texts.contain(c)) depth += (c == '[' || c == '{') - (c == ']' || c == '}');
        return depth <= deepest;
    });
}

}  // namespace

std::optional<json> parse_json(std::string_view text, std::string_view what) {
    if (is_shallow(text)) {
        json value = json::parse(text, nullptr, false);
        // Mended only after the plain parse has failed, so that a proper answer is read just as it
        // came. Both parses report failure by a discarded value instead of an exception.
        if (value.is_discarded()) value = json::parse(mended_json(text), nullptr, false);
        if (!value.is_discarded()) return value;
    }
    log_warning("json: ", what, " does not parse");
    return {};
}

bool has(const json& from, std::string_view key) { return member(from, key) != nullptr; }

std::optional<int> find_int(const json& from, std::string_view key) {
    const auto value = find_integer(from, key);
    if (!value) return {};
    // 5000000000 is a fine integer but no int: it is logged and left out, not cut to its lower
    // bits.
    if (std::in_range<int>(*value)) return static_cast<int>(*value);
    complain(key, *value, "int");
    return {};
}
std::optional<std::int64_t> find_integer(const json& from, std::string_view key) {
    return find(from, key, as_integer, "integer");
}
std::optional<std::int64_t> find_amount(const json& from, std::string_view key) {
    const auto told = find_integer(from, key);
    // Held to the bounds without a complaint: 10^16 becomes 999999999999999.
    return told ? std::optional(bounded_amount(*told)) : std::nullopt;
}
std::optional<double> find_number(const json& from, std::string_view key) {
    return find(from, key, as_number, "number");
}
std::optional<std::string> find_text(const json& from, std::string_view key) {
    return find(from, key, as_text, "text");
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
    // A real false has to be caught here. member() treats it as absent, and a default of true
    // would win over it. Anything else goes by number: "0" is false, 2 is true, and a text like
    // "yes" is logged and gives the default.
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
