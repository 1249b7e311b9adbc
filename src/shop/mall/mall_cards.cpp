// The shop's grid of cards, four a row.
#include "core/app/profile.h"
#include "core/player/user_record.h"
#include "core/views/armature.h"
#include "core/views/buttons.h"
#include "core/views/screen_adapter.h"
#include "core/views/texts.h"
#include "engine/controls/controls.h"
#include "engine/controls/scrolling.h"
#include "session/web/picture_cache.h"
#include "shop/exchange/exchange.h"
#include "shop/mall/mall_view.h"
#include "shop/mall/purchase.h"

namespace lumora {

namespace {

constexpr std::size_t columns = 4;
constexpr float gap = 20, name_width = 210;

// The gap is part of the cell, so row heights and card positions can both be counted in whole
// cells.
extent cell_of(const node& model) { return {model.size().width + gap, model.size().height + gap}; }

// In its own size, unless that is more than the card has room for.
void request_exchange_img(image& icon, int id, const std::string& address) {
    // The room is copied now, while the icon still has the size the layout gave it; once the
    // picture is shown, icon.size() is measured as the picture's own. A 200 x 150 picture in a
    // room of 100 x 100 gets min(1, 0.5, 0.67) = 0.5, and a smaller one stays at 1.
    const auto show = [&icon, room = icon.size()](const std::string& img_path) {
        if (!icon.show_picture(img_path)) return;
        icon.set_scale(std::min({1.f, room.width / icon.size().width, room.height / icon.size().height}));
        icon.set_visible(true);
    };
    // Goods with id 0 ask for no picture and keep the icon as the model has it.
    if (id != 0) await_picture(icon, picture_of::goods, address, show, id);
}

// Rests for a second after each time.
void glint(node& card, vec2 at, const std::string& file, const std::string& movement) {
    // The animation file is added before a clip of the same name is played from it. If no clip
    // comes of it, the card simply goes without the glint.
    clip::add_file("common/animation/" + file + ".json");
    clip* light = api_play_armature_by_name(card, at, file, {.movement = movement, .loop = true});
    if (!light) return;
    light->set_name(file);
    // At the end of each cycle the clip stops itself and sets its own timer, which starts it
    // again.
    light->on_cycle([light] {
        light->hold();
        light->after(1, [light] { light->resume(); });
    });
}

}  // namespace

// Draws the current tab from the held list. With none held it leaves the grid alone;
// ui_notify_update_shop calls it again later. Both kinds of goods for money share one method,
// while ticket goods have their own card model and fields.
void mall_view::updateShopData() {
    const goods_list* list = table_mall_shopid();
    if (!list) return;
    if (cur_tab == mall_tab::exchange)
        refreshTicket(list->ticket);
    else
        refreshShopDatas(cur_tab == mall_tab::coins ? list->gold : list->room, list->onlyEnablePay);
    get("label_apple_tips").set_visible(the_profile().is_ios() && cur_tab == mall_tab::exchange);
}

void mall_view::refreshShopDatas(const std::vector<mall_goods>& all,
                                 const std::optional<std::string>& onlyEnablePay) {
    // A copy, because the goods for VIPs are struck from it for players of VIP level 0, and the
    // held list must keep them for the next drawing.
    std::vector<mall_goods> offered = all;
    if (get_my_vip() == 0) std::erase_if(offered, std::mem_fn(&mall_goods::for_vips));

    const node& model = get("item_1");
    // Must come before the first add_card: a card's place follows from the number of children and
    // from the height set here. The count is taken after the filter, so goods left out leave no
    // empty rows.
    clear_grid(model, offered.size());
    for (const mall_goods& goods : offered) {
        node& card = add_card(model, goods.id, goods.picture);
        api_show_StringWithEllipsis(get<label>(card, "label_name"), goods.name, 28, name_width);
        set_text(card, "label_price", goods.price_tag());
        get(card, "vip_tip").set_visible(goods.has_vip_tip);
        // The captures copy the goods and the payment methods, so the button still works with its
        // own data after the held list is replaced.
        gt::addWidgetBtnTouchListener(card, [=, this] { purchase(root_node(), goods, onlyEnablePay); });
        // Only goods for VIPs get the two lights, one near the upper left corner and one at the
        // bottom centre.
        if (!goods.for_vips) continue;
        glint(card, {37, card.size().height - 37}, "shop_viplabel", "shop_viplabel");
        glint(card, {card.size().width / 2, 33}, "shop_shangpindi", "shop_jiantou");
    }
}

// Works like refreshShopDatas but on the model item_2 and without a VIP filter. The progress bar
// and its label both use percent_given(), so they can't disagree.
void mall_view::refreshTicket(const std::vector<ticket_goods>& all) {
    const node& model = get("item_2");
    clear_grid(model, all.size());
    for (const ticket_goods& goods : all) {
        node& card = add_card(model, goods.id, goods.picture);
        api_show_StringWithEllipsis(get<label>(card, "label_name"), goods.name, 25, name_width);
        set_text(card, "label_price", goods.price);
        set_text(card, "label_left_num", "今日还剩" + std::to_string(goods.number) + "件");
        get<loading_bar>(card, "progress").set_percent(float(goods.percent_given()));
        set_text(card, "label_process", "今天已领取" + std::to_string(goods.percent_given()) + "%");
        gt::addWidgetBtnTouchListener(card, [=, this] { exchange(root_node(), goods); });
    }
}

// Never lower than the area itself, so that the first row stands at the top however few there are.
void mall_view::clear_grid(const node& model, std::size_t cards) {
    // Rounded up to whole rows: 9 cards give (9 + 3) / 4 = 3, 8 give 2, and none give 0.
    const auto rows = float((cards + columns - 1) / columns);
    area().content().remove_children();
    area().set_content_size(
        {area().size().width, std::max(area().size().height, rows * cell_of(model).height)});
}

node& mall_view::add_card(const node& model, int id, const std::string& picture) {
    node& grid = area().content();
    // Taken before the new card is adopted, so the first card gets place 0. Cards therefore appear
    // in the order in which they are added.
    const std::size_t place = grid.children().size();
    const extent cell = cell_of(model);
    const float indent = api_get_screen_scale() > long_screen ? 100 : 0;

    node& card = grid.adopt(model.clone(), 0, id);
    card.set_name("goods_" + std::to_string(id));
    card.set_visible(true);
    // Points at the middle of the cell, with y counted from the bottom, hence the subtraction from
    // the grid's height. Place 5 is column 1 of row 1: 1.5 cell widths from the left and 1.5 cell
    // heights below the top.
    card.set_position({indent + (float(place % columns) + 0.5f) * cell.width,
                       grid.size().height - (float(place / columns) + 0.5f) * cell.height});
    request_exchange_img(get<image>(card, "icon_img"), id, picture);
    return card;
}

// Moves the bar in step with the scrolled area and hides it when all the cards fit. The early
// return also keeps the division below from dividing by zero.
void mall_view::show_scroll_bar() {
    const float way = area().greatest_offset().y;
    node& bar = get("scroll_bar");
    bar.set_visible(way > 0);
    if (way <= 0) return;
    const rect track = area().bounds();
    // The share of the track below the bar. With a way of 400 and an offset of 100 it is 0.75, so
    // a bar of 100 on a track of 600 stands 375 above the track's origin. The clamp keeps the bar
    // on its track when the area is pulled past its ends.
    const float below = 1 - std::clamp(area().offset().y / way, 0.f, 1.f);
    bar.set_y(track.origin.y + below * (track.size.height - bar.size().height));
}

}  // namespace lumora
