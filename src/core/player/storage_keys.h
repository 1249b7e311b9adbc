// Where small values lie in the settings store. Files of players who update depend on these texts.
#pragma once

namespace lumora {

inline constexpr const char* initial_user_key = "initial_user";  // 1 once the first start stored its styles
inline constexpr const char* LAST_GAME_ID_CACHE = "LAST_GAME_ID_CACHE";

// ---- sound; packs are numbered folders

inline constexpr const char* custom_music_enabled_key = "Music_Enabled";
inline constexpr const char* custom_effects_enabled_key = "Effects_Enabled";
inline constexpr const char* custom_hall_effects_key = "hall_Effect_Id";
inline constexpr const char* custom_hall_music_key = "hall_Music_Id";
inline constexpr const char* custom_hall_voice_key = "hall_Voice_Id";
inline constexpr const char* custom_game_effects_key = "game_Effect_Id";
inline constexpr const char* custom_game_music_key = "game_Music_Id";
inline constexpr const char* custom_game_voice_key = "game_Voice_Id";
inline constexpr const char* sound_select_cache = "sound_select_cache";    // SOUND_SELECT
inline constexpr const char* sound_new_sex_cache = "sound_new_sex_cache";  // SOUND_SEX

// ---- styles; each game has its own, see game_key()

inline constexpr const char* custom_mj_bg_index_key = "mj_bg_id";
inline constexpr const char* custom_mj_card_index_key = "mj_card_id";
inline constexpr const char* custom_hand_mj_index_key = "hand_mj_id";
inline constexpr const char* custom_zp_card_index_key = "zp_card_id";
inline constexpr const char* custom_zp_bg_index_key = "zp_bg_id";

// ---- the saved log-in

inline constexpr const char* login_userType_key = "login_userType";  // LOGIN_TYPE
inline constexpr const char* login_openid_key = "login_openid";
inline constexpr const char* Login_time_key = "Login_time";  // seconds since 1970; "0" after a log-out
inline constexpr const char* phone_key = "phone";
inline constexpr const char* bind_userId_key = "bind_userId";  // whose phone it is
inline constexpr const char* last_my_uid_cache = "last_my_uid_cache";

// ---- the lobby

inline constexpr const char* creator_back_to_hall = "creator_back_to_hall";  // 1 after a room of one's own

// ---- the last club

inline constexpr const char* last_agId_key = "last_agId";
inline constexpr const char* last_ruleId_key = "last_ruleId";
inline constexpr const char* last_club_agid_key = "last_club_agid";  // the one that the club lobby enters

}  // namespace lumora
