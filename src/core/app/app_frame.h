// Keeps the client in one state at a time: log-in, hall, table, replay, or the offer to play again. Made by
// the launcher; after that only the notify center moves it.
#pragma once

#include "core/app/kinds.h"

namespace lumora {

// One stay in a state: made for a switch, entered and left once.
class state {
public:
    virtual ~state() = default;
    virtual void on_state_enter() = 0;
    virtual void on_state_in() {}
    virtual void on_state_exit() = 0;
};

std::shared_ptr<state> make_state(app_state id);  // null for what is no state

// Leaves the running state and enters the next one.
class state_machine {
public:
    void register_state(app_state id, std::shared_ptr<state> object) { state_object[id] = std::move(object); }
    // False when the new state could not be entered; what there was of it has ended.
    bool set_state(app_state id);
    void leave(app_state next = app_state::none);
    app_state get_state() const { return cur_state; }

private:
    std::map<app_state, std::shared_ptr<state>> state_object;
    std::shared_ptr<state> cur_state_obj;
    app_state cur_state = app_state::none;
};

class app_frame {
public:
    app_frame();
    ~app_frame();

    void run();  // into the log-in
    void end();  // leaves the running state for none

    // A switch to the running state leaves and enters nothing, but pending re-entries and requests are
    // forgotten.
    void set_state(app_state id);

    // An empty scene has no way out: from a table that can't be shown to the hall, from a hall to the log-in.
    void leave_broken_state();

    app_state cur_state() const { return current; }
    const std::shared_ptr<state>& current_state_obj() const { return current_object; }

private:
    state_machine machine;
    app_state current = app_state::none;
    std::shared_ptr<state> current_object;
};

inline app_frame* g_app_frame = nullptr;

}  // namespace lumora
