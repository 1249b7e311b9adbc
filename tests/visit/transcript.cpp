/*
 * Answers the client's web questions and socket frames out of the exchanges that a page prints.
 * `read` gathers the lines of the page into entries and `add` files them in `talk`, which has to
 * happen before the client speaks. From then on whatever he says goes through `next_of`, which
 * picks the exchange and marks it as heard, and `unsaid` reports the first one left. Binary frames
 * are read and written by the schema of `game`, which a posted question sets, so that question has
 * to come before them.
 */
#include "visit/transcript.h"

#include "core/wire/parse_number.h"
#include "core/wire/read_json.h"
#include "engine/system/files.h"
#include "engine/system/log.h"
#include "stand_in/hall.h"
#include "visit/visitor.h"

namespace lumora {

using nlohmann::json;

namespace {

// Both are equally long, 4 bytes in UTF-8, and `add` relies on it: it cuts off the length of the
// first from either kind of line.
constexpr std::string_view he_says = "→ ", he_hears = "← ";

// Goes on searching behind the text just put in, so a `by` that contains `what` can't make it loop
// for ever.
void replace_all(std::string& text, std::string_view what, const std::string& by) {
    for (auto at = text.find(what); at != text.npos; at = text.find(what, at + by.size()))
        text.replace(at, what.size(), by);
}

// The words before the first brace, and the JSON from there on.
std::pair<std::string, json> split(std::string_view line) {
    // Without a brace the whole line is the words and the members are an empty object: `hangs up`
    // gives "hangs up" and {}, while `12 {"a": 1}` gives "12" and {"a": 1}.
    const std::size_t brace = std::min(line.find('{'), line.size());
    std::string what(line.substr(0, brace));
    while (what.ends_with(' ')) what.pop_back();
    return {what, brace == line.size() ? json::object() : json::parse(line.substr(brace))};
}

// The client may say more than the page prints, but not less: a printed {"a": 1} fits {"a": 1,
// "b": 2}, and a printed {} fits anything. Only the outermost members are treated so; a nested
// object has to be equal as a whole.
bool has_members(const json& said, const json& printed) {
    return std::ranges::all_of(printed.items(), [&](const auto& member) {
        return said.contains(member.key()) && said.at(member.key()) == member.value();
    });
}

json asked_in(const web_question& asked) {
    constexpr std::string_view form = "data=";
    return asked.body.starts_with(form) ? json::parse(asked.body.substr(form.size())) : json(asked.query);
}

}  // namespace

transcript::transcript() {
    web.answer("/", [this](const web_question& asked) { return answer(asked); });
    sockets.receive("/client/", [this](auto& guest) { let_in(guest, 30400); });
    sockets.receive("/websocket", [this](auto& guest) { let_in(guest, 10000); });
    // One timer beats for all guests. The entry of a guest who has gone stays in `beats` and does
    // nothing.
    beating = the_clock().every(2, [this](double) {
        for (const auto& beat : beats) beat();
    });
}

// The timer's callback uses `this`, so it must not outlive the object.
transcript::~transcript() { the_clock().cancel(beating); }

// ---- the page

void transcript::read(const std::filesystem::path& page) {
    // A page that can't be read counts as empty, and ends in the same failure as one without talk.
    std::istringstream text(read_whole(page).value_or(""));
    std::string entry;  // with the lines that go on with it
    bool inside = false;
    for (std::string line; std::getline(text, line);) {
        const bool goes_on = inside && line.starts_with(' ');
        // An entry is complete only when a line comes that doesn't go on with it, so the closing
        // fence is what files the last one of a block.
        if (!goes_on && !entry.empty()) add(std::exchange(entry, {}));
        if (line.starts_with("```"))
            inside = line == "```talk";
        else if (inside)
            entry += line;
    }
    if (talk.empty()) throw step_failed(page.string() + " prints no talk");
}

void transcript::add(std::string line) {
    // Done before the JSON is parsed, so addresses inside the members are replaced too.
    replace_all(line, "https://hall.example.org", web.url());
    replace_all(line, "game.example.org", sockets.address());
    const bool hears = line.starts_with(he_hears);
    auto [what, members] = split(std::string_view(line).substr(he_says.size()));
    // An answer belongs to what was said last, so the first entry of a page has to be something
    // that he says.
    if (hears)
        talk.back().answers.push_back({what, members});
    else
        talk.push_back({.said = {what, members}});
}

std::string transcript::unsaid() const {
    const auto left = std::ranges::find(talk, false, &exchange::was_heard);
    return left == talk.end() ? "" : "the page lets him say " + left->said.what + left->said.members.dump();
}

// ---- the servers

// In the order of the page. What is said more often than it prints is answered as the last time.
transcript::exchange* transcript::next_of(const words& said) {
    // Moves on through the fitting exchanges until one is unheard. Where the page prints the same
    // question twice, the first asking gets the first, the second and all later ones the second.
    // Null if nothing fits.
    exchange* found = nullptr;
    for (exchange& one : talk) {
        if (one.said.what != said.what || !has_members(said.members, one.said.members)) continue;
        found = &one;
        if (!one.was_heard) break;
    }
    if (found) found->was_heard = true;
    return found;
}

web_reply transcript::answer(const web_question& asked) {
    const json members = asked_in(asked);
    // A post without a `gameId` leaves the game as it was.
    if (asked.method == "POST") game = read_int(members, "gameId", game);
    const exchange* one = next_of({asked.method + " " + asked.path.substr(1), members});
    // Only the members of the first answer are sent. A question that the page does answer needs at
    // least one, or `at` throws; one that it doesn't know gets the bare code.
    return {one ? one->answers.at(0).members.dump() : R"({"code": 200})"};
}

void transcript::let_in(const std::shared_ptr<socket_guest>& guest, int beat) {
    // Weak, because the handlers below are stored in the guest itself: a shared pointer in them
    // would keep it alive for ever.
    const std::weak_ptr there = guest;
    beats.push_back([there, beat] {
        const json now = {{"currentTime", std::int64_t(the_world().wall() * 1000)}};
        if (const auto still = there.lock()) still->send_text(socket_frame(beat, now));
    });
    guest->on_text = [this, there](const std::string& frame) {
        // `dump` turns the number 12 into "12", the form in which `split` leaves a command of the
        // page.
        const json said = json::parse(frame);
        hear(*there.lock(), {said.at("cmd").dump(), said.at("data")});
    };
    guest->on_binary = [this, there](const std::string& frame) {
        const auto said = from_binary(game, frame).value();
        hear(*there.lock(), {said.cmd, said.body});
    };
}

void transcript::hear(socket_guest& guest, const words& said) {
    const exchange* one = next_of(said);
    if (!one) return log_warning("the page has no answer to ", said.what, " ", said.members.dump());
    // Sent in the order of the page, and nothing after `hangs up`. A command that is a number goes
    // out as text, a named one as binary.
    for (const auto& [what, members] : one->answers)
        if (what == "hangs up")
            return guest.drop();
        else if (const auto number = parse_number<int>(what))
            guest.send_text(socket_frame(*number, members));
        else
            guest.send_binary(to_binary(game, {what, members}));
}

}  // namespace lumora
