// What the activities tell lobby and tables. The answers that only one dialog hears are declared beside its
// records.
#pragma once

#include "engine/scene/events.h"

namespace lumora {

// The player wants to the coin matches of his quick-start game.
inline constexpr event<> ui_notify_open_play_coin_game{"ui_notify_open_play_coin_game"};

// Something was collected: the red dots are to be asked for again.
inline constexpr event<> ui_notify_update_taskred_dot{"ui_notify_update_taskred_dot"};
inline constexpr event<> ui_notify_update_signred_dot{"ui_notify_update_signred_dot"};
inline constexpr event<> ui_notify_update_invited_dot{"ui_notify_update_invited_dot"};

inline constexpr event<> ui_notify_user_bindcode_success{"ui_notify_user_bindcode_success"};  // to a union
// The whole answer.
inline constexpr event<nlohmann::json> ui_notify_getuser_info_success{"ui_notify_getuser_info_success"};

// What qrcode.json offers for sharing the game. An empty text is not given.
struct share_document {
    std::string headShare;  // a picture that is shared as it is
    std::string img;        // thumbnail of the link
    std::string gameCode;   // the game's QR picture
    std::string link;
    std::string title;
    std::string content;
    const node* asked_by = nullptr;  // everybody hears the answer; who asked for it shares
};
inline constexpr event<share_document> ui_notify_qrcode_addr{"ui_notify_qrcode_addr"};

namespace gt {
inline bool isBindSuccess = false;  // the player has bound an inviter since the client started
}

}  // namespace lumora
