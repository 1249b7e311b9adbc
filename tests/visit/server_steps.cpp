#include <nlohmann/json.hpp>

#include "core/build_settings.h"
#include "stand_in/hall.h"
#include "visit/steps.h"

namespace lumora {

namespace {

using nlohmann::json;
using words = std::span<const script_word>;

stand_in_hall& hall(visitor& who) {
    auto& servers = who.companion<stand_in_hall>();
    the_build().IP_WEB_CONFIG = servers.entry.address();
    return servers;
}

void open_hall(visitor& who, words) { hall(who); }

json value_of(const script_word& word) {
    const json value = json::parse(word.text, nullptr, false);
    return value.is_discarded() ? json(word.text) : value;
}

void set_answer(visitor& who, words said) {
    json whole = {{"code", 200}};
    for (std::size_t i = 1; i + 1 < said.size(); i += 2) whole[said[i].text] = value_of(said[i + 1]);
    hall(who).answer("/" + said[0].text, whole);
}

void spoil(visitor& who, words said) {
    const std::string& how = said[1].text;
    const std::string more = said.size() > 2 ? said[2].text : "";
    web_fault fault;
    if (how == "withheld")
        fault.withheld = true;
    else if (how == "cut")
        fault.cut = true;
    else if (how == "late")
        fault.delay = std::stod(more);
    else if (how == "status")
        fault.status = std::stoi(more);
    else if (how == "body")
        fault.body = more;
    else if (how != "sound")
        throw step_failed("no such fault: " + how);
    hall(who).web.spoil("/" + said[0].text, fault);
}

stand_in_server& socket_server(visitor& who, const script_word& name) {
    if (name.text == "game") return hall(who).game;
    if (name.text == "center") return hall(who).center;
    throw step_failed("no such server: " + name.text);
}

void break_link(visitor& who, words said) {
    auto& server = socket_server(who, said[0]);
    const std::string& how = said[1].text;
    if (how == "drops")
        server.drop_all();
    else if (how == "silent")
        server.be_silent(true);
    else if (how == "refuses")
        server.refuse(true);
    else if (how == "back")
        server.refuse(false);
    else
        throw step_failed("no such break: " + how);
}

void push(visitor& who, words said) {
    const int command = std::stoi(said[1].text);
    const json data = said.size() > 2 ? json::parse(said[2].text) : json::object();
    if (&socket_server(who, said[0]) == &hall(who).game)
        hall(who).push_from_game(command, data);
    else
        hall(who).push_from_center(command, data);
    who.pass(0.1);
}

void expect_question(visitor& who, words said) {
    who.until("a request for " + said[0].text, [&] {
        return std::ranges::any_of(hall(who).web.asked(), [&](auto& question) {
            return question.path == "/" + said[0].text &&
                   (said.size() < 2 || question.body.find(said[1].text) != std::string::npos);
        });
    });
}

}  // namespace

const std::vector<visit_step>& server_steps() {
    static const std::vector<visit_step> all = {
        {"hall", "                    opens the stand-in servers; the steps below do so too", 0, open_hall,
         true},
        {"server",
         "PATH [KEY VALUE]...  what the web API answers there from now on; the code is 200 at first", 1,
         set_answer, true},
        {"spoil",
         "PATH withheld|cut|late SECONDS|status NUMBER|body TEXT|sound   what happens to its answers", 2,
         spoil, true},
        {"link", "game|center drops|silent|refuses|back   breaks the connections, and mends them", 2,
         break_link, true},
        {"push", "game|center COMMAND [JSON]   what that server says by itself", 2, push},
        {"asked", "PATH [TEXT]         waits until the web API was asked, with that text in the body", 1,
         expect_question},
    };
    return all;
}

}  // namespace lumora
