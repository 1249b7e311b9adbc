/*
 * Fills the hooks of later_rooms with this room's connections, downloads and picture cache, so
 * that callers reach them without including their headers. open_session_room only stores
 * functions; the objects behind them are made when a make hook is called. The hooks for the two
 * links and for the protocol test their global pointer at each call, and so may run before the
 * link exists.
 */
#include "session/open.h"

#include "session/awards.h"
#include "session/common_data.h"
#include "session/game_messages.h"
#include "session/head_cache.h"
#include "session/network.h"
#include "session/push_network.h"
#include "session/update_manager.h"
#include "session/web_requests.h"

namespace lumora {

namespace {

// The connection may be asked for before it is there.
template <class Link>
void bring_link(later_rooms::connection& connection, Link*& link) {
    // The lambdas refer to the global pointer itself, not to its present value, so they follow it
    // when it is set or cleared later. The pointer passed in must therefore outlive the hooks; a
    // local one would leave them dangling. Without a link the state is unset.
    connection.state = [&link] { return link ? link->is_connect() : link_flag::unset; };
    connection.close = [&link] {
        if (link) link->ws_close();
    };
    connection.start_reconnect = [&link] {
        if (link) link->start_reconnect();
    };
}

void bring_heads(struct later_rooms::heads& heads) {
    heads.await_address = [](int user) { return HeadCacheMgr->await_address(user); };
    heads.address = [](int user) { return HeadCacheMgr->getHeadUrlByID(user); };
    heads.download = download_headimg;
    heads.forget_requests = [] {
        if (HeadCacheMgr) HeadCacheMgr->clearAllRequestIng();
    };
}

}  // namespace

void open_session_room(later_rooms& rooms) {
    struct game_side {
        net_work net;
        head_cache heads;
    };
    // One shared object owns both members. net is constructed before heads and destroyed after it,
    // so swapping the two would change that order.
    rooms.make.net = [] { return std::make_shared<game_side>(); };
    rooms.make.push_net = [] { return std::make_shared<push_network>(); };
    struct hall_side {
        update_manager updates;
        CommonData common;
    };
    rooms.make.update_mgr = [] { return std::make_shared<hall_side>(); };
    rooms.request_red_packets = gt::requestHbAwardData;
    bring_link(rooms.game_server, g_net);
    bring_link(rooms.center_server, g_push_net);
    bring_heads(rooms.heads);

    rooms.game_server.close_with_heart = [] {
        if (g_net) g_net->ws_close_with_heart();
    };
    rooms.set_proto_type = [](proto_type type) {
        if (g_net) g_net->set_proto_type(type);
    };
    rooms.load_schema = [](const std::string& folder) { return load_game_schema(folder); };
    rooms.http_request = http_request;
    rooms.http_download = http_download_request;
}

}  // namespace lumora
