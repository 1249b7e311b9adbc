// Folders, pictures and colours that many screens name, and the switches of this edition.
#pragma once

#include "engine/drawing/geometry.h"
#include "engine/system/files.h"

namespace lumora {

// The folders of this edition, below "hall/" and "game_res/".
inline const std::string hall_res_id = "hall_old";
inline const std::string game_res_id = "game_old";

// Where effects and voices lie; a pack's number follows. Kinds: "effects", "voice".
inline std::string hall_audio_res(const std::string& kind) { return "common/audio/" + kind + "/"; }
inline std::string game_audio_res(const std::string& kind) {
    return "game_res/" + game_res_id + "/audio/" + kind + "/";
}

// Pictures that were downloaded: heads, QR codes, activities.
inline std::filesystem::path custom_user_head_path() { return files().writable() / "head"; }

// Dialogs, buttons and signs: the sheet that every screen needs, the launch scene first.
inline constexpr const char* theme_sheet = "theme/theme.plist";

inline constexpr const char* HEAD_COMMON_URL = "common/load_img/common/hall_head_default.png";
inline constexpr const char* HEAD_MASK_URL = "common/load_img/common/hall_headimg.png";  // heads are round

namespace WIN_OR_LOSE_COLOR {
inline constexpr color win{233, 94, 94};
inline constexpr color lose{4, 148, 92};
}  // namespace WIN_OR_LOSE_COLOR

// The stronger pair of the lists of rounds and rooms.
inline constexpr color record_gain{255, 21, 21}, record_loss{4, 148, 18};

inline constexpr int backswallowed_tag = 10086;  // the layer that keeps touches from what lies behind

inline constexpr int APP_LEAVE_RECONECT_TIME = 30;  // seconds away after which a table is asked for again

inline constexpr bool g_is_show_diamons = false;  // room cards are called diamonds

// What a new installation starts with.
namespace game_initial_config {
inline constexpr int game_bg_index = 1;
inline constexpr int game_mj_style = 1;
}  // namespace game_initial_config

}  // namespace lumora
