// The stepper of every game's replay: makes the recorded room the room of the process, keeps the place in the
// recording and hands the view one entry at a time. Owned by the replay state.
#pragma once

#include "core/app/data.h"
#include "core/app/timer.h"
#include "table/replay/replay_rules.h"

namespace lumora {

struct record_state_notice {
    int state;  // game_record_state
};

struct record_step {
    const nlohmann::json& cur_step_data;
    int cur_play_step;
    int max_play_step;
    bool by_hand;  // asked for by a button, not by playing
};

// Every request before it is carried out, and `stop` at the end of the recording.
inline constexpr event<record_state_notice> notify_record_set_state{"notify_record_set_state"};
// The place is at the opening table again.
inline constexpr event<> notify_record_clear_table_and_bet{"notify_record_clear_table_and_bet"};
inline constexpr event<record_step> notify_record_play_next_ui{"notify_record_play_next_ui"};
inline constexpr event<record_step> notify_record_play_prev_ui{"notify_record_play_prev_ui"};

class record_data final : public data {
public:
    // Throws without a recording. The room's `play` is the first entry, as JSON.
    explicit record_data(const replay_rules& rules);
    void uninit() override;

private:
    void parser_record_data();
    void obey(int state);

    void play_record();
    void play_one_step();
    void froward_record();
    void rewind_record();
    void stop_record();

    bool started() const;
    bool at_end() const { return cur_play_step >= max_play_step; }
    int opening() const { return rules.first_step - 1; }
    void return_to_opening();
    void tell_of_end();
    void show(event<record_step> how, bool by_hand);

    replay_rules rules;
    nlohmann::json content;
    int max_play_step;
    int cur_play_step = 0;
    timer playing;
};

}  // namespace lumora
