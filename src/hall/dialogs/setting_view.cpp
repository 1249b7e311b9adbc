/*
 * Shows the lobby's settings and hands each choice to the audio manager, the stored settings or
 * the launcher. opened wires the buttons; the sound switches and the rows of choices are drawn
 * once at the start and again after a press. Language and voice share offer_choice, which is given
 * a name prefix and the functions that read and store the value.
 */
#include "hall/dialogs/setting_view.h"

#include "core/app/hooks.h"
#include "core/app/launch_tools.h"
#include "core/app/notify_center.h"
#include "core/player/stored_settings.h"
#include "core/player/user_record.h"
#include "core/views/audio_manager.h"
#include "core/views/buttons.h"
#include "core/views/tell_player.h"
#include "engine/scene/image.h"
#include "host/device/lua_bridge.h"
#include "widgets/dialogs/pages.h"

namespace lumora {

namespace {

constexpr double effects_on = 100;
constexpr int music_slider = 1, effects_slider = 2;  // tags

void clear_cache() {
    const bool cleared = Launcher::clearCacheFile();
    // The result is copied into the timer's callback, which runs after this function has returned.
    // Nothing of the settings view is used there, so the view may be closed by then.
    the_clock().after(0.1, [cleared] {
        show_box(cleared ? "清除缓存成功，请退出APP重进！" : "清除缓存失败，点击确定后再重进",
                 cleared ? fairy_type::smile : fairy_type::cry, [] {
                     // Success and failure both end here, and the logout has to come before the
                     // exit.
                     user_logout();
                     hooks().phone.exit();
                 });
    });
}

}  // namespace

void setting_view::opened() {
    set_text("version", "版本:" + Launcher::getGameVersion());
    offer_sound();
    offer_choice("select_yuyan_", Get_cur_game_lang_type, Set_cur_game_lang_type);
    offer_choice("select_voice_", Get_cur_game_voice_sex, Set_cur_game_voice_sex);

    on_press("bt_close_setting", [this] { remove(); });
    on_press("bt_relogin", [] { g_notifyer->quit_to_login(); });
    on_press("bt_relogin_2", [] { g_lua_bridge->goToGPSSetting(); });
    on_press("bt_privacy", [this] { open_privacy_policy(root_node(), "隐私政策"); });
    on_press("bt_service", [this] { open_user_agreement(root_node(), "用户协议"); });
    on_press("bt_clear", [] {
        events().raise(ui_notify_open_msg_box, {.type = msgbox_type::confirm,
                                                .text = "是否清除更新缓存?\n(清除完后需要重启APP)",
                                                .confirm = clear_cache});
    });
}

void setting_view::offer_sound() {
    on_press("bt_sound", [this] {
        // A level in between is not remembered: from 40 a press gives 0, and the next one 100.
        g_audio->set_effects_volume(g_audio->get_effects_volume() != 0 ? 0 : effects_on);
        show_switches();
    });
    on_press("bt_music", [this] {
        if (g_audio->get_music_volume() != 0)
            g_audio->set_music_volume(0);
        else
            g_audio->set_music_open();
        show_switches();
    });
    for (const char* name : {"bt_mute", "bt_mute_2"})
        if (has(name)) on_press(name, [this] { mute(); });
    show_switches();
}

void setting_view::mute() {
    g_audio->set_music_enabled(false);
    g_audio->set_effects_enabled(false);
    for (const int tag : {music_slider, effects_slider})  // in a layout that has them
        if (auto* volume = dynamic_cast<slider*>(get("auto_bg").child(tag))) volume->set_percent(0);
    show_switches();
}

void setting_view::show_switches() {
    for (auto [name, volume] :
         {std::pair{"bt_sound", g_audio->get_effects_volume()}, {"bt_music", g_audio->get_music_volume()}})
        get<image>(name).show_picture(volume != 0 ? "c2_open.png" : "c2_close.png");
}

// A row's number is the value that it stands for.
void setting_view::offer_choice(const std::string& rows, int (*stored)(), void (*store)(int)) {
    // Rows are counted from 1 to the first name that is missing. A layout can add rows without a
    // change here, but must leave no gap: with 1, 2 and 4, the last is not wired.
    for (int value = 1; has(rows + std::to_string(value)); ++value)
        gt::addWidgetBtnTouchListener(get(rows + std::to_string(value)), [=, this] {
            // rows is copied into the handler, as the text it refers to is gone once opened
            // returns.
            store(value);
            mark_choice(rows, value);
        });
    mark_choice(rows, stored());
}

// Shows the mark of one row and hides the others. A value without a row, such as 0, leaves them
// all unmarked.
void setting_view::mark_choice(const std::string& rows, int chosen) {
    for (int value = 1; has(rows + std::to_string(value)); ++value)
        get(rows + std::to_string(value) + "/img_select").set_visible(value == chosen);
}

}  // namespace lumora
