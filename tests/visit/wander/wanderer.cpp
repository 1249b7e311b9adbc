#include "visit/wander/wanderer.h"

#include "core/app/client.h"
#include "core/app/hooks.h"
#include "core/player/room_users.h"
#include "core/player/table_values.h"
#include "core/player/user_record.h"
#include "engine/controls/controls.h"
#include "engine/scene/tree.h"
#include "engine/screen.h"
#include "engine/system/guard.h"
#include "session/links/network.h"
#include "stand_in/scripted_phone.h"
#include "table/table_state.h"
#include "visit/steps.h"
#include "visit/table/way_on.h"
#include "visit/truth/judge.h"
#include "visit/wander/mischief.h"

namespace lumora {

namespace {

constexpr int steps_between_rests = 125;
constexpr int steps_at_a_chance_table = 20;  // one that the walk did not begin at
constexpr double all_time_outs = 45;         // seconds; giving up on a table takes the longest

node& scene() { return *the_screen().scene(); }

std::string state_name() {
    static const std::map<app_state, std::string> names = {{app_state::login, "login"},
                                                           {app_state::hall, "hall"},
                                                           {app_state::game, "game"},
                                                           {app_state::record, "record"},
                                                           {app_state::again, "again"}};
    return names.contains(g_client.CURRENT_SCENE) ? names.at(g_client.CURRENT_SCENE) : "none";
}

}  // namespace

wanderer::wanderer(visitor& who, unsigned seed, bool rough)
    : who(who), chance(seed), neighbours(open_hall(who), chance), finger(open_hall(who)), rough(rough) {
    who.minds_warnings = !rough;
}

wanderer::~wanderer() { who.minds_warnings = true; }

// Before each step, since a client that starts anew brings its own hooks.
void wanderer::watch_client() {
    set_error_hook([heard = heard](const std::string& where, const std::string& what) {
        heard->error = where + ": " + what;
        log_warning(heard->error);
    });
    hooks().phone.exit = [heard = heard] { heard->has_quit = true; };
}

void wanderer::note(std::string what) {
    constexpr std::size_t remembered = 15;
    watch_client();
    trail.push_back(std::move(what));
    if (trail.size() > remembered) trail.erase(trail.begin());
    log_info("wander: ", trail.back());
    met.insert("state:" + state_name());
    for (const node* one : shown_views(scene())) met.insert(class_of(*one));
    if (!heard->error.empty()) throw step_failed("an uncaught error: " + heard->error);
    who.check_warnings();
    finger.judge_requests();
}

void wanderer::walk(int steps) try {
    for (; steps > 0; steps -= steps_between_rests) {
        std::optional<mischief> weather;
        if (rough) weather.emplace(open_hall(who), chance);
        for (int i = 0; i < std::min(steps, steps_between_rests); ++i) {
            if (weather && chance.percent(12)) weather->strike();
            if (chance.percent(8)) note(neighbours.act());
            step();
        }
        weather.reset();
        find_way_out();
    }
    note("done");
} catch (const step_failed& failed) {
    std::string told = failed.what() + std::string("\nThe last steps:");
    for (const std::string& one : trail) told += "\n  " + one;
    throw step_failed(told);
}

void wanderer::step() {
    const int lot = chance.below(100);
    const bool at_table = g_client.CURRENT_SCENE == app_state::game;
    steps_at_table = at_table ? steps_at_table + 1 : 0;
    if (!at_table) table_patience = steps_at_a_chance_table;
    answer_the_phone(chance.percent(10));
    if (heard->has_quit || (g_client.CURRENT_SCENE == app_state::login && chance.percent(50))) {
        log_in_again();
    } else if (the_screen().focus() && chance.percent(70)) {
        type_something();
    } else if (at_table && chance.percent(is_tired_of_table() ? 30 : 8)) {
        hurry_table();
    } else if (!who.shown("join_room").empty() && chance.percent(20)) {
        dial_the_room();
    } else if (lot < 76) {
        press_something();
    } else if (lot < 86) {
        drag_somewhere();
    } else if (lot < 87) {
        note("back key");
        who.key("escape");
    } else if (lot < 89 && rough) {
        note("away");
        events().raise(notify_app_background);
        who.pass(chance.up_to(chance.percent(70) ? 5 : 40));
        events().raise(notify_app_resume);
    } else {
        note("wait");
        who.pass(chance.up_to(4));
    }
    who.pass(chance.percent(25) ? 0 : chance.up_to(0.6f));  // impatient now and then
}

void wanderer::press(vec2 at, double held_for) {
    finger.finger_down(at);
    who.press(at, held_for);
}

void wanderer::press_something() {
    const node* one = wishes.choose(within_reach(scene()), is_tired_of_table());
    const extent window = the_screen().design_size();
    const bool blindly = !one || chance.percent(g_client.CURRENT_SCENE == app_state::game ? 12 : 4);
    const vec2 at =
        blindly ? vec2{chance.up_to(window.width), chance.up_to(window.height)} : visitor::middle_of(*one);
    note("press " + (blindly ? std::to_string(int(at.x)) + "," + std::to_string(int(at.y)) : path_of(*one)));
    press(at, chance.percent(4) ? chance.up_to(3) : 0);
    if (chance.percent(15)) press(at);
}

// Presses at random hardly ever end a round. So now and then moves are made for all, as their clocks would,
// and results, next rounds and a room's end come within a walk.
void wanderer::hurry_table() {
    stand_in_hall& hall = open_hall(who);
    note("the table hurries");
    for (int moves = chance.below(100); moves > 0 && hall.rooms.contains(hall.my_room); --moves) {
        stand_in_table& table = clients_table(who);
        if (!table.in_round() && table.viewer() >= 0) return void(table.hear(table.viewer(), {"USER_READY"}));
        table.hurry();
        who.pass(0.05);
        if (!table.in_round()) return;
    }
}

void wanderer::dial_the_room() {
    note("dial 123456");
    for (const char digit : std::string_view("123456"))
        if (const auto keys = who.shown(std::string("join_room/bt_") + digit); !keys.empty())
            press(visitor::middle_of(*keys.front()));
}

void wanderer::drag_somewhere() {
    const extent window = the_screen().design_size();
    const vec2 from{chance.up_to(window.width), chance.up_to(chance.percent(30) ? 150 : window.height)};
    note("drag from " + std::to_string(int(from.x)) + "," + std::to_string(int(from.y)));
    finger.lose_track();
    who.drag(from, from + (chance.percent(50) ? vec2{0, chance.up_to(900) - 300}
                                              : vec2{chance.up_to(900) - 450, 0}));
}

void wanderer::type_something() {
    static const std::string texts[] = {
        "1002",         "123456",          "阿海", "a&b=c %d {\"}", "😀", std::string(300, '9'),
        a_phone_number, an_identity_number};
    const edit_box& field = *the_screen().focus();
    const bool wants_secrets = path_of(field).find("phone") != std::string::npos ||
                               path_of(field).find("ident") != std::string::npos;
    note("type into " + path_of(field));
    who.type(texts[chance.below(std::size(texts) - (wants_secrets ? 0 : 2))]);
    if (chance.percent(60)) who.key("return");
}

// Log-ins and payments that the client has just begun succeed or fail; a few are never heard of again.
void wanderer::answer_the_phone(bool loses_calls) {
    if (the_profile().is_desktop()) return;
    using nlohmann::json;
    auto& phone = who.companion<scripted_phone>();
    const json apple = {{"userID", a_token}, {"name", "阿晴"}};
    const std::pair<const char*, json> successes[] = {
        {"weixin_login", a_token},
        {"appleLogin", {{"state", 1}, {"reponse", apple.dump()}}},
        {"applePay", {{"state", 1}, {"reponse", "receipt"}}},
        {"appleCheck", {{"state", 1}, {"reponse", "receipt"}}}};
    for (const auto& [method, success] : successes) {
        if (std::exchange(calls_heard[method], phone.asked(method)) == phone.asked(method)) continue;
        if (loses_calls) continue;
        note(std::string("the phone answers ") + method);
        phone.answer(method, chance.percent(70)    ? success
                             : success.is_object() ? json{{"state", 0}}
                                                   : json(""));
    }
}

void wanderer::log_in_again() {
    note("log in");
    if (std::exchange(heard->has_quit, false)) {
        who.restart();
        who.pass(3);
        watch_client();
    }
    const node *field = who.find("auto_password"), *guest = who.find("btn_guest");
    if (!field || !guest || front_dialog(scene())) return press_something();
    if (auto* password = dynamic_cast<edit_box*>(const_cast<node*>(field)))
        password->set_text(stand_in_hall::test_login_password);
    press(visitor::middle_of(*guest));
    who.pass(1);
}

// The network is sound. Once all has timed out, presses must lead to a screen of a state, and that must live.
void wanderer::find_way_out() {
    note("rest");
    who.pass(rough ? all_time_outs : 10);
    compare_with_hall();
    for (int presses = 0; front_dialog(scene()) && !heard->has_quit; ++presses) {
        constexpr int enough = 80;
        if (presses == enough) throw step_failed("no press leads on from " + path_of(*front_dialog(scene())));
        auto all = within_reach(scene());
        if (presses % 4 != 3 && std::ranges::any_of(all, leads_away))
            std::erase_if(all, std::not_fn(leads_away));
        const node* one = all.empty() || presses % 5 == 4 ? nullptr : chance.one_of(all);
        note("to get out, press " + (one ? path_of(*one) : "beside it"));
        const vec2 beside{3, the_screen().design_size().height - 3};  // the chat ignores the lower corner
        press(one ? visitor::middle_of(*one) : beside);
        answer_the_phone(false);
        who.pass(presses < enough / 2 ? 0.6 : 3);  // a payment locks the screen for 100 seconds
    }
    note("rested");
    if (heard->has_quit) return;
    if (within_reach(scene()).empty()) throw step_failed("nothing can be pressed");
    if (g_client.CURRENT_SCENE == app_state::again) {
        who.pass(all_time_outs);
        if (g_client.CURRENT_SCENE == app_state::again && !front_dialog(scene()))
            throw step_failed("the offer of another game never ends");
    }
    if (g_client.CURRENT_SCENE != app_state::game) return;
    if (!g_net->is_kept_up() && !g_table.g_game_over)
        throw step_failed("a table without a link, which nobody mends");
    hold_to_way_on();
}

void wanderer::hold_to_way_on() {
    if (get_my_id() != open_hall(who).my_id) return;  // a spoiled log-in has called him by another's number
    // What he has left open beside the buttons: the rules card, and the side menu behind it.
    for (const char* left_open : {"game_info_dlg_view/bt_close", "btn_touch_bg"}) press_any(who, {left_open});
    // An old push that came again may have told him that he is ready, or of a round that is over. Then the
    // server must tell him otherwise.
    const bool sees_old_round = round_runs() && !clients_table(who).in_round();
    if (sees_old_round || get_room_user_ready(get_my_id())) {
        open_hall(who).game.drop_all();
        who.pass(all_time_outs);
    }
    who.wait_while([this] { return lacking_way_on(who, clients_table(who)); });
}

// All that is open, once all is quiet. Where answers were spoiled, a lost link has the client ask for it
// again. What nobody is told of, as the end of a match that he has left, shows within a minute.
void wanderer::compare_with_hall() {
    if (g_client.CURRENT_SCENE != app_state::hall || heard->has_quit) return;
    const stand_in_player& me = open_hall(who).me();  // a spoiled log-in may have misnamed him
    if (get_my_id() != me.userId || get_my_name() != me.nickname || g_client.is_shut_out()) return;
    if (rough) {
        open_hall(who).center.drop_all();
        who.pass(all_time_outs);
    }
    note("compare");
    const double usual = std::exchange(who.patience, 70);
    check_hall(who);
    who.patience = usual;
}

}  // namespace lumora
