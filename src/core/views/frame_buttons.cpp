/*
 * Recognises buttons by the names of their nodes and turns touches on them into UI events. The
 * voice button goes its own way through all phases, because holding it records; the others act on
 * release. The result tells the caller whether the touch is used up.
 */
#include "core/views/frame_buttons.h"

#include "core/app/notify_center.h"
#include "core/player/room_users.h"
#include "core/views/audio_manager.h"

namespace lumora {

namespace {

constexpr std::string_view voice = "auto_bt_voice";
constexpr std::string_view chat = "auto_bt_chatting";
constexpr std::string_view portrait = "auto_user_portrait_";  // and its view
constexpr float voice_step = 20;  // how far a finger on the voice button moves before the table hears of it

bool tell(event<> what) {
    g_notifyer->notify_ui_event(what);
    return true;
}

bool click_and_tell(event<> what) {
    g_audio->play_effects();
    return tell(what);
}

}  // namespace

// Only press and release are reported as closed; moves and cancels get false even for a watcher.
bool frame_buttons::closed_to_watcher(const touch& what) {
    const std::string& name = what.target.name();
    const bool pressed = what.phase == touch::began || what.phase == touch::ended;
    return pressed && (name == voice || name == chat) && !get_mine_sitting_state();
}

bool frame_buttons::hears(const touch& what) {
    const std::string& name = what.target.name();
    if (name == voice) return hears_voice(what);
    if (what.phase != touch::ended) return false;

    static const std::unordered_map<std::string_view, event<>> releases{
        {"auto_bt_solution", notify_frame_user_solution},
        {"auto_bt_quit", notify_frame_user_quit},
        {"auto_bt_setting", notify_frame_user_setting},
        {chat, notify_frame_user_chatting},
        {"bt_cancel_auto", notify_frame_cancel_auto}};
    if (auto found = releases.find(name); found != releases.end()) return click_and_tell(found->second);

    // Exactly one digit may follow: "auto_user_portrait_3" sends 3, while "auto_user_portrait_12"
    // is too long. The result stays false, so the view can still act on the same touch.
    if (name.size() == portrait.size() + 1 && name.starts_with(portrait) && std::isdigit(name.back())) {
        g_audio->play_effects();
        g_notifyer->notify_ui_event(notify_frame_show_user_info, {name.back() - '0'});
    }
    return false;
}

bool frame_buttons::hears_voice(const touch& what) {
    switch (what.phase) {
        case touch::began: voice_from = what.at; return tell(notify_frame_user_start_record);
        case touch::ended: voice_from.reset(); return click_and_tell(notify_frame_user_stop_record);
        case touch::cancelled: voice_from.reset(); return tell(notify_frame_user_cancel_record);
        case touch::moved: break;
    }
    // Measured from the last reported spot, not from the last move: with a slow drag of 15 and
    // then 21 units, only the second is told, and counting starts anew there. Moves without a
    // press before them are swallowed in silence.
    if (!voice_from || distance(*voice_from, what.at) <= voice_step) return true;
    voice_from = what.at;
    return tell(notify_frame_user_move_record);
}

}  // namespace lumora
