/*
 * Reads melds and offers out of JSON that comes as a list or as a text holding one. Both are first
 * brought to one shape, an array of objects keyed by operation number, which the two readers then
 * walk. Offers are collected by operation, and their button order is laid down afterwards, from a
 * different table for live play than for a replay. A list of the wrong shape or length throws
 * instead of being cut short.
 */
#include "mahjong/model/operations.h"

#include "core/wire/parse_number.h"
#include "core/wire/read_json.h"
#include "engine/system/log.h"

namespace lumora::mahjong {

using nlohmann::json;
using namespace operatortype;

namespace {

// Both orders must hold the same operations. has_button asks only this one, so an operation added
// here alone would enter a replay's data but never its list of types.
constexpr int live_order[] = {peng, gang, hu, chi, ming, guo};
constexpr int replay_order[] = {chi, peng, gang, hu, ming, guo};

constexpr std::size_t longest_list = 144;  // tiles of a full set
constexpr std::size_t tiles_of_chow = 3;

// A list of maps, each from an operation's number to what belongs to it.
json list_of_maps(const json& value, const std::string& what) {
    if (value.is_null() || value == "") return json::array();
    std::optional<json> list(std::in_place, value);
    if (value.is_string()) list = parse_json(value.get_ref<const std::string&>(), what);
    // This stands before the array check, so an empty object, or a text that says null, also
    // counts as an empty list.
    if (list && list->empty()) return json::array();
    const auto is_map = [](const json& entry) { return entry.is_object(); };
    if (!list || !list->is_array() || list->size() > longest_list || !std::ranges::all_of(*list, is_map))
        throw unreadable(what + " is no list of operations");
    return std::move(*list);
}

// A key that is no number becomes 0, which has no button and, in a meld, gives kind 0.
int operation_of(const std::string& key) { return parse_number<int>(key).value_or(0); }

tiles chow_of(const json& record) {
    tiles cards = read_tiles(record, "cards");
    if (cards.size() != tiles_of_chow) throw unreadable("a chow is not of three tiles");
    return cards;
}

meld meld_of(int operation, const json& record) {
    meld made{.kind = 0, .card = read_int(record, "card"), .userId = read_int(record, "userId", -1)};
    if (operation == chi || operation == peng) made.kind = operation;
    // Type 3 becomes 13, a concealed kong; a type outside 1 to 5 stays a plain gang.
    if (operation == gang) made.kind = kong_kind(read_int(record, "type"));
    if (operation == chi) made.cards = chow_of(record);
    return made;
}

option option_of(int operation, const json& record) {
    option made{read_int(record, "card")};
    if (operation == chi) made.cards = chow_of(record);
    return made;
}

void add_options(op_tips& tips, int operation, const json& list) {
    // The lookup itself enters the operation, which is all that offers() asks, so a win or a pass
    // counts as offered without any options.
    auto& options = tips.data[operation];
    if (list.is_array())
        for (const json& one : list) options.push_back(option_of(operation, one));
    // A chow, pung or kong must name at least one tile. An operation may stand in several maps;
    // its options add up, and the limit is on their sum.
    const bool names_a_tile = operation == chi || operation == peng || operation == gang;
    if ((names_a_tile && options.empty()) || options.size() > longest_list)
        throw unreadable("an operation is offered without its tiles");
}

// Walks the order and not the data, so an operation is listed once however often it came. Pass,
// chow and pung are listed as 3, 2, 1 in live play and as 2, 3, 1 in a replay.
void list_types(op_tips& tips, std::span<const int> order) {
    for (const int operation : order)
        if (tips.offers(operation)) tips.type.push_back(operation);
}

bool has_button(int operation) { return std::ranges::count(live_order, operation) != 0; }

}  // namespace

melds read_melds(const json& disAct) {
    melds all;
    for (const json& entry : list_of_maps(disAct, "disAct"))
        for (const auto& [key, record] : entry.items()) all.push_back(meld_of(operation_of(key), record));
    return all;
}

op_tips mahjong_generate_tips(const json& act) {
    op_tips tips;
    for (const json& map : list_of_maps(act, "act"))
        for (const auto& [key, options] : map.items()) {
            const int operation = operation_of(key);
            if (has_button(operation)) add_options(tips, operation, options);
            // 6 and 7 are known numbers without a button and are skipped silently; what is below 1
            // or above 8 is logged and skipped.
            if (operation < guo || operation > ming) log_warning("act: no operation has the number ", key);
        }
    list_types(tips, live_order);
    return tips;
}

op_tips mahjong_generate_record_tips(const std::vector<int>& actArr) {
    op_tips tips;
    for (const int operation : actArr)
        if (has_button(operation)) tips.data.try_emplace(operation);
    list_types(tips, replay_order);
    return tips;
}

std::vector<int> read_numbers(const json& from, std::string_view key) {
    const json& list = read_list(from, key);
    if (list.size() > longest_list) throw unreadable(std::string(key) + " is longer than a set of tiles");
    std::vector<int> numbers;
    for (const json& one : list) {
        // One bad entry refuses the whole list; leaving it out would make a hand one tile short.
        const auto number = parse_number<int>(read_text(one));
        if (!number) throw unreadable(std::string(key) + " holds what is no number");
        numbers.push_back(*number);
    }
    return numbers;
}

tiles read_tiles(const json& from, std::string_view key) { return as_tiles(read_numbers(from, key)); }

}  // namespace lumora::mahjong
