// What is told about games' packages. No screen of this edition listens.
#pragma once

#include "session/events.h"

namespace lumora {

// ---- versions

enum class package_state { current = 0, to_update = 1, to_download = 2 };

struct package_states {
    std::map<int, package_state> state;  // by game
};

struct package_wanted {
    int game_id;
    std::string game_ver;
};

struct package_size {
    double size;  // megabytes
};

struct silent_install {
    int total;
    int index;  // from 1
};

// Its payload is the `info`: a version for each game's id.
inline constexpr event<nlohmann::json> notify_game_update_version{"notify_game_update_version"};
inline constexpr event<package_states> ui_notify_game_update_state{"ui_notify_game_update_state"};
inline constexpr event<package_wanted> ui_notify_game_need_update{"ui_notify_game_need_update"};
inline constexpr event<package_size> ui_notify_update_size{"ui_notify_update_size"};
inline constexpr event<silent_install> ui_notify_default_game_download{"ui_notify_default_game_download"};
inline constexpr event<game_update_check> ui_notify_game_update_complete{"ui_notify_game_update_complete"};
inline constexpr event<> ui_notify_request_state_url{"ui_notify_request_state_url"};

// ---- one download

struct package_progress {
    int progress;  // percent
    int gameid;
};

struct update_status {
    std::string desc;
};

struct package_of {
    int gameid;
};

inline constexpr event<package_progress> ui_notify_download_game_progress{"ui_notify_download_game_progress"};
inline constexpr event<update_status> ui_notify_download_game_desc{"ui_notify_download_game_desc"};
inline constexpr event<package_of> notify_update_game_comlete{"notify_update_game_comlete"};
inline constexpr event<package_of> notify_game_update_faild{"notify_game_update_faild"};

}  // namespace lumora
