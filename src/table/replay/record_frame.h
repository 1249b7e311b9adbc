// What every replay has around its game's own drawing: the seat panels with names, heads and scores, the
// room's number, and the controls of "record_controls", which it turns into requests to the stepper. Owned by
// the replay state.
#pragma once

#include "core/app/hooks.h"
#include "core/app/state_parts.h"
#include "table/replay/record_data.h"
#include "table/seats/seat_panels.h"

namespace lumora {

inline constexpr event<> notify_record_play_prev_bt{"notify_record_play_prev_bt"};
inline constexpr event<> notify_record_play_on_bt{"notify_record_play_on_bt"};
inline constexpr event<> notify_record_play_next_bt{"notify_record_play_next_bt"};
inline constexpr event<> notify_record_replace_to_hall{"notify_record_replace_to_hall"};

class record_frame final : public data {
public:
    explicit record_frame(replay_rules rules);

    // Fills the view's nodes, and starts playing once it is on the screen.
    void set_delegate(view& screen);

private:
    void show_seats();
    int panel_of(int view_id) const;
    void open_card(int panel);
    void wire_controls();
    void step(int state);
    void set_playing(bool yes);
    void light_play_button(bool yes);
    void leave();
    node* find(const std::string& name) const;
    void write(const std::string& name, const std::string& text) const;

    replay_rules rules;
    handle<view> delegate;
    std::optional<seat_panels> seats;
    bool is_clickdown = false;  // the play button is lit
};

// A folder's replay. Its view finds the recorded room in place, draws the opening table when it has opened
// and then hears the stepper.
template <class View, class... Arguments>
void show_replay(state_parts& parts, node& scene, const replay_rules& rules, Arguments&&... arguments) {
    auto& frame = parts.make<record_frame>(rules);
    parts.make<record_data>(rules);
    frame.set_delegate(parts.show<View>(scene, std::forward<Arguments>(arguments)...));
}

}  // namespace lumora
