// The player's week of signing in, and the grades that his sign-ins add up to, as the server keeps them.
#pragma once

#include "core/app/hooks.h"

namespace lumora {

struct sign_day {
    std::vector<award> rewards;
    bool signed_in = false;
};

struct sign_grade {
    enum class state { collectable, collected, not_earned };

    int grade = 0;  // is sent back when collecting
    std::vector<award> rewards;
    state receive = state::not_earned;
};

// A half that the answer lacks is empty.
struct sign_sheet {
    std::vector<sign_day> signInfo;  // from Monday
    std::vector<sign_grade> accumulateInfo;
};

}  // namespace lumora
