// What has changed since the last picture: a screen that stands still is not drawn again.
#pragma once

namespace lumora {

class unseen_changes {
public:
    // Says that the next frame must be drawn; every setter of a node does.
    static void note() { noted |= making; }
    // Whether one is due already for what changes now.
    static bool is_noted() { return noted & making; }

    enum class kind { none, decoration, all };
    static kind now() { return noted >= 2 ? kind::all : noted == 1 ? kind::decoration : kind::none; }
    static void forget() { noted = 0; }

private:
    friend class decoration;
    static inline std::uint8_t noted = 2, making = 2;  // 1 for decoration, 2 for all else
};

// While one lives, changes are decoration: a clip that loops, a notice that runs along. They are drawn at
// most 30 times a second, so that a quiet screen leaves the phone cool.
class decoration {
public:
    // Seconds from one to the next, a little less, so that the frame that is due isn't missed by a hair.
    static constexpr double rest = 0.9 / 30;

    decoration() : before(std::exchange(unseen_changes::making, 1)) {}
    ~decoration() { unseen_changes::making = before; }
    decoration(const decoration&) = delete;

private:
    std::uint8_t before;
};

}  // namespace lumora
