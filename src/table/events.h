// The events of a table, whichever game is played at it. The frame has brought the room up to date before it
// raises one, and the common components have drawn it before a game's view hears it.
#pragma once

#include "core/events.h"
#include "core/player/table_values.h"
#include "session/events.h"
#include "session/messages/game_messages.h"

namespace lumora {

// ---- the frame

// The view stands, drawn from the stored room.
inline constexpr event<> notify_frame_init_ui_state{"notify_frame_init_ui_state"};

// What he asks for by a button or a box, but for another table, which has an event of its own.
inline constexpr event<wish_for> ui_notify_player_wishes{"ui_notify_player_wishes"};

// What the game server has said, once the frame has done its part; a game's data hears these.
inline constexpr event<const game_message*> notify_frame_game_message{"notify_frame_game_message"};
inline constexpr event<ws_response> notify_frame_game_json{"notify_frame_game_json"};

// For a view that wants them; none of ours does.
inline constexpr event<> ui_notify_show_game_info{"ui_notify_show_game_info"};    // table or round is another
inline constexpr event<> ui_notify_enterbackground{"ui_notify_enterbackground"};  // at a table on JSON frames
inline constexpr event<std::string> ui_notify_update_jackpot{"ui_notify_update_jackpot"};

// ---- what the server says alike in all games, on either carrier

inline constexpr event<room_user> ui_notify_enter_game{"ui_notify_enter_game"};
inline constexpr event<user_quit> ui_notify_quit_room{"ui_notify_quit_room"};     // another player
inline constexpr event<user_ready> ui_notify_game_ready{"ui_notify_game_ready"};  // one who has a seat
inline constexpr event<user_link> ui_notify_user_reconnect_room{"ui_notify_user_reconnect_room"};
inline constexpr event<user_link> ui_notify_app_state{"ui_notify_app_state"};
inline constexpr event<user_trusteeship> ui_notify_game_trusteeship{"ui_notify_game_trusteeship"};
inline constexpr event<user_recharge> ui_notify_pay_result{"ui_notify_pay_result"};
inline constexpr event<count_down> ui_notify_update_count_down{"ui_notify_update_count_down"};
inline constexpr event<> ui_notify_game_ready_start{"ui_notify_game_ready_start"};  // the deal is near
inline constexpr event<> ui_notify_net_delay{"ui_notify_net_delay"};                // a probe is back

// A refusal that needs no answer floats up from the middle.
inline constexpr event<std::string> ui_notify_open_msg_label{"ui_notify_open_msg_label"};

// ---- seats

struct user_named {
    int userId;
};

inline constexpr event<> notify_frame_update_user_state{"notify_frame_update_user_state"};  // draw them anew
inline constexpr event<> ui_notify_update_user_state{"ui_notify_update_user_state"};  // somebody away or back
inline constexpr event<portrait_press> notify_game_show_user_info{"notify_game_show_user_info"};

// The own seat was drawn anew, whether or not its trusteeship has changed.
inline constexpr event<> frame_notify_scene_trusteeship{"frame_notify_scene_trusteeship"};
inline constexpr event<> ui_notify_gameend_cancelauto{"ui_notify_gameend_cancelauto"};  // for everybody
inline constexpr event<user_named> ui_notify_user_trusteeship{"ui_notify_user_trusteeship"};
inline constexpr event<user_named> ui_notify_user_canel_trust{"ui_notify_user_canel_trust"};

// ---- the vote on dissolving the room

inline constexpr event<dismiss_vote> ui_notify_apply_dissolution{"ui_notify_apply_dissolution"};
inline constexpr event<dismiss_answer> ui_notify_user_isagree{"ui_notify_user_isagree"};
inline constexpr event<dismiss_result> ui_notify_dissolution_result{"ui_notify_dissolution_result"};
inline constexpr event<user_named> ui_notify_update_user_vote_state{"ui_notify_update_user_vote_state"};
inline constexpr event<> frame_notify_close_dissolution{"frame_notify_close_dissolution"};

// ---- chat

inline constexpr event<table_chat> ui_notify_user_chatting{"ui_notify_user_chatting"};  // but no voice
inline constexpr event<table_chat> ui_notify_user_chatting_robote{"ui_notify_user_chatting_robote"};  // local
inline constexpr event<table_chat> ui_notify_user_voice{"ui_notify_user_voice"};  // a slice of a clip
inline constexpr event<> frame_notify_close_chatting{"frame_notify_close_chatting"};

// ---- rounds and results

// A deal, or a re-entry that tells of one that was missed.
inline constexpr event<> ui_notify_round_begins{"ui_notify_round_begins"};

// The final result is due: it has come, and no round's result stands before it.
inline constexpr event<> ui_notify_game_round_over{"ui_notify_game_round_over"};

// ---- coin matches

inline constexpr event<> ui_notify_match_loading_show{"ui_notify_match_loading_show"};
inline constexpr event<> ui_notify_match_loading_hide{"ui_notify_match_loading_hide"};
inline constexpr event<> ui_notify_user_change_room{"ui_notify_user_change_room"};  // the player's wish
inline constexpr event<> ui_notify_user_ready{"ui_notify_user_ready"};  // a result is closed: get ready
inline constexpr event<> ui_notify_coin_not_enough{"ui_notify_coin_not_enough"};
inline constexpr event<> ui_notify_coingame_use_show{"ui_notify_coingame_use_show"};  // the round's fee

// ---- the settings dialogs

inline constexpr event<> frame_notify_close_setting{"frame_notify_close_setting"};
inline constexpr event<> ui_notify_check_dismiss{"ui_notify_check_dismiss"};
inline constexpr event<> ui_notify_user_quit_room{"ui_notify_user_quit_room"};
inline constexpr event<> ui_notify_open_game_gps{"ui_notify_open_game_gps"};

// ---- the device bar, each second

struct net_tick {
    int delay;  // milliseconds
};

inline constexpr event<net_tick> ui_notify_net_tick{"ui_notify_net_tick"};

}  // namespace lumora
