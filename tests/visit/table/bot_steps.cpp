// What the others at a table do, and what the table has heard.
#include "host/device/voice_clip.h"
#include "session/messages/table_chat.h"
#include "visit/table/at_table.h"

namespace lumora {

namespace {

using nlohmann::json;
using words = std::span<const script_word>;

// ---- bot, dealer

// A hum, as it travels.
std::string clip_of(int seconds) {
    // Mono, one byte a sample: that makes the bytes per second equal to the rate, and a second
    // 8000 bytes long. `put` writes the lowest byte first, as WAV wants it.
    constexpr int rate = 8000;
    std::string wav;
    const auto put = [&](int bytes, int value) {
        for (int i = 0; i < bytes; ++i) wav += char(value >> (8 * i));
    };
    // The first size counts what follows it: 36 bytes of header and the samples, so 16036 for two
    // seconds.
    wav += "RIFF", put(4, 36 + rate * seconds), wav += "WAVEfmt ", put(4, 16);
    put(2, 1), put(2, 1), put(4, rate), put(4, rate), put(2, 1), put(2, 8);
    wav += "data", put(4, rate * seconds);
    // In samples of 8 bits silence is 128, so the hum swings between 88 and 168. A step of 0.2
    // radians makes about 255 waves a second.
    for (int i = 0; i < rate * seconds; ++i) put(1, 128 + int(40 * std::sin(i * 0.2)));
    return to_base64(code_voice(wav));
}

// A refusal ends the step, lest the script go on as if the move had been made.
void ask(stand_in_table& table, int seat, const table_message& request) {
    if (const auto refused = table.hear(seat, request))
        throw step_failed("the table refuses " + request.cmd + ": " + refused->error);
}

void bot_moves(visitor& who, stand_in_table& table, int seat, words said) {
    const table_message move = game_at(table).move(said);
    // A win may be claimed out of turn, so for `WIN` a running table is enough; other moves wait
    // until the table awaits the seat.
    who.until("the table does not wait for that seat",
              [&] { return table.awaits(seat) || (table.running() && move.cmd == "WIN"); });
    ask(table, seat, move);
}

// The order counts: `wait`, `play` and `sit` are dealt with before the wait for somebody at the
// seat, so they work on an empty one. What comes after needs a user there.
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
    // Only a closing `no` votes against, with 2; anything else sends 1.
    if (what == "vote")
        return ask(table, seat, {"AGREE_DISMISS", {{"agree", said.back().text == "no" ? 2 : 1}}});
    if (what == "move" && said.size() > 1) return bot_moves(who, table, seat, said.subspan(1));
    throw step_failed("a bot can't " + what);
}

// `all` means each seat but the viewer's, while a number may also name the viewer's own. In `2 say
// 5` the bot at seat 2 gets the words `say 5`.
void bot(visitor& who, words said) {
    stand_in_table& table = clients_table(who);
    for (int seat = 0; seat < table.seats(); ++seat)
        if (said[0].text == "all" ? seat != table.viewer() : seat == whole(said, 0))
            bot_does(who, table, seat, said.subspan(1));
    who.pass(0.05);
}

// However the client's link may be.
void end_round(visitor& who, stand_in_table& table) {
    who.until("the round does not end", [&] {
        // Inside the condition, so that the table is hurried at each look and not just once.
        table.hurry();
        return !table.in_round();
    });
}

// Words that name no deed are taken as switches of the room, several in a line if need be. So a
// new deed must be tested before the last branch, and its name can no longer begin a line of
// switches.
void tell_dealer(visitor& who, words said) {
    stand_in_table& table = clients_table(who);
    if (said[0].text == "dissolve")
        table.dissolve_by_club();
    else if (said[0].text == "forces_off")
        table.force_off();
    else if (said[0].text == "ends_round")
        end_round(who, table);
    else if (said[0].text == "seats_watcher")
        table.seat_watcher();
    else if (said[0].text == "pace")
        table.room.pace = number(said.back());
    else if (said[0].text == "push" && said.size() > 1)
        table.push(said[1].text, said.size() > 2 ? json::parse(said[2].text) : json::object());
    else
        for (const script_word& word : said) set_member(table.room.switches, word.text);
    who.pass(0.05);
}

// ---- told

struct awaited_requests {
    // Places stay right only as long as the hall's list of requests grows at its end.
    std::set<std::size_t> told;  // those that a step has found, by their place among all
};

// Looks for the earliest request of that name which no step has claimed and whose body has each
// KEY at its VALUE. Values are compared as JSON: `score 2` meets the number 2, but not the text
// "2". A key that the body lacks reads as null.
std::optional<std::size_t> find_request(visitor& who, words said) {
    const auto& requests = open_hall(who).requests;
    for (std::size_t at = 0; at < requests.size(); ++at) {
        bool is_meant =
            requests[at].cmd == said[0].text && !who.companion<awaited_requests>().told.contains(at);
        for (std::size_t key = 1; is_meant && key + 1 < said.size(); key += 2)
            is_meant = requests[at].body.value(said[key].text, json()) == value_of(said[key + 1]);
        if (is_meant) return at;
    }
    return {};
}

void told(visitor& who, words said) {
    if (said[0].text == "no" && said.size() > 1) {
        // Time for a request that is still on its way; without it the `no` would hold too easily.
        // This form claims nothing.
        who.pass(0.1);
        if (find_request(who, said.subspan(1))) throw step_failed("the client has sent " + said[1].text);
        return;
    }
    who.until("the client has not sent that " + said[0].text,
              [&] { return find_request(who, said).has_value(); });
    // Claimed once the wait is over, so that the same line said twice needs two requests.
    who.companion<awaited_requests>().told.insert(*find_request(who, said));
}

}  // namespace

const std::vector<visit_step>& bot_steps() {
    // The least counts of words are what lets the functions above read `said[0]` unasked; for
    // `bot` the second word is the deed.
    static const std::vector<visit_step> all = {
        {"bot",
         "SEAT|all wait|play|sit|ready|leave|away|back|offline|online|auto|manual|coins N|say N|face N|throw "
         "N "
         "SEAT|speak SECONDS|apply|vote yes|no|move ...",
         2, bot},
        {"dealer",
         "dissolve|forces_off|ends_round|seats_watcher|pace SECONDS|push COMMAND [JSON]|SWITCH[=VALUE]...   "
         "what the table does",
         1, tell_dealer},
        {"told", "[no] COMMAND [KEY VALUE]...   waits until the client has sent it, once more than before", 1,
         told},
    };
    return all;
}

}  // namespace lumora
