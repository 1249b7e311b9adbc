/*
 * Turns web answers into feature states, icon visibility and coin thresholds that can be read at
 * any time. The constructor's listener sorts successful answers by event name and hands them on to
 * be stored; the getters read only what is stored and never ask a server themselves. New icon
 * visibility is announced by an event, while liveness and thresholds change silently and are seen
 * at the next read.
 */
#include "hall/feature_manager.h"

#include "core/app/launch_tools.h"
#include "core/app/notify_center.h"
#include "core/player/way_back.h"
#include "core/wire/endpoints.h"
#include "core/wire/parse_number.h"
#include "core/wire/read_json.h"
#include "core/wire/web_query.h"
#include "hall/events.h"

namespace lumora {

using nlohmann::json;

namespace {

// In this edition servers switch neither.
constexpr bool follows_contest = false;
constexpr bool follows_turntable = false;

}  // namespace

// The first window that fits wins, and a time outside all three counts as not started, even in a
// gap between them. The joining window leaves out its bounds and the award window includes them:
// with joining from 100 to 200 and awards from 200 to 300, time 200 is already running.
int read_contest_state(const json& task) {
    const auto at = [&task](const char* key) { return read_number(task, key); };
    const double now = at("curTime");
    if (at("joinStartTime") < now && now < at("joinEndTime")) return contest_state::warm_up;
    if (at("awardStartTime") <= now && now <= at("awardEndTime")) return contest_state::running;
    if (at("cancelStartTime") < now && now < at("cancelEndTime")) return contest_state::ended;
    return contest_state::not_started;
}

// Features not listed here have no entry and read as 0, which is off.
feature_manager::feature_manager() : states{{features_id::mail, 1}, {features_id::first_charge, 1}} {
    listen(core_notify_http_response_successful, [this](const http_response& answer) {
        if (answer.event_name == "hall_task_switch") take_task_switches(answer.response_data);
        if (answer.event_name == "request_game_icon_visible") take_icon_visibility(answer.response_data);
        // An answer without data leaves the earlier thresholds in place.
        if (answer.event_name == "enable_join_coin_event" && has(answer.response_data, "data"))
            thresholds = read_list(answer.response_data, "data");
    });
    forget_way_back();  // every start begins in the lobby, not in the last club
    g_feature_mgr = this;
}

// Clears the pointer without asking whose it is, so an old manager must be gone before a new one
// is made.
feature_manager::~feature_manager() { g_feature_mgr = nullptr; }

int feature_manager::get_feature_state(int feature) const {
    const auto found = states.find(feature);
    return found == states.end() ? 0 : found->second;
}

void feature_manager::set_feature_state(int feature, int state) {
    states[feature] = feature == features_id::wealmall ? 0 : state;
}

void feature_manager::request_hall_task_switch(int type) {
    // An unknown type sends nothing. For all, the plain address goes out, without type or channel.
    if (type < hall_task_switch_type::all || type > hall_task_switch_type::hy) return;
    std::string url = hall_task_switch_url;
    if (type != hall_task_switch_type::all) url = with_query(url, {{"type", type}, {"channelId", channelId}});
    g_notifyer->request_http_event({.event_name = "hall_task_switch", .url = url});
}

void feature_manager::take_task_switches(const json& answer) {
    if (read_int(answer, "code") != 200) return;
    if (const json& contests = read_list(answer, "agentRankTasks"); follows_contest && !contests.empty()) {
        const int state = read_contest_state(contests.front());
        // A first look creates the entry as 0, so a contest that hasn't started raises no event;
        // only a change does.
        if (std::exchange(states[features_id::zbs], state) != state)
            events().raise(ui_notify_hall_zbs_state_update);
    }
    if (const auto state = find_int(answer, "luckyTaskSwitch"); follows_turntable && state) {
        set_feature_state(features_id::dzp, *state);
        events().raise(ui_notify_hall_dzp_state_update);
    }
    // An answer that doesn't name the switch leaves the state as it was.
    if (const auto state = find_int(answer, "livenessSwitch")) set_feature_state(features_id::active, *state);
}

// The document tells it for every channel; only this build's is kept.
void feature_manager::take_icon_visibility(const json& answer) {
    icon_visible = answer;
    // On channel 7, an entry "12": {"7": 1, "8": 0} becomes "12": 1. A game that doesn't name the
    // channel becomes null, which get_game_icon_visible() treats as missing. Keys that aren't
    // positive numbers stay whole.
    for (auto& [game, channels] : icon_visible.items())
        if (parse_number<int>(game).value_or(0) > 0 && channels.is_object())
            channels = channels.value(std::to_string(channelId), json());
    events().raise(ui_notify_game_icon_visible_update);
}

// The reference points into the stored document, which the next answer replaces, so it shouldn't
// be kept.
const json& feature_manager::get_game_icon_visible(int game_id) const {
    const auto found = icon_visible.find(std::to_string(game_id));
    return game_id <= 0 || found == icon_visible.end() || found->is_null() ? icon_visible : *found;
}

std::optional<std::vector<coin_threshold>> feature_manager::get_enable_join_coin_by_gameId(
    int game_id, bool buys_horses) const {
    if (!thresholds) return {};
    std::vector<coin_threshold> levels;
    for (const json& game : *thresholds) {
        if (read_int(game, "gameId") != game_id) continue;
        // Where a game is listed twice, the last entry counts.
        levels.clear();
        for (const std::string level : {"first", "second", "third"}) {
            // As ints, so that no product of theirs can overflow.
            const std::int64_t score = read_int(game, level + "BaseScore");
            // With a base score of 100, a maRate of 20 and a minimum of 3000, a player needs 3000
            // + 100 * 20 = 5000 coins with horses and 3000 without.
            const std::int64_t horses = buys_horses ? score * read_int(game, "maRate") : 0;
            levels.push_back({score, read_int(game, level + "MinCoin") + horses});
        }
    }
    return levels;
}

}  // namespace lumora
