// What the operators announce: running activities, and the figures of their search for cheats.
#pragma once

namespace lumora {

struct activity {
    std::string title;
    std::string imgUrl;
    std::string jumpUrlAddress;  // one of the codes below, or a web address

    friend bool operator==(const activity&, const activity&) = default;
};

namespace jump_code {
enum : int { shop = 1, invite = 2, club = 3, vip = 4, coin_match = 5 };  // `invite` leads nowhere
}

// Both as they were sent.
struct scan_status {
    std::optional<std::string> scanTime;
    std::optional<std::string> scanNum;
};

}  // namespace lumora
