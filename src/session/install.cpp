/*
 * Fills module_hooks with factories and callbacks through which its callers reach the connections,
 * the head pictures and web requests. The connections are not built here but when a make factory
 * runs. Until then the callbacks find a null global pointer and mostly do nothing, so they can be
 * set before the objects exist.
 */
#include "session/install.h"

#include "core/app/application.h"
#include "session/entry/entry_deadline.h"
#include "session/entry/update_manager.h"
#include "session/links/network.h"
#include "session/links/push_network.h"
#include "session/messages/game_messages.h"
#include "session/web/awards.h"
#include "session/web/common_data.h"
#include "session/web/head_cache.h"
#include "session/web/picture_cache.h"
#include "session/web/positions.h"
#include "session/web/routes.h"
#include "session/web/web_requests.h"

namespace lumora {

namespace {

// The connection may be asked for before it is there.
template <class Link>
void bring_link(module_hooks::connection& connection, Link*& link) {
    // Captures the global pointer by reference, not its value: g_net and g_push_net are set by
    // constructors that run later and go back to null in the destructors. A copy taken now would
    // stay null for good.
    connection.state = [&link] { return link ? link->is_connect() : link_flag::unset; };
    connection.close = [&link] {
        if (link) link->ws_close();
    };
    connection.start_reconnect = [&link] {
        if (link) link->start_reconnect();
    };
}

void bring_heads(struct module_hooks::heads& heads) {
    heads.await_address = [](int user) { return HeadCacheMgr->await_address(user); };
    heads.address = [](int user) { return HeadCacheMgr->getHeadUrlByID(user); };
    heads.at_hand = [](int user) { return HeadCacheMgr->at_hand(user); };
    heads.download = download_headimg;
    heads.forget_requests = [] {
        if (HeadCacheMgr) HeadCacheMgr->clearAllRequestIng();
    };
}

}  // namespace

void install_session(module_hooks& hooks) {
    // Members are built in this order and destroyed in reverse, so net outlives heads. Only one
    // may live at a time, since any net_work's destructor sets g_net to null.
    struct game_side {
        net_work net;
        head_cache heads;
    };
    hooks.make.game_side = [] { return std::make_shared<game_side>(); };
    hooks.make.push_net = [] { return std::make_shared<push_network>(); };
    struct hall_side {
        update_manager updates;
        entry_deadline deadline;
        CommonData common;
    };
    hooks.make.hall_side = [] { return std::make_shared<hall_side>(); };
    hooks.request_red_packets = gt::requestHbAwardData;
    bring_link(hooks.game_server, g_net);
    bring_link(hooks.center_server, g_push_net);
    bring_heads(hooks.heads);

    // Unlike close, this leaves the link check running, which finds the socket down and starts to
    // reconnect.
    hooks.game_server.close_with_heart = [] {
        if (g_net) g_net->ws_close_with_heart();
    };
    // Without a connection the type is dropped, and a net_work made later starts with json.
    hooks.set_proto_type = [](proto_type type) {
        if (g_net) g_net->set_proto_type(type);
    };
    hooks.load_schema = [](const std::string& folder) { return load_game_schema(folder); };

    // Made now, since the modules behind this one enter their routes when they are installed.
    enter_picture_routes(the_application().keep(std::make_shared<route_table>()));
    enter_position_route();
    hooks.http_request = http_request;
    hooks.http_download = http_download_request;
}

}  // namespace lumora
