// Phrases, faces, props and voice clips go to all, and a bot answers in kind.
#include "core/wire/read_json.h"
#include "session/messages/table_chat.h"
#include "stand_in/table/table.h"

namespace lumora {

using nlohmann::json;

namespace {
constexpr std::size_t slice = 1024;  // characters of a clip in one message
}

void stand_in_table::chat(int which, const json& record) {
    push("SEND_MESSAGE", record);
    // Bots speak through push() and not through here, so they never answer each other.
    if (which == viewer()) answer_chat(record);
}

// The one who was hit, else the next who is not held.
void stand_in_table::answer_chat(const json& record) {
    const auto said = read_table_chat(record);
    if (!said) return;
    // Adds each piece to the clip until its full length is there. A clip of 2500 characters comes
    // as 1024, 1024 and 452, and only the third piece gets past this line.
    if (said->msgcode == chat_kind::voice && std::ssize(heard_clip += said->buff) < said->len) return;
    int bot = said->toUserId ? room.seat_of(said->toUserId) : -1;
    // From viewer 2 at 4 seats the order is 3, 0, 1.
    for (int step = 1; step < seats() && bot < 0; ++step)
        if (const int next = (viewer() + step) % seats(); acts_alone(next)) bot = next;

    // The exchange empties heard_clip for the next clip, while the answer keeps its own copy of
    // this one.
    later.after(room.pace, [this, bot, said = *said, clip = std::exchange(heard_clip, {})] {
        // Asked again because the seat may have changed hands during the delay.
        if (bot < 0 || !acts_alone(bot)) return;
        if (said.msgcode == chat_kind::voice)
            speak(bot, clip, said.duration);
        else
            say(bot, said.msgcode, int(said.duration), viewer());
    });
}

void stand_in_table::say(int which, int msgcode, int index, int at_seat) {
    json record = {
        {"msgcode", msgcode}, {"duration", index}, {"chairID", which}, {"len", user_at(which)}, {"buf", ""}};
    if (msgcode == chat_kind::prop) record["toUserId"] = user_at(at_seat);
    push("SEND_MESSAGE", std::move(record));
}

void stand_in_table::speak(int which, const std::string& clip, double seconds) {
    // Each piece carries the length of the whole clip, by which the receiver knows when it is
    // complete.
    for (std::size_t from = 0; from < clip.size(); from += slice)
        push("SEND_MESSAGE", {{"msgcode", chat_kind::voice},
                              {"userId", user_at(which)},
                              {"chairID", which},
                              {"duration", seconds},
                              {"len", clip.size()},
                              {"buff", clip.substr(from, slice)}});
}

}  // namespace lumora
