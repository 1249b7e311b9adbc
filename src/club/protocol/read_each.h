// Lists of records in the clubs' answers.
#pragma once

#include <nlohmann/json.hpp>

namespace lumora {

// Whatever is no list has no records, and whatever is no object is no record.
template <class Read>
auto read_each(const nlohmann::json& list, Read read) {
    std::vector<decltype(read(list))> records;
    if (!list.is_array()) return records;
    for (const nlohmann::json& each : list)
        if (each.is_object()) records.push_back(read(each));
    return records;
}

}  // namespace lumora
