#include "visit/table/at_table.h"

#include "core/app/client.h"
#include "engine/screen.h"
#include "table/table_state.h"
#include "visit/table/way_on.h"

namespace lumora {

namespace {

struct last_table {
    std::shared_ptr<stand_in_table> seen;
};

}  // namespace

int whole(std::span<const script_word> said, std::size_t at) {
    if (at >= said.size()) throw step_failed("wants a number after " + said.back().text);
    return int(number(said[at]));
}

void set_member(nlohmann::json& object, const std::string& word) {
    const std::size_t sign = word.find('=');
    // Only the first sign splits: `a=b=c` sets `a` to the text `b=c`.
    object[word.substr(0, sign)] =
        sign == word.npos ? nlohmann::json(true) : value_of({word.substr(sign + 1)});
}

stand_in_table& clients_table(visitor& who) {
    stand_in_hall& hall = open_hall(who);
    auto& last = who.companion<last_table>().seen;
    if (const auto room = hall.rooms.find(hall.my_room); room != hall.rooms.end()) {
        table_of(hall, room->second);
        last = room->second.table;
    }
    if (!last) throw step_failed("the player is at no table");
    return *last;
}

void enter_room(visitor& who, stand_in_room& room) {
    send_client_to(open_hall(who), room);
    const stand_in_table& table = clients_table(who);
    // Taken before the log-in, so that an earlier entry can't end the wait.
    const int before = table.tally.entries;
    log_in(who);
    who.until("the client does not come to the table",
              [&] { return table.tally.entries > before && g_client.CURRENT_SCENE == app_state::game; });
    who.pass(0.05);
    // A log-in leads back to a coin match without paying for a round.
    if (is_coin_match() && table.viewer() >= 0 && !table.in_round()) who.press("auto_bt_ready");
}

void check_table(visitor& who) {
    stand_in_table& table = clients_table(who);
    const game_at_table& game = game_at(table);
    // Lives through the whole wait, so the truth can't move on while the screen catches up; a
    // failure that throws lets the table go on as well.
    const standstill meanwhile(table);
    who.wait_while([&] {
        const std::string why = game.seats_differ(who, table);
        if (!why.empty()) return why;
        return table.running() ? game.play_differs(who, table) : lacking_way_on(who, table);
    });
}

std::vector<std::string> hidden_from_decider(const visitor& who) {
    const game_at_table* game = game_on_screen();
    if (!game || !game->has_to_decide(who)) return {};
    return find_hidden(*the_screen().scene(), game->needed_in_sight(who));
}

}  // namespace lumora
