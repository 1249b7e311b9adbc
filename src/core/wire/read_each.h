// A list of an answer as records:  read_each(data, "users", read_member)
#pragma once

#include "core/wire/read_json.h"

namespace lumora {

// Entries that are no objects are left out, and what is no list has none.
template <class Read>
auto read_each(const nlohmann::json& list, Read read) {
    std::vector<decltype(read(list))> records;
    if (!list.is_array()) return records;
    for (const auto& entry : list)
        if (entry.is_object()) records.push_back(read(entry));
    return records;
}

template <class Read>
auto read_each(const nlohmann::json& from, std::string_view key, Read read) {
    return read_each(read_list(from, key), read);
}

}  // namespace lumora
