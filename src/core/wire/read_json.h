// How everything that comes from a server, a stored setting or a document is read: a number may come as text,
// a member may be missing, and what is plainly wrong is logged with its key and counts as missing.
// A member that is null or false counts as missing too.
#pragma once

#include <nlohmann/json_fwd.hpp>

namespace lumora {

// Logs and gives nothing when the text is not JSON.
std::optional<nlohmann::json> parse_json(std::string_view text, std::string_view what);

bool has(const nlohmann::json& from, std::string_view key);

// Ids, seats, counts: what does not fit an int is as wrong as a text would be.
std::optional<int> find_int(const nlohmann::json& from, std::string_view key);
std::optional<std::int64_t> find_integer(const nlohmann::json& from, std::string_view key);
std::optional<std::int64_t> find_amount(const nlohmann::json& from, std::string_view key);  // see amount.h
std::optional<double> find_number(const nlohmann::json& from, std::string_view key);
std::optional<std::string> find_text(const nlohmann::json& from, std::string_view key);  // or digits

int read_int(const nlohmann::json& from, std::string_view key, int otherwise = 0);
std::int64_t read_integer(const nlohmann::json& from, std::string_view key, std::int64_t otherwise = 0);
std::int64_t read_amount(const nlohmann::json& from, std::string_view key);
double read_number(const nlohmann::json& from, std::string_view key, double otherwise = 0);
std::string read_text(const nlohmann::json& from, std::string_view key, std::string_view otherwise = "");
std::string read_text(const nlohmann::json& value);  // the value itself; empty when it is none
bool read_bool(const nlohmann::json& from, std::string_view key, bool otherwise = false);

// An empty one when there is none.
const nlohmann::json& read_list(const nlohmann::json& from, std::string_view key);
const nlohmann::json& read_object(const nlohmann::json& from, std::string_view key);

}  // namespace lumora
