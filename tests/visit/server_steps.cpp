#include <nlohmann/json.hpp>

#include "core/app/build_settings.h"
#include "stand_in/hall.h"
#include "visit/steps.h"
#include "visit/transcript.h"

namespace lumora {

namespace {

using nlohmann::json;
using words = std::span<const script_word>;

// Writes the settings anew on each call. A step that uses the hall after follow_page therefore
// turns the client's address from the transcript back to the hall. The two page addresses are
// filled in only where they are empty, so one that the build names is kept.
stand_in_hall& hall(visitor& who) {
    auto& servers = who.companion<stand_in_hall>();
    the_build().IP_WEB_CONFIG = servers.entry.address();
    the_build().server_official = false;
    the_build().test_login_password = servers.test_login_password;
    // Pages that only a build names.
    for (std::string* page : {&the_build().anti_addiction_url, &the_build().CourseUrl})
        if (page->empty()) *page = servers.web.url("/pages/any");
    return servers;
}

void set_answer(visitor& who, words said) {
    json whole = {{"code", 200}};
    // Pairs begin at the second word: "server a/b code 500 msg x" answers /a/b with code 500 and
    // msg "x", the default 200 being overwritten. A last key without a value is passed over.
    for (std::size_t i = 1; i + 1 < said.size(); i += 2) whole[said[i].text] = value_of(said[i + 1]);
    hall(who).web.answer("/" + said[0].text, whole);
}

void spoil(visitor& who, words said) {
    const std::string& how = said[1].text;
    // Stands in for a missing third word. For late and status the blank word then fails in
    // number(), so neither passes without its figure.
    const script_word more = said.size() > 2 ? said[2] : script_word{};
    web_fault fault;
    if (how == "withheld")
        fault.withheld = true;
    else if (how == "cut")
        fault.cut = true;
    else if (how == "late")
        fault.delay = number(more);
    else if (how == "status")
        fault.status = int(number(more));
    else if (how == "body")
        fault.body = more.text;
    else if (how != "sound")
        throw step_failed("no such fault: " + how);
    // For "sound" the fault arrives here as it was made, with nothing set.
    hall(who).web.spoil("/" + said[0].text, fault);
}

stand_in_server& socket_server(visitor& who, const script_word& name) {
    if (name.text == "game") return hall(who).game;
    if (name.text == "center") return hall(who).center;
    if (name.text == "web") return hall(who).web;
    throw step_failed("no such server: " + name.text);
}

// "restarts" for a server other than game, and "late" without seconds, match no branch and end in
// the error at the bottom. The pondering belongs to the hall and not to the named server, so "link
// web back" also ends what "link game ponders" began.
void break_link(visitor& who, words said) {
    auto& server = socket_server(who, said[0]);
    const std::string& how = said[1].text;
    if (how == "drops")
        server.drop_all();
    else if (how == "mute")
        server.greet(greeting::silence);
    else if (how == "hangs_up")
        server.greet(greeting::goodbye);
    else if (how == "restarts" && &server == &hall(who).game)
        hall(who).restart_game_server();
    else if (how == "silent")
        server.be_silent(true);
    else if (how == "refuses")
        server.refuse(true);
    else if (how == "late" && said.size() > 2)
        server.be_late(number(said[2]));
    else if (how == "ponders")
        hall(who).ponders = said.size() > 2 ? number(said[2]) : stand_in_hall::for_ever;
    else if (how == "back")
        server.refuse(false), server.be_silent(false), server.be_late(0), server.greet(greeting::of_route),
            hall(who).ponders = 0;
    else
        throw step_failed("no such break: " + how);
}

void push(visitor& who, words said) {
    const int command = int(number(said[1]));
    // Has to be well-formed JSON, or the parse throws; value_of, by contrast, would take such text
    // as a string.
    const json data = said.size() > 2 ? json::parse(said[2].text) : json::object();
    if (&socket_server(who, said[0]) == &hall(who).game)
        hall(who).push_from_game(command, data);
    else
        hall(who).push_from_center(command, data);
    // Gives the client a moment to take the message in before the next step looks.
    who.pass(0.1);
}

// All that a question says: "phone=13800138000&sid=..." as it was meant, and the body.
std::string said_in(const web_question& question) {
    // A query of a=1 and b=2 with body x and target t becomes "a=1&b=2&x t". The & behind each
    // value lets a script ask for "a=1&", where plain "a=1" would also match a=12.
    std::string all;
    for (auto& [name, value] : question.query) all += name + "=" + value + "&";
    return all + question.body + " " + question.target;
}

// A single question must have the path and hold all the texts, in whatever order; texts spread
// over two questions do not count.
void expect_question(visitor& who, words said) {
    const auto is_meant = [&](const web_question& question) {
        const std::string all = said_in(question);
        return question.path == "/" + said[0].text && std::ranges::all_of(said.subspan(1), [&](auto& part) {
                   return all.find(part.text) != all.npos;
               });
    };
    who.until("the web API was not asked for " + said[0].text,
              [&] { return std::ranges::any_of(hall(who).web.asked(), is_meant); });
}

void follow_page(visitor& who, words said) {
    auto& servers = who.companion<transcript>();
    // Without a page the settings stay as they are, and the step waits until the transcript has
    // nothing left unsaid.
    if (said.empty()) return who.wait_while([&] { return servers.unsaid(); });
    servers.read(said[0].text);
    the_build().IP_WEB_CONFIG = servers.entry_address();
    the_build().server_official = false;
    the_build().test_login_password = stand_in_hall::test_login_password;
}

// Needs at least one room in the hall and takes the first. The game's number goes to both the room
// and the player, so that the two agree. With "seated 5" the player's room is that table's own
// number; with "seated 5 999" it is 999, whether or not such a room exists.
void leave_at_table(visitor& who, words said) {
    auto& [table, room] = *hall(who).rooms.begin();
    hall(who).my_game = room.gameId = int(number(said[0]));
    hall(who).my_room = said.size() > 1 ? int(number(said[1])) : table;
}

}  // namespace

stand_in_hall& open_hall(visitor& who) { return hall(who); }

void log_in(visitor& who) {
    // An address set by hall or talk stays, so a log-in after "talk PAGE" goes to the transcript's
    // servers. This comes before start(), so that the client starts with an address.
    if (the_build().IP_WEB_CONFIG.empty()) hall(who);
    who.start();
    who.press("auto_password");
    who.type(the_build().test_login_password);
    who.press("btn_guest");
}

// steps.cpp keeps a pointer to this list and hands out pointers to its rows, so it must live on
// and stay unchanged. The functions index their words unasked; a row's number must not be smaller
// than what its function reads, as with link, which reads two.
const std::vector<visit_step>& server_steps() {
    static const std::vector<visit_step> all = {
        {"hall", "                    opens the stand-in servers; the steps below do so too", 0,
         [](visitor& who, words) { hall(who); }, true},
        {"server",
         "PATH [KEY VALUE]...  what the web API answers there from now on; the code is 200 at first", 1,
         set_answer, true},
        {"spoil",
         "PATH withheld|cut|late SECONDS|status NUMBER|body TEXT|sound   what happens to its answers", 2,
         spoil, true},
        {"link",
         "game|center|web drops|silent|refuses|mute|hangs_up|restarts|late SECONDS|ponders [SECONDS]|back   "
         "breaks the "
         "connections, "
         "and mends them",
         2, break_link, true},
        {"push", "game|center COMMAND [JSON]   what that server says by itself", 2, push},
        {"asked", "PATH [TEXT]...      waits until the web API was asked, with these in query or body", 1,
         expect_question},
        {"login", "                    by the test log-in", 0, [](visitor& who, words) { log_in(who); },
         true},
        {"seated",
         "GAME [ROOM]         the player has left a running table of that game; a room of no such number is "
         "gone",
         1, leave_at_table, true},
        {"talk",
         "[PAGE]              servers that say what this page prints as talk; without it: he has said all of "
         "his part",
         0, follow_page, true},
    };
    return all;
}

}  // namespace lumora
