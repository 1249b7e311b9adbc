/*
 * Walks a new player through four steps, each tied to a screen and to one trigger. A screen calls
 * check, which raises the current step's prompt if the step belongs to that screen; the player's
 * act comes in through handle_event, which moves on and checks the last screen again.
 * set_execute_step has to come first, since the starting step of 1 has no row in the table. While
 * g_guide_open is false, check prompts nothing and handle_event does not move on.
 */
#include "hall/dormant/guide_manager.h"

#include "core/games/catalogue.h"
#include "core/player/user_record.h"
#include "core/wire/read_json.h"
#include "engine/scene/node.h"
#include "engine/system/log.h"
#include "hall/feature_manager.h"
#include "session/events.h"
#include "session/web/ask.h"
#include "shop/events.h"
#include "shop/mall/wealmall_data.h"
#include "widgets/events.h"

namespace lumora {

namespace {

constexpr const char* saving = "send_sever_guide_step";
constexpr int open_reward = 39, take_reward = 40, choose_game = 50, choose_level = 60;

struct guide_step {
    const char* view;
    event<guide_prompt> raised;
    g_guide_event awaits;
    int next;  // 0 after the last
    guide_prompt prompt;
};

using enum g_guide_event;
constexpr guide_step steps[] = {
    {"hall_view", guide_new_user_reward_open, reward_price, take_reward, {open_reward}},
    {"hall_view", guide_new_user_reward, reward_price, choose_game, {take_reward}},
    {"hall_view", guide_select_hall_game, select_hall_game, choose_level, {choose_game, GAME_IDS::MENJ2}},
    {"hall_coins_view", guide_select_coin_level, select_coin_level, 0, {.step = choose_level, .level = 1}},
};

const guide_step* find_step(int number) {
    const auto found = std::ranges::find(steps, number, [](auto& each) { return each.prompt.step; });
    return found == std::end(steps) ? nullptr : found;
}

}  // namespace

guide_manager::guide_manager() {
    listen(core_notify_http_response_successful, [](const http_response& answer) {
        // The listener hears other requests' answers too, so it picks out its own by name. Without
        // a coin in it, the player's coins stay as they are.
        const auto coins =
            answer.event_name == saving ? find_integer(answer.response_data, "coin") : std::nullopt;
        if (!coins) return;
        set_my_coin_game(*coins);
        events().raise(ui_notify_update_coin);
    });
    g_guide_mgr = this;
}

guide_manager::~guide_manager() { g_guide_mgr = nullptr; }

bool guide_manager::is_guide_complete() const { return get_guide_step().value_or(0) > 0; }

// A reward that was saved as opened is not offered again.
void guide_manager::set_execute_step(int stored) {
    is_running = true;
    // Stored 0 starts at 39, 40 goes on to 50, and another number stands as it is. A stored 60 is
    // the finished guide: the loop below then reaches step_event(60), which stops it.
    step = stored == 0 ? open_reward : stored == take_reward ? choose_game : stored;
    for (const guide_step& each : steps)
        if (each.prompt.step <= step) step_event(each.prompt.step);
}

void guide_manager::handle_event(g_guide_event trigger) {
    const guide_step* current = is_guide_open() ? find_step(step) : nullptr;
    if (!current) return;
    if (current->awaits != trigger)
        return log_info("guide: step ", step, " does not wait for ", int(trigger));
    // The opened reward is saved at once. handle_event saves nothing more until step 60 is done,
    // so a player who leaves at 50 or 60 comes back with 40 and starts from 50.
    if (step == open_reward) send_guide_step(take_reward);
    step_event(step);
    remove_guide();
    if (current->next == 0) {
        guide_stop();
        return send_guide_step(step);
    }
    step = current->next;
    // The next step may be on the same screen: from 39 to 40 the prompt comes at once, while from
    // 50 to 60 it waits until hall_coins_view calls check.
    check(last_view);
}

void guide_manager::step_event(int done) {
    if (done != choose_level) return;
    if (get_charge_state() == 0 && g_wealmall_data->is_open_pay())
        g_feature_mgr->set_feature_state(features_id::wealmall, 1);
    guide_stop();
}

void guide_manager::check(const std::string& view_name) {
    last_view = view_name;
    const guide_step* current = is_guide_open() ? find_step(step) : nullptr;
    if (current && current->view == view_name) events().raise(current->raised, guide_prompt(current->prompt));
}

void guide_manager::guideCheckAction(node& screen, const std::string& view_name) {
    // view_name is copied, as the caller's text may be gone when the timer fires.
    screen.after(1. / 30, [this, view_name] { check(view_name); });
}

void guide_manager::send_guide_step(int reached) {
    ask_web(saving, "user/updateGuide", {{"guide", reached}});
}

void guide_manager::remove_guide() { events().raise(ui_notify_close_guide); }

}  // namespace lumora
