// A list of an answer as records:  read_each(data, "users", read_member)
#pragma once

#include "core/wire/read_json.h"

namespace lumora {

// Entries that are no objects are left out.
template <class Record>
std::vector<Record> read_each(const nlohmann::json& from, std::string_view key,
                              Record (*read)(const nlohmann::json& entry)) {
    std::vector<Record> records;
    for (const auto& entry : read_list(from, key))
        if (entry.is_object()) records.push_back(read(entry));
    return records;
}

}  // namespace lumora
