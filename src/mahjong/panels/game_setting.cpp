/*
 * Lets the player change the look, language, voice and sound of his table. opened() describes each
 * group of buttons by a getter, a setter and, for looks, an event, and the same code then serves
 * every group. The dialog keeps no setting itself: a press writes through the setter, and the
 * marks are drawn again from the getter.
 */
#include "mahjong/panels/game_setting.h"

#include "core/player/stored_settings.h"
#include "core/views/audio_manager.h"
#include "mahjong/events.h"
#include "table/events.h"

namespace lumora::mahjong {

void game_setting::opened() {
    offer({"table", 3, get_user_mj_game_background, set_user_mj_game_background, mj_bg_change_style});
    offer({"mj", 3, get_user_mj_style, set_user_mj_style, mj_change_style});
    offer({"style", 2, get_user_hand_mj_style, set_user_hand_mj_style, mj_change_style});
    // No event is given for language and voice, so choosing one leaves the dialog open.
    offer({"select_lang_", 2, Get_cur_game_lang_type, Set_cur_game_lang_type});
    offer({"select_voice_", 3, Get_cur_game_voice_sex, Set_cur_game_voice_sex});
    add_switch("bt_music", g_audio->get_music_volume(),
               [](bool on) { g_audio->set_music_volume(on ? 1 : 0); });
    add_switch("bt_sound", g_audio->get_effects_volume(),
               [](bool on) { g_audio->set_effects_volume(on ? 100 : 0); });

    on_press("bt_close_setting", [this] { remove(); });
    listen(frame_notify_close_setting, [this] { remove(); });
}

void game_setting::offer(const choice& among) {
    setViewSelect(among);
    // The handler keeps a copy of among, since the reference is to a temporary of opened() that is
    // gone when a press comes.
    for (int value = 1; value <= among.count; ++value)
        on_press(among.name + std::to_string(value), [this, among, value] { choose(among, value); });
}

void game_setting::choose(const choice& among, int value) {
    // Pressing what is already chosen neither stores it again nor closes the dialog.
    if (value == among.get()) return;
    among.set(value);
    setViewSelect(among);
    if (!among.look_changed) return;
    events().raise(*among.look_changed);
    remove();
}

void game_setting::setViewSelect(const choice& among) {
    for (int value = 1; value <= among.count; ++value)
        get(among.name + std::to_string(value) + "/img_select").set_visible(value == among.get());
}

void game_setting::add_switch(const std::string& name, double volume, std::function<void(bool)> set) {
    // Set before the handler is bound, so showing the present state does not run it.
    get<check_box>(name).set_checked(volume != 0);
    on_check(name, [set = std::move(set)](bool on) {
        g_audio->play_effects();
        set(on);
    });
}

}  // namespace lumora::mahjong
