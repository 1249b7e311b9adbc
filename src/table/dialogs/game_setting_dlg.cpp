/*
 * Ties the boxes and buttons of the settings dialog to the audio manager, the stored voice and the
 * table's events. opened() wires each group once, from the values that hold at that moment. The
 * operation given to the constructor decides whether the way out is shown and which event it
 * raises; leaving or dissolving is up to those who listen.
 */
#include "table/dialogs/game_setting_dlg.h"

#include "core/app/launch_tools.h"
#include "core/player/stored_settings.h"
#include "core/views/audio_manager.h"
#include "table/events.h"

namespace lumora::at_table {

namespace {

constexpr int offered_voices[] = {SOUND_SEX::man, SOUND_SEX::women, SOUND_SEX::c};

// The layout needs a node of this name, with an img_select inside, for each number in
// offered_voices.
std::string option(int voice) { return "select_voice_" + std::to_string(voice); }

}  // namespace

setting_view::setting_view(setting_operation operation) : operation(operation) { is_easebackout = true; }

void setting_view::opened() {
    set_text("version", "版本:" + Launcher::getGameVersion());
    on_press("bt_close_setting", [this] { remove(); });
    wire_sounds();
    wire_voices();
    wire_operation();
}

void setting_view::wire_sounds() {
    // Any volume but 0 ticks the box. Switching it off and on does not bring back the former
    // volume, which is not kept here.
    get<check_box>("bt_sound").set_checked(g_audio->get_effects_volume() != 0);
    on_check("bt_sound", [](bool on) {
        // Played before the change, so switching off still plays it at the old volume.
        g_audio->play_effects();
        g_audio->set_effects_volume(on ? 100 : 0);
    });
    get<check_box>("bt_music").set_checked(g_audio->get_music_volume() != 0);
    on_check("bt_music", [](bool on) {
        g_audio->play_effects();
        if (on)
            g_audio->set_music_open();
        else
            g_audio->set_music_volume(0);
    });
}

void setting_view::wire_voices() {
    mark_voice();
    for (const int voice : offered_voices)
        on_press(option(voice), [this, voice] {
            // Stored first, because mark_voice() reads the choice back from the store.
            Set_cur_game_voice_sex(voice);
            mark_voice();
        });
}

void setting_view::mark_voice() {
    for (const int voice : offered_voices)
        get(option(voice) + "/img_select").set_visible(voice == Get_cur_game_voice_sex());
}

void setting_view::wire_operation() {
    // With none, the button still gets the text and the event of leaving, but it is hidden.
    const bool dissolves = operation == setting_operation::dissolve;
    get("bt_op").set_visible(operation != setting_operation::none);
    set_text("bt_op", dissolves ? "申请解散" : "离开房间");
    on_press("bt_op", [this, dissolves] {
        remove();
        events().raise(dissolves ? ui_notify_check_dismiss : ui_notify_user_quit_room);
    });
}

}  // namespace lumora::at_table
