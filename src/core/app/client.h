// Plain values that the whole client reads: which game and state it is in, where its servers are. Boot starts
// them afresh, so that nothing of one run reaches the next; those of the log-in end with the log-out.
#pragma once

#include "core/app/kinds.h"

namespace lumora {

// All that belongs to the player who is logged in, beside his record: user_logout() begins it anew.
struct log_in_values {
    int game_id = 10000100;                // current game, of GAME_IDS
    std::string game_src_id = "10000100";  // whose folder serves it

    int last_agId = 0;  // club and rule of his last table, 0 for none; written by way_back.h
    int last_ruleId = 0;

    bool hasRenzheng = false;           // the store channel vouches for his real name
    bool isBindSuccess = false;         // he has bound an inviter
    bool watch_user_sit_state = false;  // the watcher who comes back has a seat by now
    std::string shut_out_for;           // why a server has ended his session; see session/links/shut_out.h
    bool is_shut_out() const { return !shut_out_for.empty(); }

    // Held while he logs in and for as long as he is in: no other log-in is asked for then.
    std::shared_ptr<void> log_in_question;

    // Another one after each log-out: who holds it weakly learns that his question has outlived its player.
    std::shared_ptr<int> log_in = std::make_shared<int>();
};

struct client_values : log_in_values {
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

    bool Gps_states = false;        // location is on
    std::string Gps_posData = "0";  // longitude, latitude and address, URL-encoded

    std::set<std::string> limiteTrankList;  // layouts that have been opened

    bool isShowMallDlg = false;     // the shop is open; it says so itself
    bool isFirstNeedAgree = false;  // the first log-in screen has seen to the consent that stores want

    bool is_voice_playing = false;  // a player's own words, which no other sound may cover
    bool is_voice_recording = false;

    bool isGameLoadingTips = false;  // a room is being entered: from the request until its table shows
    bool g_check_reconnect = false;  // a table asks for itself again after a long absence
};

inline client_values g_client;

// Empties all that the process remembers under names of its own: these values, the player's record, his room,
// what his screens left, the players he met. Boot does it first and shutdown last.
void forget_run();

}  // namespace lumora
