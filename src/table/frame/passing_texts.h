// Words that cross a table and go by themselves: the servers' notices and jackpots, which run from right to
// left, and the refusal of a play of cards. Owned by the table's screen.
#pragma once

#include <deque>
#include <nlohmann/json_fwd.hpp>

#include "core/views/view.h"

namespace lumora {

class passing_texts {
public:
    explicit passing_texts(view& table);

private:
    void game_maintain(const nlohmann::json& notice);
    void psz_jackpot_notic();
    void float_up(const std::string& text);

    node& root;
    std::deque<std::string> jackpot_notic;  // the first one is on its way
};

}  // namespace lumora
