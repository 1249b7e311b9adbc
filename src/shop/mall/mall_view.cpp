/*
 * Runs the shop's screen: it settles which tabs this build has, asks the server for the goods,
 * fits the layout to the screen and shows the balances. Requests return nothing to their callers;
 * the view redraws from the held list when ui_notify_update_shop is raised. Once the view is open,
 * cur_tab changes through set_view_type, which empties the grid and fills it again for the new
 * tab. While the shop stands, g_client.isShowMallDlg is set, and uninit() clears it and tells the
 * hall.
 */
#include "shop/mall/mall_view.h"

#include "core/app/client.h"
#include "core/app/profile.h"
#include "core/player/user_record.h"
#include "core/views/screen_adapter.h"
#include "core/views/tell_player.h"
#include "core/views/texts.h"
#include "engine/controls/layout.h"
#include "engine/controls/scrolling.h"
#include "host/device/lua_bridge.h"
#include "host/stores/channel_manager.h"
#include "session/web/balances.h"
#include "session/web/keep_true.h"
#include "shop/contact/sales_contact.h"
#include "shop/events.h"
#include "shop/exchange/exchange_record_view.h"
#include "widgets/dialogs/small_dialogs.h"
#include "widgets/lists/refilling.h"
#include "widgets/lists/tabs.h"

