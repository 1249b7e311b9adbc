// A room of the stand-in hall as the web API knows it: its number, rules and who sits there. The hall owns
// it; the table that plays in it is made when somebody first asks for it.
#pragma once

#include <nlohmann/json.hpp>

namespace lumora {

class stand_in_hall;
class stand_in_table;

// Cards that a test wants dealt, by where they go: a seat ("0"), or a word of the game ("draws", "bottom").
using card_stack = std::map<std::string, std::vector<int>>;

struct stand_in_room {
    int tableId = 0;
    int gameId = 0;
    nlohmann::json gameInfo = nlohmann::json::object();  // none: the game's defaults
    std::vector<int> users = {};                         // by seat; 0 where nobody sits
    int owner = 0;                                       // none: the first who sits
    int price = 0;                                       // room cards, due from him after the first round
    int agId = 0;                                        // a club's table: the club,
    int ruleId = 0;                                      // its rule,
    int position = 0;                                    // and which of its tables this is
    int totalRound = 0;                                  // none: as the rules say
    int currentRound = 0;                                // rounds begun

    // What tests set.
    unsigned seed = 0;                                   // of cards and bots; none: by chance
    double pace = 1;                                     // seconds that a bot takes for anything
    bool bots_come = true;                               // sit down and get ready by themselves
    nlohmann::json switches = nlohmann::json::object();  // what no rule asks for; see docs/stand_in.md
    card_stack stacked = {};                             // for the next deal

    std::shared_ptr<stand_in_table> table = {};

    int seat_of(int user) const;  // -1: none
    int seated() const;
};

// Opens the room under the next free number, unless it brings one.
stand_in_room& open_room(stand_in_hall& hall, stand_in_room wish);
stand_in_room& open_coin_room(stand_in_hall& hall, int game_id, int level);
// With the same rules, and what a test has set; the seed is the next one.
stand_in_room& open_room_like(stand_in_hall& hall, const stand_in_room& last);

// The client's next request for a seat, or to come back to one, is meant for this room. There he sits down,
// watches or is refused.
void send_client_to(stand_in_hall& hall, const stand_in_room& room);

stand_in_table& table_of(stand_in_hall& hall, stand_in_room& room);

}  // namespace lumora
