// The shop: room cards and coins for money, goods for red-packet tickets. It covers the whole screen, in the
// lobby and at a table alike. Opened by show_mall_view() alone, and owned by the node given there.
#pragma once

#include "core/views/dialogs.h"
#include "core/views/view.h"
#include "shop/mall/goods.h"

namespace lumora {

class scroll_view;

class mall_view final : public view {
public:
    static constexpr auto layout = "common/hall_view/hall_mall";
    static constexpr auto class_name = "mall_view";

    explicit mall_view(mall_tab index);
    void uninit() override;

private:
    // ---- the screen: mall_view.cpp
    void opened() override;
    void request_mall_list();
    void request_goods();
    void fit_screen();
    void init_tabs();
    void init_links();
    void set_view_type(mall_tab tab);
    void update_coin();
    void update_diamond();
    void update_liquan();

    // ---- its cards: mall_cards.cpp
    void updateShopData();
    void refreshShopDatas(const std::vector<mall_goods>& all,
                          const std::optional<std::string>& onlyEnablePay);
    void refreshTicket(const std::vector<ticket_goods>& all);
    void clear_grid(const node& model, std::size_t cards);
    node& add_card(const node& model, int id, const std::string& picture);
    void show_scroll_bar();
    scroll_view& area();

    std::vector<mall_tab> tabs;  // that this build shows, by position
    mall_tab cur_tab;
    bool isAppstore;
    bool stands = false;
};

}  // namespace lumora
