/*
 * Runs the sliders for music and effects through one table of member pointers, and offers a vote
 * on dissolving the room and a change of table. opened() sets each slider from the current volume,
 * and slide() writes its moves back.
 */
#include "table/dialogs/zp_setting.h"

#include "core/player/room_users.h"
#include "core/views/audio_manager.h"
#include "core/views/tell_player.h"
#include "table/buttons/leaving.h"
#include "table/events.h"
#include "table/table_state.h"

namespace lumora {

namespace {

// Music and effects are set alike.
struct sound_kind {
    const char* slider;
    double (audio::*volume)() const;
    void (audio::*set_volume)(double);
    void (audio::*set_enabled)(bool);
    void (audio::*stop)();
};

// A further kind of sound needs only an entry here and a slider in the layout. The slide handlers
// keep references to these entries, which hold because the array lasts as long as the program.
constexpr sound_kind sound_kinds[] = {
    {"slider_music", &audio::get_music_volume, &audio::set_music_volume, &audio::set_music_enabled,
     &audio::stop_music},
    {"slider_effects", &audio::get_effects_volume, &audio::set_effects_volume, &audio::set_effects_enabled,
     &audio::stop_effects},
};

void slide(const sound_kind& kind, float percent) {
    audio& sound = *g_audio;
    // A slider at 40 sets 0.4, and opened() multiplies by 100 on the way back. During a voice chat
    // the volume is left alone, but a slider at 0 still disables and stops the sound.
    if (!voice_chat_is_busy()) (sound.*kind.set_volume)(percent / 100);
    if (percent > 0) return;
    (sound.*kind.set_enabled)(false);
    (sound.*kind.stop)();
}

}  // namespace

void zp_setting::opened() {
    listen(frame_notify_close_setting, [this] { remove(); });
    on_press("bt_close_setting", [this] { remove(); });
    on_press("bt_setting_dissolution", call_vote_or_ask_to_dissolve);
    on_press("bt_setting_change_room", [this] { change_room(); });
    for (const sound_kind& kind : sound_kinds) {
        get<slider>(kind.slider).set_percent(float((g_audio->*kind.volume)() * 100));
        on_slide(kind.slider, [&kind](float percent) { slide(kind, percent); });
    }
}

void zp_setting::change_room() {
    // The change itself is left to those who hear the event; a refusal shows the box and closes
    // the panel.
    if (table_is_idle() || get_mine_can_exit()) return events().raise(ui_notify_user_change_room);
    show_box("游戏中无法换桌", fairy_type::cry);
    remove();
}

}  // namespace lumora
