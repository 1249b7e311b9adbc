// Puts the slices of voice clips together again, for each sender apart. A clip that has lost a slice never
// completes, and does not spoil the next. Owned by the microphone.
#pragma once

#include "session/messages/table_chat.h"

namespace lumora {

class clip_joiner {
public:
    static constexpr std::size_t slice = 1024;  // characters
    static constexpr int longest = 700'000;

    // The clip's whole text, with its last slice.
    std::optional<std::string> add(const table_chat& chunk);

private:
    struct partial {
        int len = 0;
        double duration = 0;
        std::string text;
    };
    std::map<int, partial> voice_buff;  // by sender
};

}  // namespace lumora
