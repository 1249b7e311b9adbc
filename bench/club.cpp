// A large club in the whole client.
#include "club/events.h"
#include "stand_in/clubs/clubs.h"
#include "with_hall.h"

namespace lumora {
namespace {

using nlohmann::json;

// Every seat is taken, by players who all have a picture.
struct large_club : measured_client {
    // The club's tables are replaced before the client goes to the lobby and opens the club, so
    // the first answer already holds the new ones. Players repeat after 11 tables: number 10 seats
    // 2041 to 2044, and number 11 begins at 2001 again.
    explicit large_club(int tables) : measured_client("hall") {
        club.tables.clear();
        for (int number = 0; number < tables; ++number) {
            const int first = 2001 + number * 4 % 44;
            club.tables.push_back(
                {600001 + number, club.rules[0], {first, first + 1, first + 2, first + 3}, 2});
        }
        run("lobby\npress bt_clube\nsee table_600001\nwait 8");
    }

    // Initialised after the base class and before the constructor's body, so hall() can be asked
    // here and the body can use the club.
    stand_in_club& club = clubs_of(hall()).all.at(12345);
};

// What the web API said, as the text that it came in.
std::string answer_to(large_club& client, const char* id, std::string_view steps) {
    std::string text;
    // Listens only until this function returns, which it must, since the callback writes to a
    // local. If several answers carry the id, the last one counts; if none does, the text stays
    // empty and the caller's parse throws.
    const auto heard =
        events().listen(core_notify_http_response_successful, [&](const http_response& answer) {
            if (answer.event_name == id) text = answer.response_data.dump();
        });
    client.run(steps);
    return text;
}

void club_of_200_tables_to_the_first_frame(benchmark::State& state) {
    large_club client(200);
    const std::string text = answer_to(client, "club_room_tables_event", "press btn_floor_refresh\nwait 4");
    measure(state, "from the answer's text to the drawn grid", 100, [&] {
        client.who.pass(1);
        // Parsing is inside the measured part and the pass before it is not. The last run_live
        // draws the grid, so that layout and drawing count too.
        return cost_of([&] {
            json answer = json::parse(text);
            events().raise(core_notify_http_response_successful,
                           {"club_room_tables_event", answer, FLOOR_MAIN});
            run_live(0);
        });
    });
}
MEASURED(club_of_200_tables_to_the_first_frame, 10);

// The last table goes back to waiting and begins again, so that every card in sight moves each time.
void club_of_200_tables_takes_a_push(benchmark::State& state) {
    large_club client(200);
    const std::string text = answer_to(client, "club_room_tables_event", "press btn_floor_refresh\nwait 4");
    json push = json::parse(text)["data"]["tables"].back();
    measure(state, "a push that moves every card in sight", 5, [&] {
        client.who.pass(0.05);
        // The push is kept between rounds, so its state goes 0, 1, 0, 1 and no round repeats the
        // one before.
        push["gameState"] = 1 - push["gameState"].get<int>();
        push["ruldId"] = 0;
        return cost_of([&] { events().raise(ui_notify_club_table_update, push); });
    });
}
MEASURED(club_of_200_tables_takes_a_push, 100);

// In steps of a tenth of a column, so that every way the columns can lie in the window is met.
std::uint64_t most_draw_calls(int tables) {
    large_club client(tables);
    auto& grid = dynamic_cast<scroll_view&>(client.who.wait_for("table_scrollview"));
    std::uint64_t most = 0;
    // Looks at the middle and at the right end, from about two columns of 330 before each. With an
    // end of 5000, floor(15.15 - 2) is 13, so x runs from 4290 in steps of 33; the max keeps a
    // short grid from starting below 0.
    for (float end : {grid.greatest_offset().x / 2, grid.greatest_offset().x})
        for (float x = std::max(0.f, std::floor(end / 330 - 2) * 330); x < end; x += 33) {
            grid.set_offset({x, 0});
            client.who.pass(2);
            // The pass lets the grid settle at x first. The shift by one then changes the picture,
            // and the draw calls are read from the frame drawn for it.
            grid.set_offset({x + 1, 0});
            run_live(0);
            most = std::max(most, the_screen().drawn().draw_calls);
        }
    return most;
}

void club_scrolls_200_tables(benchmark::State& state) {
    for (auto _ : state) {
        // The small club sets the limit for the large one, so the test is that the count does not
        // grow with the number of tables. The first client is gone before the second is made.
        const auto few = most_draw_calls(12), many = most_draw_calls(200);
        tell(state, at_most(double(many), double(few), "draw calls"), ", as with 12 tables");
    }
}
BENCHMARK(club_scrolls_200_tables)->Iterations(1)->Unit(benchmark::kSecond);

// Climbs three parents from a row to the list around it, so it depends on how deep the rows are
// nested.
node& list_of(large_club& client, const char* a_row) {
    return *client.who.wait_for(a_row).parent()->parent()->parent();
}

void club_scrolls_2000_members(benchmark::State& state) {
    large_club client(1);
    json members = json::array();
    for (int id = 3001; id <= 5000; ++id)
        members.push_back({{"userId", id}, {"nickName", "海边吹风的老船长"}});
    // The answer must be in place before the press that opens the list. The ids 3001 to 5000 make
    // 2,000 rows, of which the first is waited for by name.
    client.hall().web.answer("/api/room/vipMembers", json{{"code", 200}, {"data", {{"members", members}}}});
    client.run("press bt_player\nwait 1");
    scroll_through(state, list_of(client, "member_3001"), "2,000 members");
}
MEASURED(club_scrolls_2000_members, 1);

void club_scrolls_a_ranking_of_500(benchmark::State& state) {
    large_club client(1);
    json rows = json::array();
    for (int id = 3001; id <= 3500; ++id)
        rows.push_back({{"userId", id}, {"nickname", "桂姨"}, {"score", id}});
    // Set before the tabs are opened, like the answer below. These rows spell the key "nickname",
    // while the members above use "nickName".
    client.club.has_past = false;
    client.hall().web.answer("/api/record/newDayRank", json{{"code", 200}, {"data", {{"data", rows}}}});
    client.run("press bt_record tab_3\nwait 1");
    scroll_through(state, list_of(client, "row_1"), "a ranking of 500");
}
MEASURED(club_scrolls_a_ranking_of_500, 1);

}  // namespace
}  // namespace lumora
