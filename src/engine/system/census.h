// How many of the things that could pile up over an evening are alive, for tests and benchmarks to watch.
#pragma once

namespace lumora {

struct census {
    int nodes = 0;
    int listeners = 0;
    int timers = 0;
    int textures = 0;

    friend bool operator==(census, census) = default;
};

inline census alive;

// A member by which its owner is counted for as long as it lives.
template <int census::*Kind>
struct counted {
    counted() { ++(alive.*Kind); }
    counted(const counted&) : counted() {}
    counted& operator=(const counted&) = default;
    ~counted() { --(alive.*Kind); }
};

}  // namespace lumora
