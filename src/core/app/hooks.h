// What the core asks of the modules that stand on it. Each of them fills in its part when the client boots,
// and none stays empty. Owned by the application and made anew with each boot.
#pragma once

#include "core/app/hook.h"
#include "core/app/kinds.h"

namespace lumora {

class data;
class node;
class state_parts;
struct granted;
struct http_event;
struct head_download;

// Whether a connection works: not opened yet in this run, open, or lost.
enum class link_flag { unset, up, down };

// Degrees on the earth.
struct geo_position {
    double longitude = 0;
    double latitude = 0;
};

// Something won or given.
struct award {
    int type = 0;  // good_type
    std::int64_t num = 0;
};

// What a state puts into its scene.
using stage = hook<void(state_parts&, node& scene)>;

// What a game's folder brings to its table.
struct game_folder {
    std::vector<int> game_musics;  // empty: the table has no music of its own
    stage table;
    stage replay;
};

struct module_hooks {
    // Process-wide objects that the launcher makes, in this order.
    struct singletons {
        using maker = hook<std::shared_ptr<void>()>;
        maker channel_manager;
        maker game_side;  // its connection, and the heads of those who play
        maker push_net, wealmall_data, guide_mgr;
        maker hall_side;  // the update manager, the deadline of an entry, the common data
        maker feature_mgr, mail_mgr, lua_bridge;
    } make;

    // The connections, as far as switching states closes or revives them.
    struct connection {
        hook<link_flag()> state;
        hook<void()> close;  // and give up on reconnecting
        hook<void()> start_reconnect;
    } center_server;
    struct game_connection : connection {
        hook<void()> close_with_heart;  // the link check goes on, and will reconnect
    } game_server;
    hook<void(proto_type)> set_proto_type;

    hook<void(http_event)> http_request;
    hook<void(head_download)> http_download;

    // Whose schema is in force on the game server's connection; false when the folder has none.
    hook<bool(const std::string& folder)> load_schema;

    hook<void()> request_red_packets;   // how many wait for the player
    hook<void(bool)> set_has_new_mail;  // as the log-in tells it
    hook<void(int step)> resume_guide;  // where the new player's guide had got to

    // Screens.
    hook<void()> launch;  // the first scene; it calls application::lanuch() when it is done
    stage login, hall, again;
    std::map<std::string, game_folder> games;  // by folder: "10000100", "20000040", ...

    struct dialogs {
        hook<void(node& root, int tab)> mall_view;
        hook<void(node& root)> identification_view;
        hook<void(node& root, const std::string& url, const std::string& title)> web_page;
        hook<void(node& scene, const granted& won)> reward_ani;  // flies into the balances
        hook<void(node& root)> vouchers;                         // the player's red-packet tickets
        hook<void(node& root)> club_view;
    } open;

    // Players' pictures, asked for by views.
    struct heads {
        // Asks for the address when it isn't known; whether it will come by ui_notify_update_new_head_url.
        hook<bool(int user)> await_address;
        hook<std::string(int user)> address;  // empty when the player has none
        hook<std::string(int user)> at_hand;  // the file, when nothing has to be fetched for it
        hook<void(int user, const std::string& url)> download;
        hook<void()> forget_requests;  // those on their way: a new screen may ask again
    } heads;

    // The phone.
    struct phone {
        hook<void()> exit;                                       // ends the app
        hook<double(geo_position, geo_position)> calc_distance;  // kilometres
        hook<void(const std::string& user)> crash_report_user;
        hook<void(const std::string& error, const std::string& trace)> crash_report;
    } phone;

    // Scripted chat of coin matches, which has to know who sits where.
    struct robots {
        hook<void()> clearPlayer;
        hook<void(int seat, int user)> addSeatId;
        hook<void(int seat)> removeSeatId;
    } robots;

    // The store channel.
    struct channel {
        hook<void()> loginOut;
        hook<bool()> is_huawei;
        hook<bool()> is_real_name_by_sdk;
        hook<bool()> has_real_name;
        hook<void(std::function<void()> fallback)> open_real_name;
    } channel;
};

module_hooks& hooks();

}  // namespace lumora
