// The two screens on where the players are: a board of all distances, and a list of those who may be sitting
// together, which no table opens today. Both are owned by the table's root.
#pragma once

#include "core/views/view.h"
#include "table/dialogs/distances.h"

namespace lumora {

inline constexpr event<> frame_notify_close_game_gps{"frame_notify_close_game_gps"};

class game_gps final : public view {
public:
    static constexpr auto layout = "game_common/game_gps/game_gps4";
    static constexpr auto class_name = "game_gps";

private:
    void opened() override;
    void show_distances();
    void show_view(int view_id, gps_state state);

    bool location_off = false;  // the player's own
};

struct gps_warning {
    enum { nogps, gps, ip } kind;
    std::string u1, u2 = {};
};

class game_tips_gps final : public view {
public:
    static constexpr auto layout = "common/tips/msg_box_gps";
    static constexpr auto class_name = "game_tips_gps";

    explicit game_tips_gps(std::function<void()> on_cancel) : on_cancel(std::move(on_cancel)) {}

    void updatePlayers(const std::vector<gps_warning>& warnings);

private:
    void opened() override;

    std::function<void()> on_cancel;  // no more warnings at this table
};

namespace gt {

// The warning is switched off: tables ask for it, and nothing opens.
inline void checkGpsTips(node&, const std::function<void()>& = {}) {}
void checkRemoveGpsTips(node& root);

}  // namespace gt

// Whenever the players change, and when a round begins: a room with the rule `gpsLimit` warns until then.
void checkGpsTips(node& root);

}  // namespace lumora
