// 下一局 at a coin table that has lost its server: from the again state the player enters the coin match
// anew, or his club's. While the web API still counts him as seated, he goes back to the table that he has
// left, and asks from there. Owned by the hall's data.
#pragma once

#include <nlohmann/json_fwd.hpp>

namespace lumora {

class next_match {
public:
    void enter();

    // The refusal names the table where he still sits. False: that is no way to the next one.
    bool goes_back(const nlohmann::json& table);
    bool has_gone_back() const { return way == ways::back; }
    void is_back() const;  // at that table, which is about to stand
    bool has_been_back() const { return way == ways::last; }
    // That table has ended meanwhile: nothing keeps him from the next one, and he is not sent back again.
    void enter_after_all();

private:
    enum class ways { none, anew, back, last };
    ways way = ways::none;
};

// Once, for a table that begins: he is there only to ask for another.
bool take_wish_for_next_match();

}  // namespace lumora
