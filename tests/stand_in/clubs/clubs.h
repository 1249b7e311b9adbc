// The clubs of the stand-in hall: who is in them with which rank, their floors and tables, and what has
// happened there. The hall owns them. What changes a club goes through the functions below, which log it and
// push it as the center would.
#pragma once

#include "stand_in/hall.h"

namespace lumora {

struct stand_in_member {
    int userId = 0;
    int rank = 1;  // the server's for a plain member
    bool partner = false;
    bool banned = false;
    bool online = false;
    std::int64_t joined = 0;  // seconds since 1970
    std::int64_t last_seen = 0;
    std::string remark = {};
    int joinType = 2;
    int inviter = 0;
    int approver = 0;
};

struct stand_in_application {
    int userId = 0;
    int status = 0;
    int joinType = 2;
    int inviter = 0;
    std::int64_t time = 0;
};

struct stand_in_rule {
    int id = 0;
    int slotId = 0;
    int gameId = 0;
    nlohmann::json gameInfo;
};

// A mere record until the player sits down or watches; from then on it follows its room.
struct stand_in_club_table {
    int tableId = 0;
    stand_in_rule rule;
    std::vector<int> users = {};
    int currentRound = 0;
};

// What a line of the log tells.
enum class club_deed { applied, accepted, left, kicked, refused, appointed, invited, banned, released };

struct stand_in_club {
    int agId = 0;
    std::string name;
    std::string notice = {};
    int owner = 0;
    int diamond = 0;
    bool isValid = true;
    bool watch = true;
    bool accepts_by_itself = false;
    bool closed = false;  // lets nobody in
    nlohmann::json managerRules = nlohmann::json::object();
    std::vector<stand_in_member> members = {};
    std::vector<stand_in_application> applications = {};  // the newest first
    std::vector<stand_in_rule> rules = {};
    std::vector<stand_in_club_table> tables = {};
    std::map<int, std::vector<int>> groups = {};
    nlohmann::json logs = nlohmann::json::array();  // the newest first, as are the cleanings
    nlohmann::json cleanings = nlohmann::json::array();
    std::map<std::pair<int, int>, int> cleaned_up_to = {};  // by member and days ago: the last room's record
    bool has_past = false;                                  // rooms that are played when first asked for

    stand_in_member* member(int userId);
    const stand_in_rule* rule(int id) const;
    stand_in_club_table* table(int tableId);
};

struct stand_in_clubs {
    ~stand_in_clubs();

    std::map<int, stand_in_club> all;
    int next_id = 100;  // of rules and groups
    int next_table = 500101;

    // Who has said that he is in a club's lobby, and on which socket.
    std::weak_ptr<socket_guest> visitor;
    int visited = 0;

    std::vector<frame_clock::handle> timers;
};

inline stand_in_clubs& clubs_of(stand_in_hall& hall) { return hall.ledger<stand_in_clubs>(); }

void serve_clubs(stand_in_hall& hall);
void found_clubs(stand_in_hall& hall);  // those that are there from the start

// ---- people (membership.cpp)

void log_deed(stand_in_hall& hall, stand_in_club& club, club_deed deed, int userId, int by = 0);
void apply_to_club(stand_in_hall& hall, stand_in_club& club, int userId);
void answer_application(stand_in_hall& hall, stand_in_club& club, int userId, bool agreed, int by);
void add_member(stand_in_club& club, stand_in_member member);
void drop_member(stand_in_club& club, int userId);
void kick_member(stand_in_hall& hall, stand_in_club& club, int userId, int by);
void appoint_member(stand_in_hall& hall, stand_in_club& club, int userId, bool manager, int by);
void push_notice(stand_in_hall& hall, const stand_in_club& club);
void dissolve_club(stand_in_hall& hall, int agId);
// The player is in it from now on, as after an invitation that he has taken.
void admit_to_club(stand_in_hall& hall, int agId);

// Those that were played, the newest first: of so many days ago, or of all days.
std::vector<const kept_room*> rooms_of_club(stand_in_hall& hall, stand_in_club& club,
                                            std::optional<int> ago = {});

// ---- tables (tables.cpp)

// The owner gives a floor another rule, or none for the game 0; it has a number of its own.
void change_floor(stand_in_hall& hall, stand_in_club& club, int floor, int game_id);
stand_in_club_table& open_club_table(stand_in_hall& hall, stand_in_club& club, const stand_in_rule& rule);
// One step in its life: somebody sits down, the next round begins, or it ends.
void advance_club_table(stand_in_hall& hall, stand_in_club& club, int tableId);
void end_club_table(stand_in_hall& hall, stand_in_club& club, int tableId);
// If a club has a table of that number, its room stands from now on.
void open_room_of_club_table(stand_in_hall& hall, int tableId);
void keep_clubs_astir(stand_in_hall& hall);  // a table of the visited club changes every few seconds
void hear_of_visit(stand_in_hall& hall, std::weak_ptr<socket_guest> guest, const nlohmann::json& frame);
void push_to_visitor(stand_in_hall& hall, const stand_in_club& club, int command, const nlohmann::json& data);

}  // namespace lumora
