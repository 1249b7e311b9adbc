// The dealer's arithmetic of mahjong hands: which tiles a game has, which of them are ghosts, and how far a
// hand is from a win. It shares nothing with the client, whose part is to show what it is told.
#pragma once

namespace lumora::mahjong_rules {

using tiles = std::vector<int>;

tiles faces_of(int game_id, bool no_winds);  // each once, ascending

// "123m" characters, "p" dots, "s" bamboo, "1z" to "7z" winds and dragons; several suits may follow each
// other. Nothing for what is no such name.
tiles tiles_named(std::string_view word);
std::string name_of(const tiles& list);  // "?" for a back

tiles without(tiles list, int tile, int times = 1);
tiles with(tiles list, int tile);

// A hand is what a player has not laid out. A ghost stands for any tile.
struct judge {
    tiles faces;
    tiles ghosts = {};
    bool seven_pairs = false;

    int tile_after(int tile) const;  // in its suit, and round again
    bool is_ghost(int tile) const { return std::ranges::count(ghosts, tile) > 0; }
    int first_ghost() const { return ghosts.empty() ? 0 : ghosts.front(); }

    bool wins(const tiles& hand) const;
    bool is_seven_pairs(const tiles& hand) const;
    tiles waits(const tiles& hand) const;  // of one that lacks a tile

    // How many more tiles of its own choice would bind all of these into sets and a pair: 1 when it waits.
    int distance(const tiles& hand) const;
};

}  // namespace lumora::mahjong_rules
