// Where a player chooses a game and its rules: for a room of his own, paid with room cards, or for a floor of
// his club. Owned by the screen that opens it; it closes when ui_notify_create_succes tells that all is done.
#pragma once

#include <nlohmann/json_fwd.hpp>

#include "core/app/kinds.h"
#include "core/games/game_rules.h"
#include "core/views/view.h"

namespace lumora {

class CreateRoomPanel;

struct club_floor_rule {
    int agId = 0;
    int ruleId = 0;  // the rule to replace; 0 or less for a new one
    int slotId = 1;  // the floor
    int payType = PAY_TYPE_CONFIG::club;
    game_rules options = {};  // its own
};

class CreateRoomDlg final : public view {
public:
    static constexpr auto layout = "common/dlg/create_room/create_room_dlg";
    static constexpr auto class_name = "CreateRoomDlg";

    // A club's form begins with `default_id`, the game of the floor's rule, and the lobby's with the one that
    // was played last.
    explicit CreateRoomDlg(int default_id = 0, std::optional<club_floor_rule> clubData = {});

    // What the club tells of the floor while its rule is edited: a save may have come through without an
    // answer.
    void follow(int game_id, const club_floor_rule& now);
    int floor() const { return clubData ? clubData->slotId : 0; }

private:
    void opened() override;
    void add_tabs();
    void select_tab(int game_id);
    void updateGamePanel(bool isReset);
    void restore_choices();
    void show_common(const nlohmann::json& rules);

    void initCreate();
    void updateCommondPanel();
    void showGpsHelpTips(bool show);
    nlohmann::json getCommondData() const;
    nlohmann::json chosen_rules() const;

    void requestCreateRoom();
    void setCacheData();
    void finish();

    std::optional<club_floor_rule> clubData;
    int edited_game;  // 0 where no rule stands yet
    std::vector<int> game_ids;
    int cur_game_id;
    handle<CreateRoomPanel> cur_game_panel;
    std::map<int, handle<CreateRoomPanel>> gamepanel_list;
    bool gpsLimit = false;
    bool disableSticker = false;
    std::string unheard_rules;  // maybe saved
};

}  // namespace lumora
