/*
 * Steps through a recording. Requests come in as notify_record_logic_set_state; obey passes them
 * on as notify_record_set_state and then moves cur_play_step or starts and stops the timer, whose
 * ticks call play_one_step. What is to be drawn leaves through show. The replay_rules decide where
 * the opening lies, how a step back works and what happens at the end.
 */
#include "table/replay/record_data.h"

#include "core/events.h"
#include "core/games/rule_texts.h"
#include "core/player/replay_content.h"
#include "core/player/room_users.h"
#include "core/wire/read_json.h"

namespace lumora {

namespace {

constexpr double RECORD_PLAY_INTERVAL_TIME = 1;
constexpr int not_started = -1;

}  // namespace

// Members are initialised in the order of their declaration: max_play_step is counted from
// content, which must stay declared before it.
record_data::record_data(const replay_rules& rules)
    : rules(rules),
      content(read_list(g_record_data, "content")),
      max_play_step(int(content.size())),
      playing([this](double) { play_one_step(); }, RECORD_PLAY_INTERVAL_TIME) {
    // Must come before parser_record_data, which reads the first entry.
    if (content.empty()) throw std::runtime_error("a replay without a recording");
    parser_record_data();
    stop_record();
    listen(notify_record_logic_set_state, [this](const record_logic_state& asked) { obey(asked.state); });
}

void record_data::uninit() {
    data::uninit();
    playing.stop();
}

void record_data::parser_record_data() {
    room_info room = room_from_json(content[0]);
    room.state = game_record_state::ready;
    set_room_info(std::move(room));
    g_room.max_user_count =
        rules.seats ? rules.seats : gt::getPlayerNumByIndex(get_game_info().find("peopleNum"));
    g_room.my_seat_pos = std::max(g_room.my_seat_pos, 0);  // who did not play looks over seat 0's shoulder
}

void record_data::obey(int state) {
    events().raise(notify_record_set_state, {state});
    // States without a case, such as jump, are passed on above and change nothing here.
    switch (state) {
        case game_record_state::play: return play_record();
        case game_record_state::pause: return playing.stop();
        case game_record_state::froward: return froward_record();
        case game_record_state::rewind: return rewind_record();
        case game_record_state::stop: return stop_record();
    }
}

void record_data::play_record() {
    // With first_step 2 the opening is 1: play from -1 goes to 1, and the first tick then shows
    // step 2.
    if (!started() || (rules.play_starts_over && (at_end() || cur_play_step == opening())))
        return_to_opening();
    if (!playing.running()) playing.run(false);
}

void record_data::play_one_step() {
    if (at_end()) return tell_of_end();
    ++cur_play_step;
    // The timer stops here already, but the last step is still shown below.
    if (rules.stops_with_last_step && at_end()) tell_of_end();
    show(notify_record_play_next_ui, false);
}

void record_data::froward_record() {
    if (at_end()) return tell_of_end();
    // From the unstarted place the first press only brings the opening table; the next one shows a
    // step.
    if (!started()) return return_to_opening();
    ++cur_play_step;
    show(notify_record_play_next_ui, true);
}

void record_data::rewind_record() {
    // From step 3, with first_step 2: shows_last_again shows 3 and moves to 2, while the other two
    // move to 2 and show it. One press later, stops_at_opening returns to the opening table, and
    // runs_past_opening moves to 1 and shows nothing.
    switch (rules.back) {
        case step_back::shows_last_again:
            if (!started()) return return_to_opening();
            if (cur_play_step > 1) show(notify_record_play_prev_ui, true);
            --cur_play_step;
            return;
        case step_back::stops_at_opening:
            if (cur_play_step <= rules.first_step) return return_to_opening();
            [[fallthrough]];
        case step_back::runs_past_opening:
            if (--cur_play_step > 1) show(notify_record_play_prev_ui, true);
    }
}

void record_data::stop_record() {
    playing.stop();
    cur_play_step = rules.back == step_back::stops_at_opening ? opening() : not_started;
}

bool record_data::started() const {
    // Running past the opening may reach 0, which still counts as started there; one more step
    // back gives -1, which doesn't.
    return cur_play_step >= (rules.back == step_back::runs_past_opening ? 0 : 1);
}

void record_data::return_to_opening() {
    cur_play_step = opening();
    events().raise(notify_record_clear_table_and_bet);
}

void record_data::tell_of_end() {
    playing.stop();
    events().raise(notify_record_set_state, {game_record_state::stop});
}

void record_data::show(event<record_step> how, bool by_hand) {
    // Steps count from 1 and the array from 0, so step 2 is content[1]. The place must be between
    // 1 and max_play_step here.
    events().raise(how, {content[cur_play_step - 1], cur_play_step, max_play_step, by_hand});
}

}  // namespace lumora
