/*
 * Reads a table's phase, translating the words of older servers into the numbers of the game
 * concerned.
 */
#include "core/player/table_phase.h"

#include <nlohmann/json.hpp>

#include "core/app/client.h"
#include "core/games/catalogue.h"
#include "core/games/game_switch.h"
#include "core/wire/read_json.h"

namespace lumora {

namespace {

// One word has two numbers, as the games count their phases differently.
struct named_phase {
    std::string_view word;
    int mahjong, cards;
};

constexpr named_phase named_phases[] = {
    {"wait", 0, 0}, {"ready", 1, 1}, {"dice", 1, 1}, {"game", 2, 4}, {"free", 3, 5}};

bool is_of_mahjong(const nlohmann::json& message) {
    const int game_id = read_int(message, "gameId");
    // Games are compared by folder, so all that share the folder of HZGMJ count as mahjong.
    return (game_id ? game_folder_of(game_id) : g_client.game_src_id) == game_folder_of(GAME_IDS::HZGMJ);
}

}  // namespace

int read_phase(const nlohmann::json& message) {
    const auto named = std::ranges::find(named_phases, read_text(message, "state"), &named_phase::word);
    // Whatever is none of the words is read as a number. "game" gives 2 in mahjong and 4
    // elsewhere.
    if (named == std::end(named_phases)) return read_int(message, "state");
    return is_of_mahjong(message) ? named->mahjong : named->cards;
}

}  // namespace lumora
