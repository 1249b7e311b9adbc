// A large club in the whole client. The stand-in runs in this thread, but only the client's own work is
// timed.
#include "club/events.h"
#include "engine/controls/scrolling.h"
#include "measuring.h"
#include "stand_in/clubs/clubs.h"
#include "visit/scripted_client.h"
#include "visit/steps.h"

namespace lumora {
namespace {

using nlohmann::json;

double used() { return processor_seconds(CLOCK_THREAD_CPUTIME_ID); }

// Every seat is taken, by players who all have a picture.
struct large_club : scripted_client {
    explicit large_club(int tables) : scripted_client({.package = LUMORA_PACKAGE}) {
        club.tables.clear();
        for (int number = 0; number < tables; ++number) {
            const int first = 2001 + number * 4 % 44;
            club.tables.push_back(
                {600001 + number, club.rules[0], {first, first + 1, first + 2, first + 3}, 2});
        }
        run("lobby\npress bt_clube\nsee table_600001\nwait 8");
    }

    stand_in_hall& hall = open_hall(who);
    stand_in_club& club = clubs_of(hall).all.at(12345);
};

// What the web API said, as the text that it came in.
std::string answer_to(large_club& client, const char* id, std::string_view steps) {
    std::string text;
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
    for (auto _ : state) {
        const double start = used();
        json answer = json::parse(text);
        events().raise(core_notify_http_response_successful, {"club_room_tables_event", answer, FLOOR_MAIN});
        run_live(0);
        state.SetIterationTime(used() - start);
        client.who.pass(1);
    }
    tell(state, "from the answer's text to the drawn grid (at most 100 ms)");
}
BENCHMARK(club_of_200_tables_to_the_first_frame)
    ->UseManualTime()
    ->Iterations(10)
    ->Unit(benchmark::kMillisecond);

// The last table goes back to waiting and begins again, so that every card in sight moves each time.
void club_of_200_tables_takes_a_push(benchmark::State& state) {
    large_club client(200);
    const std::string text = answer_to(client, "club_room_tables_event", "press btn_floor_refresh\nwait 4");
    json push = json::parse(text)["data"]["tables"].back();
    for (auto _ : state) {
        push["gameState"] = 1 - push["gameState"].get<int>();
        push["ruldId"] = 0;
        const double start = used();
        events().raise(ui_notify_club_table_update, push);
        state.SetIterationTime(used() - start);
        client.who.pass(0.05);
    }
    tell(state, "a push that moves every card in sight (at most 5 ms)");
}
BENCHMARK(club_of_200_tables_takes_a_push)->UseManualTime()->Iterations(100)->Unit(benchmark::kMillisecond);

// In steps of a tenth of a column, so that every way the columns can lie in the window is met.
std::uint64_t most_draw_calls(int tables) {
    large_club client(tables);
    auto& grid = dynamic_cast<scroll_view&>(client.who.wait_for("table_scrollview"));
    std::uint64_t most = 0;
    for (float end : {grid.greatest_offset().x / 2, grid.greatest_offset().x})
        for (float x = std::max(0.f, std::floor(end / 330 - 2) * 330); x < end; x += 33) {
            grid.set_offset({x, 0});
            client.who.pass(2);
            grid.set_offset({x + 1, 0});
            run_live(0);
            most = std::max(most, the_screen().drawn().draw_calls);
        }
    return most;
}

void club_scrolls_200_tables(benchmark::State& state) {
    for (auto _ : state) {
        const auto few = most_draw_calls(12), many = most_draw_calls(200);
        tell(state, many, " draw calls (at most the ", few, " of 12 tables)");
    }
}
BENCHMARK(club_scrolls_200_tables)->Iterations(1)->Unit(benchmark::kSecond);

// Rows at the top of the list, and after it has been scrolled to its end.
void scroll_through(benchmark::State& state, large_club& client, const char* a_row, const char* what) {
    auto& list = dynamic_cast<reuse_list&>(*client.who.wait_for(a_row).parent()->parent()->parent());
    constexpr float step = 37;
    float y = 0;
    for (; y < 10 * step; y += step) list.set_offset({0, y});
    const std::size_t at_first = list.rows_made();
    for (auto _ : state) {
        const double start = used();
        for (; y < list.greatest_offset().y; y += step) list.set_offset({0, y});
        state.SetIterationTime(used() - start);
    }
    tell(state, list.rows_made() - at_first, " new rows (none) beside the first ", at_first, ", through ",
         what);
}

void club_scrolls_2000_members(benchmark::State& state) {
    large_club client(1);
    json members = json::array();
    for (int id = 3001; id <= 5000; ++id)
        members.push_back({{"userId", id}, {"nickName", "海边吹风的老船长"}});
    client.hall.web.answer("/api/room/vipMembers", json{{"code", 200}, {"data", {{"members", members}}}});
    client.run("press bt_player\nwait 1");
    scroll_through(state, client, "member_3001", "2,000 members");
}
BENCHMARK(club_scrolls_2000_members)->UseManualTime()->Iterations(1)->Unit(benchmark::kMillisecond);

void club_scrolls_a_ranking_of_500(benchmark::State& state) {
    large_club client(1);
    json rows = json::array();
    for (int id = 3001; id <= 3500; ++id)
        rows.push_back({{"userId", id}, {"nickname", "桂姨"}, {"score", id}});
    client.club.has_past = false;
    client.hall.web.answer("/api/record/newDayRank", json{{"code", 200}, {"data", {{"data", rows}}}});
    client.run("press bt_record tab_3\nwait 1");
    scroll_through(state, client, "row_1", "a ranking of 500");
}
BENCHMARK(club_scrolls_a_ranking_of_500)->UseManualTime()->Iterations(1)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace lumora
