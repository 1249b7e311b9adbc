// What players send each other at a table: phrases, faces, voice and thrown props, as one JSON record inside
// a game message or a JSON frame. Chat panels and the microphone write it, tables and the voice queue read
// it.
#pragma once

#include <nlohmann/json_fwd.hpp>

namespace lumora {

namespace chat_kind {  // `msgcode`
enum : int { phrase = 1, face = 2, voice = 3, prop = 4 };
}

struct table_chat {
    int msgcode = 0;
    int userId = 0;       // who speaks
    int chairID = -1;     // his seat
    double duration = 0;  // which phrase, face or prop; the seconds of a voice clip
    int toUserId = 0;     // whom a prop is thrown at
    int len = 0;          // characters of the whole clip, of which buff is a slice
    std::string buff;
};

// Nothing when it is no chat. The envelope names the sender as well, 0 where a server leaves that out: who
// speaks for somebody else is not heard.
std::optional<table_chat> read_table_chat(const nlohmann::json& record, int envelope_user = 0);

}  // namespace lumora
