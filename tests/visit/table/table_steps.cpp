#include "core/app/client.h"
#include "core/app/notify_center.h"
#include "core/games/catalogue.h"
#include "host/device/voice_clip.h"
#include "session/messages/table_chat.h"
#include "session/records/replay_requests.h"
#include "visit/table/at_table.h"

namespace lumora {

namespace {

using nlohmann::json;
using words = std::span<const script_word>;

constexpr double brisk_pace = 0.25;

struct table_script {
    std::vector<std::vector<script_word>> stacks;  // given before there was a table
    std::set<std::size_t> told;                    // requests that a step has waited for
};

int whole(words said, std::size_t at) {
    if (at >= said.size()) throw step_failed("wants a number after " + said.back().text);
    return int(number(said[at]));
}

int game_named(const std::string& name) {
    using namespace GAME_IDS;
    static const std::map<std::string, int> games = {
        {"HZGMJ", HZGMJ},       {"TDHMJ", TDHMJ},       {"TDH100MJ", TDH100MJ}, {"ZJMJ", ZJMJ},
        {"WCMJ", WCMJ},         {"P2MJ", P2MJ},         {"DDZ", DDZ},           {"CDD", CDD},
        {"HZG_COIN", HZG_COIN}, {"TDH_COIN", TDH_COIN}, {"ZJ_COIN", ZJ_COIN},   {"WC_COIN", WC_COIN},
        {"P2_COIN", P2_COIN},   {"DDZ_COIN", DDZ_COIN}, {"CDD_COIN", CDD_COIN}};
    const auto found = games.find(name);
    if (found == games.end()) throw step_failed("no such game: " + name);
    return found->second;
}

// ---- table, stack

// KEY=VALUE, or a KEY that is true.
void set_member(json& object, const std::string& word) {
    const std::size_t sign = word.find('=');
    object[word.substr(0, sign)] = sign == word.npos ? json(true) : value_of({word.substr(sign + 1)});
}

struct table_wish {
    stand_in_room room;
    int seat = 0;  // -1: watching
};

table_wish read_wish(words said) {
    table_wish wish{{.tableId = 123456, .gameId = game_named(said[0].text), .seed = 1, .pace = brisk_pace}};
    stand_in_room& room = wish.room;
    json rules = json::object();
    for (std::size_t at = 1; at < said.size(); ++at) {
        const std::string& word = said[at].text;
        if (word == "seat")
            wish.seat = whole(said, ++at);
        else if (word == "watching")
            wish.seat = -1;
        else if (word == "seed")
            room.seed = whole(said, ++at);
        else if (word == "rounds")
            room.totalRound = whole(said, ++at);
        else if (word == "club")
            room.agId = whole(said, ++at), room.ruleId = room.position = 1,
            rules["payType"] = PAY_TYPE_CONFIG::club;
        else if (word == "pace" && at + 1 < said.size())
            room.pace = number(said[++at]);
        else if (word == "alone")
            room.bots_come = false;
        else if (word == "with" && at + 1 < said.size())
            set_member(room.switches, said[++at].text);
        else if (word.find('=') != word.npos)
            set_member(rules, word);
        else
            throw step_failed("a table knows no " + word);
    }
    room.gameInfo = is_coin_game(room.gameId) ? coin_rules(room.gameId, rules.value("tableType", 0))
                                              : default_rules(room.gameId);
    room.gameInfo.update(rules);
    return wish;
}

void stack_at(stand_in_table& table, words said) {
    auto& cards = table.room.stacked[said[0].text];
    for (const script_word& word : said.subspan(1))
        std::ranges::copy(game_at(table).cards(word.text), std::back_inserter(cards));
}

void stack(visitor& who, words said) {
    if (open_hall(who).my_room) return stack_at(clients_table(who), said);
    who.companion<table_script>().stacks.emplace_back(said.begin(), said.end());
}

void stack_what_waited(visitor& who, stand_in_table& table) {
    for (const auto& stacked : std::exchange(who.companion<table_script>().stacks, {}))
        stack_at(table, stacked);
}

void open_table(visitor& who, words said) {
    stand_in_hall& hall = open_hall(who);
    const table_wish wish = read_wish(said);
    stand_in_room& room = open_room(hall, wish.room);
    stand_in_table& table = table_of(hall, room);
    stack_what_waited(who, table);
    if (wish.seat >= table.seats()) throw step_failed("this table has no such seat");
    if (wish.seat < 0) table.start_with_bots();
    for (int seat = 0; seat < wish.seat; ++seat) table.seat_bot(seat);
    const standstill until_he_is_there(table);
    enter_room(who, room);
}

// ---- replay

// One round, unless told otherwise; a bot has played for the player.
void have_played(visitor& who, words said) {
    stand_in_hall& hall = open_hall(who);
    table_wish wish = read_wish(said);
    wish.room.totalRound = std::max(wish.room.totalRound, 1);
    wish.room.users.resize(wish.seat + 1);
    if (wish.seat >= 0) wish.room.users.back() = hall.my_id;
    stand_in_table& table = table_of(hall, open_room(hall, wish.room));
    stack_what_waited(who, table);
    table.play_out();
    log_in(who);
}

void open_replay(visitor& who, words said) {
    const auto& records = open_hall(who).records;
    const auto is_in = [](app_state state) { return g_client.CURRENT_SCENE == state; };
    if (!said.empty()) have_played(who, said);
    if (records.empty()) throw step_failed("no round has been played");
    if (is_in(app_state::game) || is_in(app_state::record)) g_notifyer->replace_app_scene(app_state::hall);
    who.until("the lobby does not come", [&] { return is_in(app_state::hall); });
    who.pass(0.1);
    battle_data_response(records.back().playBack(records.back().rounds.back()), false);
    who.pass(0.05);
}

// ---- bot, dealer

// A hum, as it travels.
std::string clip_of(int seconds) {
    constexpr int rate = 8000;
    std::string wav;
    const auto put = [&](int bytes, int value) {
        for (int i = 0; i < bytes; ++i) wav += char(value >> (8 * i));
    };
    wav += "RIFF", put(4, 36 + rate * seconds), wav += "WAVEfmt ", put(4, 16);
    put(2, 1), put(2, 1), put(4, rate), put(4, rate), put(2, 1), put(2, 8);
    wav += "data", put(4, rate * seconds);
    for (int i = 0; i < rate * seconds; ++i) put(1, 128 + int(40 * std::sin(i * 0.2)));
    return to_base64(code_voice(wav));
}

void ask(stand_in_table& table, int seat, const table_message& request) {
    if (const auto refused = table.hear(seat, request))
        throw step_failed("the table refuses " + request.cmd + ": " + refused->error);
}

void bot_moves(visitor& who, stand_in_table& table, int seat, words said) {
    const table_message move = game_at(table).move(said);
    who.until("the table does not wait for that seat",
              [&] { return table.awaits(seat) || (table.running() && move.cmd == "WIN"); });
    ask(table, seat, move);
}

void bot_does(visitor& who, stand_in_table& table, int seat, words said) {
    const std::string& what = said[0].text;
    if (what == "wait" || what == "play") return table.hold(seat, what == "wait");
    if (what == "sit") return table.seat_bot(seat);
    who.until("nobody sits at seat " + std::to_string(seat), [&] { return table.user_at(seat) != 0; });
    if (what == "ready") return ask(table, seat, {"USER_READY"});
    if (what == "leave") return table.leave(seat);
    if (what == "away" || what == "back") return table.set_away(seat, what == "away");
    if (what == "offline" || what == "online") return table.set_away(seat, what == "offline", true);
    if (what == "auto" || what == "manual") return table.set_auto(seat, what == "auto");
    if (what == "coins") return table.recharge(seat, whole(said, 1));
    if (what == "say") return table.say(seat, chat_kind::phrase, whole(said, 1));
    if (what == "face") return table.say(seat, chat_kind::face, whole(said, 1));
    if (what == "throw") return table.say(seat, chat_kind::prop, whole(said, 1), whole(said, 2));
    if (what == "speak") return table.speak(seat, clip_of(whole(said, 1)), whole(said, 1));
    if (what == "apply") return ask(table, seat, {"APPLY_DISMISS"});
    if (what == "vote")
        return ask(table, seat, {"AGREE_DISMISS", {{"agree", said.back().text == "no" ? 2 : 1}}});
    if (what == "move" && said.size() > 1) return bot_moves(who, table, seat, said.subspan(1));
    throw step_failed("a bot can't " + what);
}

void bot(visitor& who, words said) {
    stand_in_table& table = clients_table(who);
    for (int seat = 0; seat < table.seats(); ++seat)
        if (said[0].text == "all" ? seat != table.viewer() : seat == whole(said, 0))
            bot_does(who, table, seat, said.subspan(1));
    who.pass(0.05);
}

void tell_dealer(visitor& who, words said) {
    stand_in_table& table = clients_table(who);
    if (said[0].text == "dissolve")
        table.dissolve_by_club();
    else if (said[0].text == "pace")
        table.room.pace = number(said.back());
    else if (said[0].text == "push" && said.size() > 1)
        table.push(said[1].text, said.size() > 2 ? json::parse(said[2].text) : json::object());
    else
        for (const script_word& word : said) set_member(table.room.switches, word.text);
    who.pass(0.05);
}

// ---- told

std::optional<std::size_t> find_request(visitor& who, words said) {
    const auto& requests = open_hall(who).requests;
    for (std::size_t at = 0; at < requests.size(); ++at) {
        bool is_meant = requests[at].cmd == said[0].text && !who.companion<table_script>().told.contains(at);
        for (std::size_t key = 1; is_meant && key + 1 < said.size(); key += 2)
            is_meant = requests[at].body.value(said[key].text, json()) == value_of(said[key + 1]);
        if (is_meant) return at;
    }
    return {};
}

void told(visitor& who, words said) {
    if (said[0].text == "no" && said.size() > 1) {
        who.pass(0.1);
        if (find_request(who, said.subspan(1))) throw step_failed("the client has sent " + said[1].text);
        return;
    }
    who.until("the client has not sent that " + said[0].text,
              [&] { return find_request(who, said).has_value(); });
    who.companion<table_script>().told.insert(*find_request(who, said));
}

}  // namespace

const std::vector<visit_step>& table_steps() {
    static const std::vector<visit_step> all = {
        {"table",
         "GAME [RULE=N]... [seat N|watching] [seed N] [rounds N] [club ID] [pace SECONDS] [alone] [with "
         "SWITCH]...  "
         " logs in to such a table",
         1, open_table, true},
        {"stack", "SEAT|PLACE CARD...  for the next deal; the seed gives the rest", 2, stack, true},
        {"bot",
         "SEAT|all wait|play|sit|ready|leave|away|back|offline|online|auto|manual|coins N|say N|face N|throw "
         "N "
         "SEAT|speak SECONDS|apply|vote yes|no|move ...",
         2, bot},
        {"dealer", "dissolve|pace SECONDS|push COMMAND [JSON]|SWITCH[=VALUE]...   what the table does", 1,
         tell_dealer},
        {"told", "[no] COMMAND [KEY VALUE]...   waits until the client has sent it, once more than before", 1,
         told},
        {"replay",
         "[GAME ...]          of the last round played; with a table's words, of one that bots play now", 0,
         open_replay, true},
        {"check", "                    waits until the screen shows the table as the dealer has it", 0,
         [](visitor& who, words) { check_table(who); }},
        {"play", "ROUNDS [cutting]    plays by pressing; cutting drops the link now and then", 1,
         [](visitor& who, words said) { play_rounds(who, whole(said, 0), said.back().text == "cutting"); }},
    };
    return all;
}

}  // namespace lumora
