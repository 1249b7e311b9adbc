// What the floor of the client tells everybody above it: boxes and locks, the application's coming and going,
// players' heads, and the buttons that every table has.
#pragma once

#include "core/app/kinds.h"
#include "engine/scene/events.h"

namespace lumora {

// ---- message boxes and locks

struct msg_box_data {
    msgbox_type type = msgbox_type::know;
    std::string text;
    std::string title = {};  // empty: the layout's own, as for the captions
    std::string okText = {};
    std::string cancelText = {};
    std::function<void()> confirm = {};
    std::function<void()> cancel = {};
    fairy_type fairy = fairy_type::smile;
    bool may_lapse = false;  // a question that ui_notify_question_lapses takes back
};

inline constexpr event<msg_box_data> ui_notify_open_msg_box{"ui_notify_open_msg_box"};
// A second slot, for a box that is the only way on: those of the first neither replace it nor are replaced.
inline constexpr event<msg_box_data> ui_notify_open_msg_box_1{"ui_notify_open_msg_box_1"};

// `show_ani`, of a lock and of what is sent to the game server.
namespace lock_look {
enum : int { unseen = 0, seen = 1, no_lock = 2 };  // seen: with animation and text
}

struct lock_request {
    std::string text = "请等待......";
    double timeout = 5;  // seconds
    int show_ani = lock_look::seen;
    std::string loading_name = {};
    bool is_strong = false;  // in the lobby only a strong unlock ends it
    bool isShowBg = false;   // dims a mahjong table
};

struct unlock_request {
    bool is_strong = false;
};

inline constexpr event<lock_request> ui_notify_lock_screen{"ui_notify_lock_screen"};
inline constexpr event<unlock_request> ui_notify_unlock_screen{"ui_notify_unlock_screen"};

// ---- the application is left, and comes back

inline constexpr event<> ui_notify_event_user_enterbackground{"ui_notify_event_user_enterbackground"};
inline constexpr event<> ui_notify_event_user_enterforeground{"ui_notify_event_user_enterforeground"};
inline constexpr event<> ui_notify_event_user_enterbackground_hall{
    "ui_notify_event_user_enterbackground_hall"};
inline constexpr event<> ui_notify_event_user_enterforeground_hall{
    "ui_notify_event_user_enterforeground_hall"};
inline constexpr event<> ui_notify_linkPage_open_scene{"ui_notify_linkPage_open_scene"};

// ---- players' heads

struct head_image {
    int user;
    std::string img_path;
};

struct head_address {
    int uid;
};

inline constexpr event<head_image> ui_notify_headimg_download_success{"ui_notify_headimg_download_success"};
inline constexpr event<head_address> ui_notify_update_new_head_url{"ui_notify_update_new_head_url"};

// ---- the buttons of a table's frame, and a replay that begins or rests

struct portrait_press {
    int response_data;  // the portrait's view
};

struct record_logic_state {
    int state;
};

inline constexpr event<> notify_frame_user_quit{"notify_frame_user_quit"};
inline constexpr event<> notify_frame_user_solution{"notify_frame_user_solution"};
inline constexpr event<> notify_frame_user_setting{"notify_frame_user_setting"};
inline constexpr event<> notify_frame_user_chatting{"notify_frame_user_chatting"};
inline constexpr event<> notify_frame_user_start_record{"notify_frame_user_start_record"};
inline constexpr event<> notify_frame_user_move_record{"notify_frame_user_move_record"};
inline constexpr event<> notify_frame_user_stop_record{"notify_frame_user_stop_record"};
inline constexpr event<> notify_frame_user_cancel_record{"notify_frame_user_cancel_record"};
inline constexpr event<> notify_frame_cancel_auto{"notify_frame_cancel_auto"};
inline constexpr event<portrait_press> notify_frame_show_user_info{"notify_frame_show_user_info"};
inline constexpr event<record_logic_state> notify_record_logic_set_state{"notify_record_logic_set_state"};

}  // namespace lumora
