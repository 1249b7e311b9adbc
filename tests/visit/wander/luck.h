// The chance of one walk. It is its own, so that a seed gives the same presses whatever the client draws by
// lot.
#pragma once

#include <random>

namespace lumora {

class luck {
public:
    explicit luck(unsigned seed) : source(seed) {}

    int below(std::size_t count) { return int(source() % count); }
    bool percent(int chance) { return below(100) < chance; }
    float up_to(float most) { return most * float(below(1000)) / 1000; }

    template <class List>
    decltype(auto) one_of(List&& all) {
        return *std::next(std::begin(all), below(std::size(all)));
    }

private:
    std::mt19937 source;
};

}  // namespace lumora
