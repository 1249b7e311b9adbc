/*
 * The rest has no flag of its own: a used button carries a child under a fixed name, and as long
 * as that child exists refresh_talk_button paints the button grey and ignores touches. setBtnCD
 * adds the child and refreshes the button at both ends of the rest.
 */
#include "table/chat/cool_down.h"

#include "core/games/room_options.h"
#include "core/player/room_users.h"
#include "core/views/toast.h"
#include "engine/controls/controls.h"
#include "engine/scene/action.h"
#include "table/table_state.h"

namespace lumora {

namespace {

constexpr const char* wipe_name = "cool_down";
constexpr double rest = 10;  // seconds

void show_share(node& wipe, float percent) {
    const decoration calm;
    static_cast<radial_progress&>(wipe).set_percent(percent);
}

bool faces_are_forbidden() { return get_game_info().value("disableSticker") == OPEN_C::OPEN; }

}  // namespace

void setBtnCD(node& button, const std::string& mask) {
    if (node* running = button.child(wipe_name)) running->remove();
    auto& wipe = button.add<radial_progress>(mask);
    wipe.set_name(wipe_name);
    wipe.set_size(button.size());
    wipe.set_position({button.size().width / 2, button.size().height / 2});
    wipe.set_percent(0);
    wipe.run(sequence(progress(rest, 0, 100, show_share), call_with([&button](node& over) {
                          over.remove();
                          // The wipe must be gone before this, or the refresh would still find it
                          // and leave the button grey.
                          refresh_talk_button(button);
                      })));
    // Keeps the button's grey from tinting the wipe, which is its child.
    button.cascade_color(false);
    refresh_talk_button(button);
}

void refresh_talk_button(node& button) {
    const bool rests = button.child(wipe_name);
    button.set_color(rests ? color{128, 128, 128} : color{});
    button.set_touchable(!rests && get_mine_sitting_state());
}

bool talk_is_forbidden() { return g_game.chat.heeds_disableSticker && faces_are_forbidden(); }

// The order matters: refuses_faces shows the tip as it answers, so it is asked second.
bool refuses_talk() { return talk_is_forbidden() && refuses_faces(); }

bool refuses_faces() {
    if (faces_are_forbidden()) show_finish_tip("该房间设置了禁止发表情", 1);
    return faces_are_forbidden();
}

}  // namespace lumora
