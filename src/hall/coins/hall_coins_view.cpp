/*
 * Shows the stored level lists as cards and turns a tap on one into an entry or a box. The cards
 * come from gt::lastCoinTableData under the current game_id: select_game lays them out at once,
 * and the update event lays them out again whenever it is raised. lay_out_cards either refills the
 * cards that stand or has them made anew. A tapped card looks its level up by index, so cards and
 * list must keep the same order. has_popped is shared by these steps and tells whether the cards
 * of this tab have already appeared.
 */
#include "hall/coins/hall_coins_view.h"

#include "core/app/errand.h"
#include "core/app/profile.h"
#include "core/games/catalogue.h"
#include "core/views/buttons.h"
#include "core/views/dialogs.h"
#include "core/views/screen_adapter.h"
#include "core/views/tell_player.h"
#include "create_room/game_tabs.h"
#include "create_room/rules/rule_view.h"
#include "engine/controls/layout.h"
#include "engine/controls/scrolling.h"
#include "engine/scene/action.h"
#include "engine/scene/clip.h"
#include "engine/scene/touches.h"
#include "hall/events.h"
#include "host/stores/channel_manager.h"
#include "session/web/balances.h"
#include "session/web/keep_true.h"
#include "shop/events.h"

namespace lumora {

using std::to_string;

namespace {

constexpr int cards_a_row = 3, pictured_levels = 4;
constexpr float notch = 40, on_a_tablet = 0.8f;

// Throws std::out_of_range for a game without a row, so a new coin game needs one here before
// select_game can take it.
std::string title_of(int game_id) {
    using namespace GAME_IDS;
    static const std::map<int, std::string> titles = {{HZG_COIN, "hzg"}, {TDH_COIN, "tdh"},
                                                      {ZJ_COIN, "zjmj"}, {CDD_COIN, "cdd"},
                                                      {WC_COIN, "wcmj"}, {DDZ_COIN, "ddz"}};
    return "ch_title_" + titles.at(game_id) + ".png";
}

// What the window has more than the layout; on a tablet less, since each card is smaller than its place
// there.
float spare_width() {
    // A window 80 narrower than the layout gives -80 on a tablet and 0 elsewhere; one 80 wider
    // gives 80 on both.
    const float wider = winWidth() - screen_adapter::getDesignResolution().width;
    return is_ipa() ? wider : std::max(wider, 0.f);
}

// A quarter of it parts the cards, and the rest lies on both sides of them.
float card_gap() { return 10 + spare_width() / 8; }
float card_margin() { return is_ipa() ? -16 : spare_width() * 3 / 8; }

// Two rows fill the place. More are scrolled, and stand smaller, so that the third looks in from below.
void make_room_for(scroll_view& window, int rows, float row_height) {
    const bool scrolls = rows > 2;
    const float scale = scrolls ? 0.84f : 1;
    // Dividing by the scale makes the shrunk window still fill its parent: for a parent 420 high
    // it is made 500 high, and 500 * 0.84 is 420 again.
    const extent size{window.size().width, window.parent()->size().height / scale};
    window.set_scale(scale);
    window.set_size(size);
    window.set_content_size({size.width, scrolls ? float(rows) * row_height : size.height});
    window.set_clipping(scrolls);
    window.set_touchable(scrolls);
}

void join(const stake_level& level) {
    if (level.coinSwtisch != 0) return gt::play_coin_game(level);
    show_box("当前场次暂未开放.");
    // The errand has to stand before the request is made: tell_of_failure shows nothing while
    // the_errand is set, so a failure adds no second box to the one above.
    const on_errand by_itself(std::make_shared<errand>());
    gt::requestHallCoinConfig(level.gameId);  // by now it may be open
}

}  // namespace

hall_coins_view::hall_coins_view(int wanted) : game_id(game_among(gt::getCoinAllGameIDs(), wanted)) {}

void hall_coins_view::opened() {
    listen(ui_notify_update_hall_coin_view, [this] {
        lay_out_cards();
        show_tab_tags();
    });

    node& night = get("f_im_bg");
    add_sky(night);
    if (random_between(1, 2) == 1)
        gt::show_ani_atlas(night, "common/animation/anim/wofa/xnyh.json", "xnyh", {100, winHeight(0.85f)});
    else
        add_glints(night, {0, winHeight()});

    // Comes before the tabs and cards, because pane_item is resized here before add_game_tabs
    // receives it.
    fit_screen();
    add_buttons();
    add_game_tabs(get<list_view>("tab_btn_list_view"), get("pane_item"), gt::getCoinAllGameIDs(),
                  [this](int chosen) { select_game(chosen); });
    select_game(game_id);
    keep_true(*this, gt::fresh_seconds, [this] { ask_by_itself(); });
    show_tab_tags();
    add_red_packet();
}

// May run more than once; the exchange lets the closing event out the first time and holds it back
// afterwards.
void hall_coins_view::uninit() {
    hall_screen::uninit();
    if (!std::exchange(has_left, true)) events().raise(ui_notify_close_view_to_hall);
}

void hall_coins_view::fit_screen() {
    node& cards = get("panel_content");
    get("img_night").set_scale(std::max(1.f, winWidth() / get("img_night").size().width));
    if (is_iphonex()) {
        gt::setadaptationPos(cards, notch);
        for (const char* name : {"tab_btn_list_view", "pane_item"}) gt::setadaptationSize(get(name), notch);
        arrange_layout(get("pane_item"));
        for (const char* name : {"pane_item/label_s", "pane_item/label_us"})
            gt::setadaptationPos(get(name), notch / 2);
    }
    gt::setadaptationPos(cards, card_margin());
    // Read after both shifts above, since they move the panel. With a window of 1200, a panel at x
    // 100 and 1375 wide, the room is 0.8; the cap at 1 means that the panel shrinks but never
    // grows.
    const float room = (winWidth() - cards.position().x) / cards.size().width;
    cards.set_scale(is_ipa() ? on_a_tablet : std::min(1.f, room));
    get("img_moon").set_visible(is_ipa() || winWidth() >= screen_adapter::getDesignResolution().width);
    if (!is_ipa()) return;
    get("panel_balances").set_scale(on_a_tablet);
    get("img_moon").set_y(winHeight() - 128);  // the top line has no room left for it
}

void hall_coins_view::add_buttons() {
    add_balances();
    add_quick_start([this] { events().raise(ui_notify_hall_fast_join_gameid, int(game_id)); });
    decorate("bt_shangcheng", "shangcheng", "shangcheng");
    on_click("bt_back", [this] { remove(); });
    on_click("bt_shangcheng", [this] { show_mall_view(root_node(), mall_tab::coins); });
    on_press("img_help", [this] { open<rule>(root_node(), gt::getFkGameId(game_id)); });
    get("user_diamonds").set_visible(!ChannelMgr->isChannle(C_ID::yyb));
}

// What is stored shows at once; when it is stale, the new list follows.
void hall_coins_view::select_game(int chosen) {
    // Both fields are set before lay_out_cards reads them. Clearing has_popped forces new cards
    // even if the other game has the same level numbers, so no card keeps the look of the last
    // tab.
    game_id = chosen;
    has_popped = false;
    get<scroll_view>("panel_cards").set_offset({});
    mark_game_tab(get<list_view>("tab_btn_list_view"), game_id);
    name_quick_start(game_id);
    auto& title = get<image>("img_title");
    title.show_picture(title_of(game_id));
    get("img_help").set_x(title.bounds().origin.x + title.bounds().size.width + 30);

    lay_out_cards();
    // Without a list the request is made openly, so its failure can be told. With one, a game
    // found in lastCoinTableLimite asks for nothing, and any other asks under an errand.
    if (!gt::lastCoinTableData.contains(game_id)) return gt::requestHallCoinConfig(game_id);
    if (gt::lastCoinTableLimite.contains(game_id)) return;
    const on_errand by_itself(std::make_shared<errand>());
    gt::requestHallCoinConfig(game_id);
    gt::start_coin_limite(game_id);
}

// A match that he has left may end any time.
void hall_coins_view::ask_by_itself() {
    gt::requestHallCoinConfig(game_id);
    request_balances();
}

void hall_coins_view::show_tab_tags() {
    for (auto& tab : get<list_view>("tab_btn_list_view").items())
        show_activity_tag(*tab, tab->tag(), "hall_tips_hb.png", {is_iphonex() ? 189 + notch : 189, 92});
}

// ---- the levels

// A later list is written into the cards that stand: a finger may be on one.
void hall_coins_view::lay_out_cards() {
    node& area = get<scroll_view>("panel_cards").content();
    if (!gt::lastCoinTableData.contains(game_id)) return area.remove_children();

    const auto& levels = gt::lastCoinTableData.at(game_id);
    const auto stands_for = [](const auto& card, const stake_level& level) {
        return card->tag() == level.level;
    };
    // Compares count, order and level numbers: cards tagged 0, 1, 2 are refilled when just their
    // player counts changed, but replaced when the list now reads 0, 1, 3. has_popped is set last
    // because bring_in still needs its old value.
    if (!has_popped || !std::ranges::equal(area.children(), levels, stands_for)) make_cards(levels);
    for (std::size_t index = 0; index < levels.size(); ++index)
        fill_card(*area.children()[index], levels[index]);
    suggest();
    has_popped = true;
}

void hall_coins_view::make_cards(const std::vector<stake_level>& levels) {
    auto& window = get<scroll_view>("panel_cards");
    node& area = window.content();
    area.remove_children();
    const node& model = get("item_c_1");
    const vec2 step{model.size().width + card_gap(), -(model.size().height + 20)};
    // Rounds up to whole rows: six levels give 2 and seven give 3. The cast to int keeps an empty
    // list from wrapping around; it counts as one row.
    make_room_for(window, (int(levels.size()) - 1) / cards_a_row + 1, -step.y);
    // Needs the content size that make_room_for has just set. The added height keeps the first row
    // as far from the top as the model is: with content 750 and panel 500, a model at y 380 puts
    // it at 630.
    const vec2 first = model.position() + vec2(0, area.size().height - get("panel_content").size().height);
    for (std::size_t index = 0; index < levels.size(); ++index) {
        node& card = area.adopt(model.clone());
        card.set_name("item_c_" + to_string(index + 1));
        card.set_tag(levels[index].level);
        card.set_position(first + step * vec2(float(index % cards_a_row), float(index / cards_a_row)));
        bring_in(card, index);
    }
}

void hall_coins_view::update_coin() {
    hall_screen::update_coin();
    suggest();
}

// The level that the quick start would take.
void hall_coins_view::suggest() {
    const auto& cards = get<scroll_view>("panel_cards").content().children();
    if (cards.empty()) return;
    // The index is used unchecked, so it must lie within the list, which has one card for each
    // level. The test for empty cards also keeps at() from throwing when this game has no list
    // yet.
    node& card = *cards[gt::get_my_level_data(gt::lastCoinTableData.at(game_id))];
    // Leaves a frame that is already on the right card alone, so its animation doesn't start over
    // at each update.
    if (suggestion && suggestion->parent() == &card) return;
    if (suggestion) suggestion->remove();
    clip* frame = gt::show_ani_atlas(card, "common/animation/hall/changcixuanzhongkuang.json", "newAnimation",
                                     {card.size().width / 2, card.size().height / 2});
    rest_between_cycles(frame, 2.3);
    if (!frame) return;
    frame->set_name("suggestion");
    suggestion = *frame;
}

void hall_coins_view::fill_card(node& card, const stake_level& level) {
    // Levels 0 to 3 use pictures 1 to 4, so level 2 shows ch_l_bg_3.png. Any other level keeps the
    // pictures that its card already has.
    if (level.level >= 0 && level.level < pictured_levels) {
        get<image>(card, "img_di").show_picture("ch_l_bg_" + to_string(level.level + 1) + ".png");
        get<image>(card, "item_title").show_picture("ch_l_title_" + to_string(level.level + 1) + ".png");
    }
    set_text(card, "label_score", "底分 " + to_string(level.baseScore));
    set_text(card, "label_player", to_string(level.onlineNum));
    set_text(card, "label_coin", coin_range_text(level));
    get(card, "label_hb").set_visible(level.activitySwitch);
    get(card, "img_score").set_y(level.activitySwitch ? 109 : 90);
}

void hall_coins_view::bring_in(node& card, std::size_t index) {
    const float scale = is_ipa() ? on_a_tablet : 1;
    // Run after the growing for a first card, so it can't be tapped before it has its full size.
    // The level is fetched at the tap and not captured, so a list that came in later counts, with
    // its current coinSwtisch.
    const auto wake = [this, &card, index] {
        gt::addWidgetBtnTouchListener(card,
                                      [this, index] { join(gt::lastCoinTableData.at(game_id).at(index)); });
    };
    card.set_visible(true);
    card.set_scale(has_popped ? scale : 0);
    if (!has_popped) {
        card.run(sequence(scale_to(0.2, scale), call(wake)));
        return;
    }
    wake();
    let_rest(card);  // another level may have lain there
}

}  // namespace lumora
