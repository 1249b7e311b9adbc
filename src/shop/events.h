// The events that begin with the shop: what it hears of balances and goods, and what it tells the lobby.
#pragma once

#include "core/views/dialogs.h"
#include "engine/scene/events.h"

namespace lumora {

// ---- balances; the new ones are in the player's record

inline constexpr event<> ui_notify_update_coin{"ui_notify_update_coin"};
inline constexpr event<> ui_notify_update_diamond{"ui_notify_update_diamond"};
inline constexpr event<> ui_notify_update_ticket{"ui_notify_update_ticket"};
inline constexpr event<> ui_notify_recharge{"ui_notify_recharge"};  // what he has paid in so far

// ---- the shop

inline constexpr event<> ui_notify_update_shop{"ui_notify_update_shop"};  // table_mall_shopid is new
inline constexpr event<mall_tab> ui_notify_turn_mall_view{"ui_notify_turn_mall_view"};  // the open one
inline constexpr event<> ui_notify_close_mall_view{"ui_notify_close_mall_view"};
inline constexpr event<nlohmann::json> ui_notify_update_wealmall{"ui_notify_update_wealmall"};
// A screen that covered the lobby has gone: shop, club or coin hall.
inline constexpr event<> ui_notify_close_view_to_hall{"ui_notify_close_view_to_hall"};

struct gift_receiver {
    int userId = 0;
    std::string nickname;
};
inline constexpr event<gift_receiver> ui_notify_mallsearch_user_succes{"ui_notify_mallsearch_user_succes"};

// ---- exchanging tickets

struct exchange_page;
// With the id of the goods. Unheard: the request has ended, and nobody knows whether it was booked.
inline constexpr event<int> ui_notify_ticket_exchange_success{"ui_notify_ticket_exchange_success"};
inline constexpr event<int> ui_notify_ticket_exchange_unheard{"ui_notify_ticket_exchange_unheard"};
inline constexpr event<> ui_notify_show_exchange_history{"ui_notify_show_exchange_history"};
inline constexpr event<exchange_page> ui_notify_query_exchangelist_success{
    "ui_notify_query_exchangelist_success"};

// ---- documents

inline constexpr event<> ui_notify_setting{"ui_notify_setting"};  // gt::settingResponse is new

}  // namespace lumora
