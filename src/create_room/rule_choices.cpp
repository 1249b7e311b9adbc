/*
 * Keeps one choice number per row and translates it into the value that travels, and back again
 * from a room's rules. Picks, cached data and told rules all pass through settle(), which replaces
 * choices that the rows refuse. The defaults are written without it, so the presets of a game must
 * not refuse one another.
 */
#include "create_room/rule_choices.h"

#include "core/player/stored_settings.h"
#include "core/wire/read_json.h"

namespace lumora {

using nlohmann::json;

namespace {

// The cache may be of a version with longer lists.
int sound_choice(const rule_row& row, const json& cached) {
    if (!cached.is_number_integer()) return row.preset;
    const auto choice = cached.get<std::int64_t>();
    // Buttons are never off, so a cached 0 falls back to their preset, while toggles and
    // multipliers accept it as off.
    const int least = row.kind == row_kind::buttons ? 1 : 0;
    if (choice >= least && choice <= std::ssize(row.options)) return int(choice);
    // A multiplier whose cached choice is out of range goes off: 5 in a list of three becomes 0,
    // not the preset.
    return row.kind == row_kind::multiplier ? 0 : row.preset;
}

}  // namespace

rule_choices::rule_choices(int game_id, bool offers_robots)
    : table(rows_of_game(game_id)),
      game_cache_str("create_room_cache_2" + std::to_string(game_id)),
      robots(offers_robots) {
    initCreate();
}

int rule_choices::choice(const std::string& key) const { return read_int(config, key); }

int rule_choices::value(const std::string& key) const {
    const auto row = std::ranges::find(table.rows, key, &rule_row::key);
    return row == table.rows.end() ? 0 : value(*row);
}

int rule_choices::value(const rule_row& row) const {
    const int chosen = choice(row.key);
    return chosen == 0 ? row.off : row.options.at(chosen - 1).value;
}

std::optional<objection> rule_choices::refused(const rule_row& row, int option) const {
    return option != 0 && row.refuses ? row.refuses(*this, option) : std::nullopt;
}

std::optional<objection> rule_choices::choose(const rule_row& row, int option) {
    if (auto why = refused(row, option)) return why;
    config[row.key] = option;
    // The other toggle must go off before settle() runs. If it stood later in the table and were
    // still on, settle() would clear the one just chosen.
    if (option != 0 && !row.excludes.empty()) config[row.excludes] = 0;
    settle();
    return {};
}

// Of two toggles that exclude each other the later one stays, as it would in the rules.
void rule_choices::settle() {
    // One pass in table order, so a row that judges by another has to stand after it to see it
    // settled. The replacement is not judged again and must itself be acceptable.
    for (const rule_row& row : table.rows) {
        if (const auto why = refused(row, choice(row.key))) config[row.key] = why->instead;
        if (!row.excludes.empty() && choice(row.excludes)) config[row.key] = 0;
        if (row.key == robots_key && !robots) config[row.key] = row.preset;
    }
}

void rule_choices::initCreate() {
    for (const rule_row& row : table.rows) config[row.key] = row.preset;
}

void rule_choices::updateCacheData() {
    // Keys that belong to no row come along too, and setCacheData() writes them back.
    config.update(getCacheData());
    for (const rule_row& row : table.rows) config[row.key] = sound_choice(row, config[row.key]);
    settle();
}

void rule_choices::take(const game_rules& rules) {
    for (const rule_row& row : table.rows)
        if (const auto told = rules.find(row.member))
            config[row.key] = choice_behind(row, *told).value_or(choice(row.key));
    settle();
}

// Nothing for a value that is offered no more, or that leaves the row open.
std::optional<int> rule_choices::choice_behind(const rule_row& row, int told) const {
    const auto offers = [&](const rule_row& one) {
        return std::ranges::find(one.options, told, &row_option::value);
    };
    if (const auto option = offers(row); option != row.options.end())
        return int(option - row.options.begin()) + 1;
    // The value it refines means that this row is off; any other unknown value says nothing about
    // it, and take() keeps its choice.
    if (row.refines) return told == row.refines ? std::optional(0) : std::nullopt;
    // A value that belongs to a refining row implies the base row's own value. With "jieJieGao"
    // told as 1, the base row is looked up again with 2 and comes out as on.
    for (const rule_row& finer : table.rows)
        if (finer.refines && finer.member == row.member && offers(finer) != finer.options.end())
            return choice_behind(row, *finer.refines);
    return row.kind != row_kind::buttons && told == row.off ? std::optional(0) : std::nullopt;
}

json rule_choices::getRequestData(json rules) const {
    // A refining row shares its member with an earlier row and overwrites it, so it writes only
    // while on and shown. Written while off, it would replace the base row's value with its own
    // off value.
    for (const rule_row& row : table.rows)
        if (!row.refines || (choice(row.key) != 0 && is_shown(row))) rules[row.member] = value(row);
    for (const auto& [member, fixed] : table.fixed) rules[member] = fixed;
    return rules;
}

json rule_choices::getCacheData() const {
    const auto cached = parse_json(user_get_data(game_cache_str, "{}"), game_cache_str);
    return cached && cached->is_object() ? *cached : json::object();
}

void rule_choices::setCacheData(const json& common) const {
    json cached = config;
    cached.update(common);
    user_storage_data(game_cache_str, cached.dump());
}

}  // namespace lumora
