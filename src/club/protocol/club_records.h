// What the web API and the center tell of a club, its floors and its tables. Each is read once, where it
// enters; screens see only these.
#pragma once

#include <nlohmann/json_fwd.hpp>

#include "core/app/kinds.h"
#include "core/games/game_rules.h"
#include "session/web/newest_word.h"

namespace lumora {

// What an owner may allow his managers; the numbers are those by which each is set.
enum class club_permission {
    managerNotice = 0,
    managerKick = 1,
    managerCleanRecord = 2,
    managerBlack = 3,
    managerDismissTable = 4,
    managerForbiddenDesk = 6,
};

// Holds only what the server has named: that one is missing may mean more than a 0.
using manager_rules = std::map<club_permission, int>;

inline constexpr int FLOOR_MAIN = 0;  // has no rule, and shows the tables of all
inline constexpr int FLOOR_MAX = 3;

struct club_rule_record {
    int id = 0;
    int slotId = 0;  // its floor
    int gameId = 0;
    game_rules options = {};
    std::int64_t known_since = holds_since();
};

// A player as tables, groups and searches name him.
struct club_player {
    int userId = 0;
    std::string nickname;

    friend bool operator==(const club_player&, const club_player&) = default;
};

namespace club_table_state {
enum : int { playing = 1, dissolved = 10 };  // any other is waiting
}

// A table, or without a number the one that could be opened under a rule.
struct club_table_record {
    int tableId = 0;
    std::optional<int> ruleId = {};
    int gameId = 0;
    int gameState = 0;
    int realNum = 0;
    std::optional<std::vector<club_player>> users = {};  // none once it has closed
    std::optional<int> currentRound = {};
    std::optional<int> totalRound = {};
    game_rules options = {};
    std::int64_t known_since = holds_since();  // of an empty one, its rule

    int get_max_num() const;  // of seats
    bool tells_rules() const { return options.has("peopleNum") || options.has("round"); }
    // What is pushed of it may leave out its rules, which stay the same to its end.
    void follow(club_table_record pushed);
    bool is_playing() const { return gameState == club_table_state::playing; }
    bool checkIsStartTable() const { return is_playing() || gameState == club_table_state::dissolved; }
    bool is_closed() const { return !users || gameState == club_table_state::dissolved; }
};

// The answer for one floor: with its `rule`, or with the `rules` of the whole club.
struct club_tables {
    int agId = 0;
    int asked_floor = FLOOR_MAIN;
    std::vector<club_table_record> tables = {};
    std::optional<club_rule_record> rule = {};
    std::vector<club_rule_record> rules = {};
};

struct club_rules {
    int agId = 0;
    std::vector<club_rule_record> rule;
};

// One of the player's clubs.
struct club_entry {
    int agId = 0;
    std::string agentroom;  // its name
    std::string agentname;  // its owner's
    int agentowner = 0;     // these two both name the owner
    int ownerId = 0;
    int memberNum = 0;

    friend bool operator==(const club_entry&, const club_entry&) = default;
};

struct club_info {
    bool is_member = false;  // of any
    std::optional<std::vector<club_entry>> rooms = {};
    std::optional<int> speak = {};

    const club_entry* find(int agId) const;
};

// The club that the player is in, and who he is there.
struct entered_club {
    int agId = 0;
    std::string agentroom = {};
    std::string agentnotice = {};
    int rank = CLUB_RANK_ID::common;
    bool is_partner = false;
    manager_rules managerRules = {};
    std::optional<club_rule_record> rule = {};  // whose game a quick join on the main floor asks for
    bool watch = false;                         // onlookers are allowed
    bool isValid = false;                       // tables may be opened
    std::optional<int> speak = {};              // these two are only sent back
    std::optional<int> banNewTable = {};
};

struct club_summary {
    int agId = 0;
    std::string diamond;  // its room cards
    int onlineCount = 0;
};

int read_rank(const nlohmann::json& record);  // one of CLUB_RANK_ID
club_player read_club_player(const nlohmann::json& record);
// From the `managerRules` of a record, an object or its text; nothing when it is missing or broken.
std::optional<manager_rules> find_manager_rules(const nlohmann::json& record);
manager_rules read_manager_rules(const nlohmann::json& rules);
club_table_record read_club_table(const nlohmann::json& record);
club_tables read_club_tables(const nlohmann::json& data, int asked_floor);
club_rules read_club_rules(const nlohmann::json& data);
club_info read_club_info(const nlohmann::json& data);
std::optional<entered_club> read_entered_club(const nlohmann::json& data);  // nothing without its number
club_summary read_club_summary(const nlohmann::json& data);
std::string read_club_name(const nlohmann::json& record);  // `roomName`, which travels encoded

club_table_record empty_table_of(const club_rule_record& rule);

}  // namespace lumora
