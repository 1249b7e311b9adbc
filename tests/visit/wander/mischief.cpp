#include "visit/wander/mischief.h"

#include "session/links/commands.h"
#include "stand_in/table/impolite.h"

namespace lumora {

using nlohmann::json;

mischief::mischief(stand_in_hall& hall, luck& chance) : hall(hall), chance(chance) {
    // The hook holds this object's address, so the destructor has to replace it with an empty one.
    for (auto* server : {&hall.web, &hall.entry})
        server->spoil_at_will([this](const web_reply& sound) { return spoil(sound); });
    // Turns as many times as half the switches. One that is drawn twice goes off again, so fewer
    // may end up on.
    for (std::size_t turns = std::size(impolite_switches) / 2; turns > 0; --turns) turn_switch();
}

mischief::~mischief() {
    for (auto* server : {&hall.web, &hall.entry}) server->spoil_at_will({});
    // Also cancels the timer, which would otherwise call into a dead object.
    mend_link();
    for (auto* server : {&hall.game, &hall.center}) server->be_late(0);
    // Goes through all rooms, as the player may have changed his room between two turns. Erasing a
    // switch that is off already does nothing.
    for (auto& [number, room] : hall.rooms)
        for (const std::string& name : turned_on) room.switches.erase(name);
}

web_fault mischief::spoil(const web_reply& sound) {
    if (!chance.percent(25)) return {};
    // Six of the ten cases return here; the other four go on to misshape the answer. With the 25
    // percent above, that is one reply in ten.
    switch (chance.below(10)) {
        case 0: return {.delay = chance.up_to(4)};
        case 1: return {.delay = chance.up_to(16)};
        case 2: return {.cut = true};
        case 3: return {.body = ""};
        case 4: return {.status = 502};
        case 5:
            return {.body = json{{"code", chance.one_of(std::array{-1, 468, 500, 4001, 4003, 4004})},
                                 {"msg", "不行"}}
                                .dump()};
    }
    json answer = json::parse(sound.body, nullptr, false);
    // What isn't JSON can't be misshaped, so it loses its second half: 100 bytes become 50.
    if (answer.is_discarded()) return {.body = sound.body.substr(0, sound.body.size() / 2)};
    misshape(answer);
    return {.body = answer.dump()};
}

// Takes one member away, somewhere in the depth, or gives it a value that it should never have.
void mischief::misshape(json& value) {
    // JSON packed into a string is opened, changed within and packed again, so that the outer
    // answer still parses and the harm shows only when the client reads the inner one.
    if (value.is_string() && value.get_ref<std::string&>().starts_with("{") && chance.percent(70)) {
        json inner = json::parse(value.get_ref<std::string&>(), nullptr, false);
        if (inner.is_discarded()) return;
        misshape(inner);
        value = inner.dump();
    } else if (value.is_structured() && !value.empty() && chance.percent(90)) {
        // Prefers "data" where there is one, so that the harm lies in the content more often than
        // in the members around it. An array has no such member, and one of its elements is drawn.
        const bool into_data = value.contains("data") && chance.percent(80);
        const auto member =
            into_data ? value.find("data") : std::next(value.begin(), chance.below(value.size()));
        if (chance.percent(15))
            value.erase(member);
        else
            misshape(*member);
    } else {
        static const json odd =
            json::parse(R"([null, false, -1, 0, 7, 255, 2147483647, -2147483648, 9e18, 1.5, "", "七",
            "{", "一个长得任何地方都放不下的名字，一个长得任何地方都放不下的名字", [], [1, 2], [{}], {}])");
        value = chance.one_of(odd);
    }
}

void mischief::strike() {
    stand_in_server& server = chance.percent(70) ? hall.game : hall.center;
    switch (chance.below(8)) {
        // A restart is rare, one in ten of these cases, and hits the game server whichever server
        // was drawn.
        case 0: return chance.percent(10) ? hall.restart_game_server() : server.drop_all();
        case 1: return break_link(server);
        case 2: return push_from_center();
        // Lateness stays until a later strike changes it; 0 ends it.
        case 3: return server.be_late(chance.percent(30) ? 0 : chance.up_to(chance.percent(80) ? 1.5f : 6));
        case 4:
        case 5: return turn_switch();
        default: return say_again(server);
    }
}

void mischief::break_link(stand_in_server& server) {
    // The link broken before is mended first: broken holds one server only, and the earlier one
    // would be forgotten.
    mend_link();
    broken = &server;
    const int how = chance.below(5);
    if (how == 0) server.be_silent(true);
    // All but the silent case drop the connections, so that the client has to connect again and
    // meets what is set below.
    if (how > 0) server.drop_all();
    if (how == 1) server.refuse(true);
    if (how == 2) server.greet(greeting::silence);
    if (how == 3) server.greet(greeting::goodbye);
    if (how == 4) hall.ponders = chance.percent(40) ? stand_in_hall::for_ever : chance.up_to(12);
    mending = the_clock().after(chance.up_to(chance.percent(80) ? 10 : 45), [this] { mend_link(); });
}

void mischief::mend_link() {
    the_clock().cancel(mending);
    // Emptied at once, so that a second call, by the timer or the destructor, finds nothing to do.
    auto* server = std::exchange(broken, nullptr);
    if (!server) return;
    hall.ponders = 0;
    server->refuse(false);
    server->greet(greeting::of_route);
}

void mischief::turn_switch() {
    const auto room = hall.rooms.find(hall.my_room);
    if (room == hall.rooms.end()) return;
    const std::string name = chance.one_of(impolite_switches);
    // A switch that is on goes off, and that is the whole turn.
    if (room->second.switches.erase(name)) return;
    // Only switches whose names begin with "refuses" may get a code as their value; the others are
    // just true.
    const bool with_odd_code = name.starts_with("refuses") && chance.percent(50);
    room->second.switches[name] =
        with_odd_code ? json(chance.one_of(std::array{1, 77, 3006, 3069, 3777})) : json(true);
    turned_on.insert(name);
}

// What was right a while ago, as it was or with one thing changed.
void mischief::say_again(stand_in_server& server) {
    // Drawing from an empty list would divide by zero.
    if (server.lately_said().empty()) return;
    // A copy, so that the changes below don't alter what the server remembers.
    auto [is_text, bytes] = chance.one_of(server.lately_said());
    if (json frame = json::parse(bytes, nullptr, false); is_text && frame.is_object() && chance.percent(50)) {
        // A frame without "data" gets it here as null, which misshape then replaces.
        misshape(frame["data"]);
        bytes = frame.dump();
    } else if (!is_text && !bytes.empty() && chance.percent(40)) {
        chance.one_of(bytes) = char(chance.below(128));
    }
    // Goes to all guests of the server, whoever heard it first.
    for (const auto& guest : server.guests()) {
        if (is_text)
            guest->send_text(bytes);
        else
            guest->send_binary(bytes);
    }
}

void mischief::push_from_center() {
    using namespace CENTER_SERVER_PROTO;
    json data = {{"agId", 12345},          {"ruleId", 1},          {"tableId", 123456},
                 {"gameId", hall.my_game}, {"userId", hall.my_id}, {"msg", "通知"}};
    if (chance.percent(60)) misshape(data);
    // Both ends of the range can be drawn, hence the 1: from 10 to 13 there are four numbers, and
    // below(4) gives 0 to 3.
    hall.push_from_center(
        MSG_ORDER_NUMBER_ACK + chance.below(MSG_UPDATE_REDPOINT_PUSH - MSG_ORDER_NUMBER_ACK + 1), data);
}

}  // namespace lumora
