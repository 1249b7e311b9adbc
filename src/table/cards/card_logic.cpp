#include "table/cards/card_logic.h"

#include <bitset>

namespace lumora {

namespace {

constexpr int ace = 14;  // a two and the jokers stand in no straight

using values = std::bitset<18>;  // by logic value

// The lowest run of five or more, up to its gap or the ace; none is empty.
values max_shunzi(const values& held) {
    values run;
    for (int value = 3; value <= ace; ++value) {
        if (held[value])
            run.set(value);
        else if (run.count() >= 5)
            return run;
        else
            run.reset();
    }
    return run.count() >= 5 ? run : values();
}

int face_of(int card) {
    if (card > substitute_base) return card - substitute_base;
    return card >= 0 && card < 64 ? card % 16 : 0;  // four colours
}

}  // namespace

int GetLogicValue(int card) {
    if (card == small_joker) return 16;
    if (card == big_joker) return 17;
    const int face = face_of(card);
    if (face < 1 || face > 13) return 0;
    return face < 3 ? face + 13 : face;
}

card_bytes api_huadong_card(const card_bytes& swiped) {
    if (swiped.size() < 6) return swiped;
    values held;
    for (const int card : swiped) held.set(GetLogicValue(card));

    card_bytes taken;
    for (values left = max_shunzi(held); const int card : swiped) {
        const int value = GetLogicValue(card);
        if (!left[value]) continue;
        left.reset(value);
        taken.push_back(card);
    }
    return taken.size() * 2 > swiped.size() ? taken : swiped;
}

}  // namespace lumora
