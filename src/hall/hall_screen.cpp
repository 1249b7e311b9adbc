/*
 * Supplies the parts from which a lobby-like screen is put together. The add_ methods for balances
 * and red packet bind buttons, listen for updates and then fill the display once, so the derived
 * screen calls those it wants when its layout stands. Amounts are read afresh from the player's
 * record at each update and not kept here. The animations all go through gt::show_ani_atlas(), and
 * those of the sky and the glints have their files dropped when the screen goes.
 */
#include "hall/hall_screen.h"

#include "activities/packets/packet_button.h"
#include "activities/packets/red_packet_dialog.h"
#include "activities/packets/redpacket_my_dlg.h"
#include "core/games/catalogue.h"
#include "core/player/user_record.h"
#include "core/views/buttons.h"
#include "core/views/dialogs.h"
#include "core/views/screen_adapter.h"
#include "core/views/texts.h"
#include "engine/scene/clip.h"
#include "engine/scene/image.h"
#include "hall/coins/coin_levels.h"
#include "hall/events.h"
#include "session/web/awards.h"
#include "shop/events.h"

namespace lumora {

namespace {

constexpr const char* far_ship = "common/animation/anim/wofa/woliuxin.json";
constexpr const char* stars = "common/animation/anim/wofa/xinxinshan.json";
constexpr const char* glints = "common/animation/anim/wofa/wothhbly.json";

vec2 middle_of(const node& one) { return {one.size().width / 2, one.size().height / 2}; }

}  // namespace

void hall_screen::uninit() {
    view::uninit();
    // Only after the base has taken the view down, since its clips play from these files. Files
    // used through decorate() are not dropped here.
    for (const char* file : {far_ship, stars, glints}) clip::drop_file(file);
}

void hall_screen::on_click(const std::string& name, std::function<void()> clicked) {
    gt::addWidgetBtnTouchListener(get(name), std::move(clicked), gt::press_scale::some);
}

// ---- balances

void hall_screen::add_balances() {
    listen(ui_notify_update_diamond, [this] { update_diamond(); });
    listen(ui_notify_update_coin, [this] { update_coin(); });
    listen(ui_notify_update_ticket, [this] { update_liquan(); });
    on_click("user_diamonds", [this] { show_mall_view(root_node(), mall_tab::room_cards); });
    on_click("user_coins", [this] { show_mall_view(root_node(), mall_tab::coins); });
    on_click("bt_buy_liquan", [this] { open<RedpacketMyDlg>(root_node()); });
    // The events only tell of later changes, so the present amounts are written once by hand.
    update_diamond();
    update_coin();
    update_liquan();
}

void hall_screen::update_diamond() { set_text("label_diamonds_count", std::to_string(get_my_diamond())); }
// Virtual: an override also serves the listener and the first display in add_balances().
void hall_screen::update_coin() { set_text("label_coins_count", format_coins(double(get_my_coin()))); }
void hall_screen::update_liquan() { set_text("label_liquan_count", gt::getMyTicketToMoney(get_my_ticket())); }

// ---- the quick start

void hall_screen::add_quick_start(std::function<void()> pressed) {
    on_click("bt_quick", std::move(pressed));
    get("label_quick").set_z_order(999);
    // decorate() may return null, which rest_between_cycles() accepts; the finger below needs its
    // own check.
    rest_between_cycles(decorate("bt_quick", "hall/kuaisukaishi", "kuaisukaishi"), 3);
    // The finger stays hidden for the first five seconds and so points only at a player who hasn't
    // pressed yet or has stayed.
    if (clip* finger = decorate("bt_quick", "hall/shouzhidianji", "shouzhidianji", {130, -10})) {
        finger->set_visible(false);
        finger->after(5, [finger] { finger->set_visible(true); });
    }
}

void hall_screen::name_quick_start(int game_id) {
    set_text("label_quick", gt::getNameByGameID(game_id) + " 金币场");
}

// ---- the red packet

void hall_screen::add_red_packet() {
    listen(ui_notify_redpacket_num_suc, [this] { checkShowHbBtn(); });
    gt::addWidgetBtnTouchListener(
        get("img_hb_btn"), [this] { press_red_packet(); }, gt::press_scale::much);
    checkShowHbBtn();
}

void hall_screen::checkShowHbBtn() { show_packet_progress(get("img_hb_btn"), 3); }

void hall_screen::press_red_packet() {
    get("img_hb_show").set_visible(true);
    // An earned packet is opened at once. With none waiting, the press leads into the coin game
    // where progress is made.
    if (const std::string earned = waiting_red_packet(); !earned.empty())
        open<RedpacketAwardDlg>(root_node(), earned);
    else
        events().raise(ui_notify_hall_fast_join_gameid, int(GAME_IDS::HZG_COIN));
}

void hall_screen::show_activity_tag(node& on, int game_id, const std::string& picture, vec2 at) {
    const bool runs = gt::runs_coin_act(game_id);
    // The tag is found again by its name, so there is at most one on a node. Later calls only show
    // or hide it and ignore the picture and place they bring.
    if (node* tag = on.child("act_img")) return tag->set_visible(runs);
    if (!runs) return;
    auto& tag = on.add<image>(picture);
    tag.set_name("act_img");
    tag.set_position(at);
}

// ---- what moves

clip* hall_screen::decorate(const std::string& button, const std::string& file, const std::string& movement,
                            vec2 off) {
    node& on = get(button);
    // The offset counts from the button's middle: on a button of 200 by 80, {130, -10} gives (100
    // + 130, 40 - 10) = (230, 30).
    return gt::show_ani_atlas(on, "common/animation/" + file + ".json", movement, middle_of(on) + off);
}

void hall_screen::rest_between_cycles(clip* moving, double seconds) {
    if (!moving) return;
    // At the end of each cycle the clip is held, and resumed after the given seconds. Both
    // callbacks hang on the clip that they use.
    moving->on_cycle([moving, seconds] {
        moving->hold();
        moving->after(seconds, [moving] { moving->resume(); });
    });
}

void hall_screen::add_sky(node& background) {
    // The first sits at the top right corner, the second at half the width and four fifths of the
    // height: (640, 576) in a window of 1280 by 720.
    gt::show_ani_atlas(background, far_ship, "woliuxin", {winWidth(), winHeight()});
    gt::show_ani_atlas(background, stars, "xinxinshan", {winWidth(0.5f), winHeight(0.8f)});
}

void hall_screen::add_glints(node& on, vec2 at) { gt::show_ani_atlas(on, glints, "wothhbly", at); }

}  // namespace lumora
