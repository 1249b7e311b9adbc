// Plain values that the whole client reads: which game and state it is in, where its servers are. Boot starts
// them afresh, so that nothing of one run reaches the next.
#pragma once

#include "core/app/kinds.h"

namespace lumora {

struct client_values {
    int game_id = 10000100;                // current game, of GAME_IDS
    std::string game_src_id = "10000100";  // whose folder serves it
    app_state CURRENT_SCENE = app_state::none;

    std::string SOCKET_URL;                   // center server
    std::string PHP_URL;                      // web API
    std::string Domain_url;                   // documents and packages
    std::string java_path = "marble_lagoon";  // their folder there

    // Pages that the entry configuration has named; empty ones fall back on the build's.
    std::string UserAgreementUrl;
    std::string PrivacyUrl;
    std::string CourseUrl;
    std::string ReportUrl;
    std::string PromotionUrl;
    std::string shareUrl;

    int last_agId = 0;  // club and rule of the last entry; 0 none
    int last_ruleId = 0;

    bool Gps_states = false;        // location is on
    std::string Gps_posData = "0";  // longitude, latitude and address, URL-encoded

    bool hasRenzheng = false;  // the store channel vouches for the player's real name; ends with the log-out
    std::set<std::string> limiteTrankList;  // layouts that have been opened

    bool isShowMallDlg = false;     // the shop is open; it says so itself
    bool isFirstNeedAgree = false;  // the first log-in screen has seen to the consent that stores want

    bool is_voice_playing = false;  // a player's own words, which no other sound may cover
    bool is_voice_recording = false;

    bool isGameLoadingTips = false;  // a room is being entered: from the request until its table shows
    bool g_check_reconnect = false;  // a table asks for itself again after a long absence
    bool g_game_over = false;        // the final result of the table is in
    bool g_no_again = false;         // declined to play again with the same players
};

inline client_values g_client;

// Empties all that the process remembers under names of its own: these values, the player's record, his room,
// what his screens left, the players he met. Boot does it first and shutdown last.
void forget_run();

}  // namespace lumora
