// The card of a player at the table: who he is, and fourteen props to throw at him. Opened by a tap on a
// portrait; owned by the table's root node.
#pragma once

#include "core/games/game_rules.h"
#include "core/views/view.h"

namespace lumora {

class user_info_panel final : public view {
public:
    static constexpr auto layout = "game_common/common_ui/layout/user_info_mj";
    static constexpr auto class_name = "user_info_panel";

    // `cd_time`: seconds until the player at this phone may throw again; `matchType`: of MATCH_TYPE.
    explicit user_info_panel(int user_viewid, double cd_time = 0, int matchType = 0);

    void setIsLook(bool watching) { isLookIng = watching; }

private:
    void opened() override;
    std::string part(const char* name) const;  // of the panel that is shown: one's own or another's
    void show_player(const std::string& head);
    void rest(button& prop);

    void throw_prop(int index);
    bool refused() const;  // and says why, where there is something to say

    int user_viewid;  // who sits there is looked up each time: he may have left
    double cd_time;
    bool coins;  // of a coin match: the balance counts, not where he is
    game_rules rules;
    bool isLookIng = false;
};

}  // namespace lumora
