/*
 * Builds the new state first, then leaves the old one and enters the new. Both steps run guarded,
 * and either may ask for another switch from inside, so each layer checks afterwards whether its
 * own target still stands and otherwise leaves the inner switch's result alone.
 */
#include "core/app/app_frame.h"

#include "core/app/client.h"
#include "core/app/hooks.h"
#include "core/app/notify_center.h"
#include "engine/system/guard.h"

namespace lumora {

bool state_machine::set_state(app_state id) {
    if (id == cur_state) return true;
    leave(id);
    if (cur_state != id) return true;  // leaving has led on to another one

    auto next = state_object.find(id);
    if (next == state_object.end()) return true;
    // This pointer keeps the state alive while it runs, even if a switch from inside drops it from
    // the map.
    const auto entering = cur_state_obj = next->second;
    const auto still_there = [&] { return cur_state_obj == entering; };  // it may lead on to another at once
    const bool entered = guarded("entering a state", [&] {
        entering->on_state_enter();
        if (still_there()) entering->on_state_in();
    });
    if (entered || !still_there()) return true;
    leave();
    return false;
}

void state_machine::leave(app_state next) {
    // Set before the exit runs, so that a switch asked for there finds no object to leave twice.
    const app_state left = std::exchange(cur_state, next);
    auto old = std::exchange(cur_state_obj, nullptr);
    if (!old) return;
    state_object.erase(left);
    guarded("leaving a state", [&] { old->on_state_exit(); });
}

app_frame::app_frame() { g_app_frame = this; }

app_frame::~app_frame() { g_app_frame = nullptr; }

void app_frame::run() { set_state(app_state::login); }

void app_frame::end() { machine.leave(); }

void app_frame::set_state(app_state id) {
    g_client.g_check_reconnect = false;
    auto object = make_state(id);
    if (!object) return;

    machine.register_state(id, object);
    g_client.CURRENT_SCENE = id;
    const bool entered = machine.set_state(id);
    // After a failed entry the machine stands at none, so `entered` has to be asked too, or the
    // way out below would be skipped.
    if (entered && machine.get_state() != id) return;  // the new state has led on to another one already
    current = id;
    current_object = std::move(object);
    hooks().heads.forget_requests();

    if (!entered) leave_broken_state();
}

void app_frame::leave_broken_state() {
    if (!g_notifyer) return;
    if (current == app_state::hall)
        g_notifyer->quit_to_login();
    else if (current != app_state::login)
        g_notifyer->replace_app_scene(app_state::hall);
}

}  // namespace lumora
