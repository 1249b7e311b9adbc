/*
 * Asks for the player's rank on opening, and builds the tabs only when the answer comes. Answers
 * arrive as events, which opened() ties to the methods that show them, while set_layer() starts
 * whatever the newly chosen tab needs. Name cards are kept between visits to their tabs, but the
 * lists of people are emptied on each change. The agreement may be a web page on top, which has to
 * be closed explicitly.
 */
#include "activities/union/aliance_main.h"

#include "activities/side_tabs.h"
#include "activities/union/aliance_share.h"
#include "core/app/build_settings.h"
#include "core/app/client.h"
#include "core/app/profile.h"
#include "core/player/user_record.h"
#include "core/views/tell_player.h"
#include "engine/controls/scrolling.h"
#include "engine/screen.h"
#include "login/web_page.h"
#include "session/web/ask.h"
#include "session/web/picture_cache.h"
#include "widgets/sharing/copying.h"
#include "widgets/sharing/sharing.h"

namespace lumora {

namespace {

// Read at tab - 1, so the order must follow the enum: income is 1 and takes the first title.
constexpr const char* tab_titles[] = {"推广数据", "我的合伙人", "我的成员",
                                      "我的上级", "我的名片",   "推广协议"};

}  // namespace

void AlianceMain::opened() {
    listen(ui_notify_getunion_userinfo_success, [this](int rank) {
        set_my_salesStaff(rank);
        initTabBtns();
    });
    listen(ui_notify_getunion_profit_success,
           [this](const union_income& told) { refesh_myunion_profit(told); });
    listen(ui_notify_exchange_diamondPoint_success, [this] { request_income(); });
    listen(ui_notify_get_mycard_success, [this](const name_card& card) { show_card(own_card, card); });
    listen(ui_notify_get_parentcard_success, [this](const name_card& card) { show_card(parent_card, card); });
    listen(ui_notify_get_mypartner_success, [this](const union_page& came) { take_page(partners, came); });
    listen(ui_notify_getunderline_member_success,
           [this](const union_page& came) { take_page(members, came); });
    listen(ui_notify_set_vip_success, [this](int userId) { promoted(userId, false); });
    listen(ui_notify_set_partner_success, [this](int userId) { promoted(userId, true); });

    on_press("bt_close", [this] { remove(); });
    // Both lists are set up before the rank is known, whether or not it has their tabs, because
    // set_layer() reloads both on each change.
    set_up_list(partners);
    set_up_list(members);
    lock_screen(10);
    ask_web("aliance_getunion_userinfo_event", "api/union/getUnionUserInfo");
}

void AlianceMain::uninit() {
    view::uninit();
    // Leaving while the agreement is open must close its web page too, which is done through the
    // phone and not through this view.
    close_agreement();
}

// ---- tabs

void AlianceMain::initTabBtns() {
    // Starts with all six and takes away by rank: a partner loses partners, a promoter loses
    // parent_card, and a plain member keeps just the two cards. An unlisted rank keeps all.
    std::vector<tab> tabs = {income, partners, members, parent_card, own_card, agreement};
    switch (get_my_salesStaff()) {
        case union_rank::member: tabs = {parent_card, own_card}; break;
        case union_rank::partner: std::erase(tabs, partners); break;
        case union_rank::promoter: std::erase(tabs, parent_card); break;
    }

    auto& list = get<list_view>("listview_tab");
    // Without this, a second rank event would add the tabs again below the old ones.
    list.clear_items();
    for (const tab one : tabs)
        add_side_tab(list, get("tab_btn_clone"), one, tab_titles[one - 1], [this, one] { set_layer(one); });
    set_layer(tabs.front());
}

void AlianceMain::set_layer(tab chosen) {
    close_agreement();
    for (auto& [of, held] : lists) {
        // Cleared before the reload, because the list takes its row count from these records.
        held.records.clear();
        held.list->reload_data();
    }
    for (int one = income; one <= agreement; ++one) page(tab(one)).set_visible(one == chosen);
    mark_side_tabs(get<list_view>("listview_tab"), chosen);
    set_text("label_title", tab_titles[chosen - 1]);

    switch (chosen) {
        case income: return request_income();
        // Only these two tabs have an entry in lists, so at() finds one here.
        case partners:
        case members: return lists.at(chosen).list->start();
        case parent_card:
        case own_card: return open_card(chosen);
        case agreement: return open_agreement();
    }
}

// ---- name cards

void AlianceMain::open_card(tab of) {
    // A kept card is used again only if it has a qrCodeImg; otherwise it is asked for anew.
    // Testing contains() first keeps [] from adding an empty card.
    if (cards.contains(of) && !cards[of].qrCodeImg.empty()) return show_card(of, cards[of]);
    lock_screen(10);
    // Both cards come from one path. The request id decides which part of the answer relay_card()
    // reads.
    ask_web(of == own_card ? "aliance_get_mycard_info" : "aliance_get_parentcard_info",
            "api/union/getMyCardInfo");
}

void AlianceMain::show_card(tab of, const name_card& card) {
    // When open_card() passes the kept card, this assigns it to itself, which changes nothing.
    cards[of] = card;
    node& shown = page(of);
    get(shown, "panel_card").set_visible(true);
    write_name_card(shown, card, get_my_salesStaff());
    show_portrait(get<image>(shown, "im_head"), card.userId);

    auto& code = get<image>(shown, "img_qr_code");
    // Hidden before the picture is fetched, so that an earlier code is not seen with a new card.
    code.set_visible(false);
    show_cached_picture(code, picture_of::union_card, card.qrCodeImg);

    // The line is worked out now and held by value, since the card is only a reference and may be
    // gone when the button is pressed.
    on_press(shown.name() + "/bt_copy",
             [line = card.invite_line(get_my_salesStaff())] { copy_and_tell(line); });
    on_press(shown.name() + "/bt_img_share", [this, card] {
        if (card.qrCodeImg.empty()) return show_finish_tip(no_share_picture, 1);
        open<AlianceShare>(root_node(), card);
    });
}

// ---- the agreement

void AlianceMain::open_agreement() {
    const std::string address =
        g_client.PromotionUrl.empty() ? the_build().default_promotion_url : g_client.PromotionUrl;
    // On a desktop the address is handed to the_screen(), and the flag stays false because there
    // is no page here to close.
    shows_agreement = !the_profile().is_desktop();
    if (shows_agreement)
        show_web_page_in(get("view_clone"), address);
    else
        the_screen().open_address(address);
}

void AlianceMain::close_agreement() {
    // The flag is cleared as it is read, so set_layer() and uninit() may both call this and the
    // page is closed once per opening.
    if (std::exchange(shows_agreement, false)) the_phone().close_web_page();
}

}  // namespace lumora
