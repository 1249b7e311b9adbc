// Leads a new player through his first reward, a coin game and one of its levels, and keeps on the server how
// far he has come. It is switched off. Made by the launcher, as `g_guide_mgr`.
#pragma once

#include "core/app/data.h"
#include "engine/scene/events.h"
#include "session/entry/guide_triggers.h"

namespace lumora {

class node;

struct guide_prompt {
    int step = 0;
    int game_id = 0;  // that the player is to choose,
    int level = 0;    // and its level
};

inline constexpr event<guide_prompt> guide_select_hall_game{"guide_select_hall_game"};
inline constexpr event<guide_prompt> guide_select_coin_level{"guide_select_coin_level"};
inline constexpr event<guide_prompt> guide_new_user_reward{"guide_new_user_reward"};
inline constexpr event<guide_prompt> guide_new_user_reward_open{"guide_new_user_reward_open"};

class guide_manager final : public data {
public:
    guide_manager();
    ~guide_manager() override;

    bool g_guide_open = false;

    bool is_guide_open() const { return g_guide_open && is_running; }
    bool is_guide_complete() const;
    int current_step() const { return step; }

    void set_execute_step(int stored);  // where a player who has logged in had got to
    void handle_event(g_guide_event trigger);

    // A screen says that it shows, and is prompted if the step is its own.
    void check(const std::string& view_name);
    void guideCheckAction(node& screen, const std::string& view_name);  // a frame later

    void send_guide_step(int reached);
    void remove_guide();
    void guide_stop() { is_running = false; }

private:
    void step_event(int done);

    int step = 1;
    bool is_running = true;
    std::string last_view;
};

inline guide_manager* g_guide_mgr = nullptr;

}  // namespace lumora