namespace lumora {

namespace {

constexpr float notch = 40, margin = 10;

const char* title_of(mall_tab tab) {
    return tab == mall_tab::room_cards ? "房卡" : tab == mall_tab::coins ? "金币" : "兑换";
}

// Buttons are numbered from 1 and positions from 0, so position 0 is bt_1.
std::string tab_button(std::size_t position) { return "bt_" + std::to_string(position + 1); }

}  // namespace

// Coins and exchange are there on every build; room cards go in front of them where the channel
// sells them, which makes coins bt_2 instead of bt_1. isAppstore holds on iOS for players whose
// VIP level is neither 1 nor 2, and it later picks the list that is asked for.
mall_view::mall_view(mall_tab index)
    : tabs{mall_tab::coins, mall_tab::exchange},
      cur_tab(index),
      isAppstore(the_profile().is_ios() && get_my_vip() != 1 && get_my_vip() != 2) {
    if (ChannelMgr->isChannelShopRoomCard()) tabs.insert(tabs.begin(), mall_tab::room_cards);
    // A tab this build lacks gives way to the first one: room cards asked for where they aren't
    // sold open the coins.
    if (std::ranges::count(tabs, index) == 0) cur_tab = tabs.front();
}

void mall_view::opened() {
    g_client.isShowMallDlg = stands = true;
    request_mall_list();

    listen(ui_notify_close_mall_view, [this] { remove(); });
    listen(ui_notify_turn_mall_view, [this](mall_tab tab) {
        // Requests for the tab already shown are dropped, so its cards and scroll position stay;
        // so are requests for tabs this build lacks.
        if (tab != cur_tab && std::ranges::count(tabs, tab) > 0) set_view_type(tab);
    });
    listen(ui_notify_update_shop, [this] { rearrange(area(), [this] { updateShopData(); }); });
    listen(ui_notify_update_coin, [this] { update_coin(); });
    listen(ui_notify_update_diamond, [this] { update_diamond(); });
    listen(ui_notify_update_ticket, [this] { update_liquan(); });
    // An exchange changes how many are left today, a number that comes only with the list, so the
    // list is asked for again.
    listen(ui_notify_ticket_exchange_success, [this] { request_mall_list(); });
    listen(ui_notify_show_exchange_history, [this] { open<exchange_record_view>(root_node()); });

    // Has to run before init_tabs(), which draws the first cards: the grid's height is worked out
    // from the area's size, and that is changed here.
    fit_screen();
    update_coin();
    update_diamond();
    update_liquan();
    init_tabs();
    init_links();
    // Uses request_goods() rather than request_mall_list(), so these later requests neither lock
    // the screen nor repeat the Apple check.
    keep_true(*this, [this] { request_goods(); });
}

void mall_view::uninit() {
    view::uninit();
    // Lets the farewell below happen once, and only for a shop that was really opened; a second
    // call stops here.
    if (!std::exchange(stands, false)) return;
    g_client.isShowMallDlg = false;
    if (g_client.CURRENT_SCENE == app_state::game) request_balances();  // in the hall the lobby asks
    events().raise(ui_notify_close_view_to_hall);
}

void mall_view::request_mall_list() {
    lock_screen(10);
    if (isAppstore) g_lua_bridge->apple_pay_check();
    request_goods();
}

// Android channels get the list of their own channel id. Other builds choose by mobileType: 2 when
// isAppstore holds, else 1.
void mall_view::request_goods() {
    if (ChannelMgr->isAndroidChannel())
        ask_web("request_mall_shopid", "api/getMallListByChannelId",
                {{"channelId", ChannelMgr->getShopChannelId()}});
    else
        ask_web("request_mall_shopid", "api/getMallList", {{"mobileType", isAppstore ? 2 : 1}});
}

scroll_view& mall_view::area() { return get<scroll_view>("scroll_content"); }

void mall_view::fit_screen() {
    node& harbour = get("img_harbour");
    // The background is widened to fill the screen but never shrunk: 1200 wide on a screen of 1500
    // gives a scale of 1.25.
    harbour.set_scale(std::max(1.f, winWidth() / harbour.size().width));

    // The side panel grows by the notch and the cards move right by as much. This must precede the
    // scale below, which starts from the area's x.
    if (is_iphonex()) {
        node& side = get("panel_side");
        side.set_size({side.size().width + notch, side.size().height});
        arrange_layout(side);
        area().set_x(area().position().x + notch);
    }
    if (ChannelMgr->isChannle(C_ID::yyb)) {  // which sells no room cards: the coins close the gap
        // Read before the move, since the coins take over the right edge of these bounds: that
        // edge less half the coins' own width is their new middle.
        const rect cards = get("user_diamonds").bounds();
        get("user_diamonds").set_visible(false);
        get("user_coins").set_x(cards.origin.x + cards.size.width - get("user_coins").size().width / 2);
    }
    if (is_ipa())
        for (const char* balance : {"user_coins", "user_diamonds", "bt_buy_liquan"})
            get(balance).set_scale(0.8f);

    // Four cards a row on every screen: narrow ones draw them smaller, and see more rows.
    const extent designed = area().size();
    // With a screen of 1000, an x of 190 and the margin of 10, the room is 800; an area designed
    // 1000 wide then gets a scale of 0.8. Dividing the size by the scale makes it 1000 wide
    // inside, which is drawn as 800, and keeps the drawn height as designed. On wider screens the
    // scale stays 1 and the area simply takes the whole room.
    const float room = winWidth() - area().position().x - margin,
                scale = std::min(1.f, room / designed.width);
    area().set_scale(scale);
    area().set_size({room / scale, designed.height / scale});
    area().on_scroll([this] { show_scroll_bar(); });
}

// ---- tabs

void mall_view::init_tabs() {
    for (std::size_t position = 0; position < tabs.size(); ++position) {
        node& tab = get(tab_button(position));
        tab.set_visible(true);
        name_tab(tab, title_of(tabs[position]));
        // Captures the position and looks the tab up on each press, which works because `tabs`
        // doesn't change after the constructor.
        on_press(tab.name(), [this, position] { set_view_type(tabs[position]); });
    }
    set_view_type(cur_tab);
}

void mall_view::set_view_type(mall_tab tab) {
    // Set first, because updateShopData() reads it to choose what to draw.
    cur_tab = tab;
    for (std::size_t position = 0; position < tabs.size(); ++position)
        mark_tab(get(tab_button(position)), tabs[position] == tab);
    // Cleared here as well as in clear_grid(): with no list held updateShopData() returns early,
    // and the old tab's cards would otherwise stay under the new title.
    area().content().remove_children();
    area().set_offset({});
    // Once the tab is drawn the bar is hidden, and it shows again when the player scrolls.
    updateShopData();
    get("scroll_bar").set_visible(false);
}

// ---- what else it leads to

void mall_view::init_links() {
    on_press("bt_close", [this] { remove(); });
    on_press("bt_buy_liquan", [this] { hooks().open.vouchers(root_node()); });
    on_press("label_tips", [this] { open<msg_shop_tips>(root_node()); });
    on_press("label_tips_record", [this] { open<exchange_record_view>(root_node()); });
    on_press("bt_buy_card", [this] { open<activity_buycard_view>(root_node()); });

    get("bt_buy_card").set_visible(the_profile().is_ios() && get_my_vip() == 0);
}

void mall_view::update_coin() { set_text("label_coins_count", format_coins(double(get_my_coin()))); }
void mall_view::update_diamond() { set_text("label_diamonds_count", std::to_string(get_my_diamond())); }
void mall_view::update_liquan() { set_text("label_liquan_count", gt::getMyTicketToMoney(get_my_ticket())); }

}  // namespace lumora
