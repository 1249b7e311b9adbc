// Which of the lobby's features are on, which games' icons a store shows, and how many coins the levels of a
// coin game ask for. Each holds its default until a server says otherwise. Made by the launcher, as
// `g_feature_mgr`.
#pragma once

#include <nlohmann/json.hpp>

#include "core/app/data.h"

namespace lumora {

namespace features_id {
enum : int { wealmall = 1, mail = 2, active = 3, zbs = 4, dzp = 5, first_charge = 6 };
}

// What a request for the task switches asks about: everything, the contest, the turntable, liveness.
namespace hall_task_switch_type {
enum : int { all = 0, zbs = 1, dzp = 2, hy = 3 };
}

namespace contest_state {
enum : int { not_started = 0, warm_up = 1, running = 2, ended = 3 };
}
int read_contest_state(const nlohmann::json& task);

struct coin_threshold {
    std::int64_t score = 0;  // base score
    std::int64_t coins = 0;  // that a player needs
};

class feature_manager final : public data {
public:
    feature_manager();
    ~feature_manager() override;

    bool is_feature_open(int feature) const { return get_feature_state(feature) == 1; }
    int get_feature_state(int feature) const;
    void set_feature_state(int feature, int state);  // the welfare mall stays off

    bool get_hall_login_open() const { return hall_login_open; }
    void set_hall_login_open(bool yes) { hall_login_open = yes; }

    void request_hall_task_switch(int type = hall_task_switch_type::all);

    bool is_use_game_icon_visible() const { return true; }
    const nlohmann::json& get_game_icon_visible(int game_id = 0) const;  // of all games where it has none

    // By level, from the lowest. None until a server has told any; empty for a game that it didn't name.
    std::optional<std::vector<coin_threshold>> get_enable_join_coin_by_gameId(int game_id,
                                                                              bool buys_horses = false) const;

private:
    void take_task_switches(const nlohmann::json& answer);
    void take_icon_visibility(const nlohmann::json& answer);

    std::map<int, int> states;
    nlohmann::json icon_visible = nlohmann::json::object();
    std::optional<nlohmann::json> thresholds;
    bool hall_login_open = false;
};

inline feature_manager* g_feature_mgr = nullptr;

}  // namespace lumora
