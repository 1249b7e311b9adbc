/*
 * Puts up one row of buttons at a time, with a clock, as children of layer_btn, and passes presses
 * on through the callbacks in pressed. show_bt_with_name clears the old menu, adds the buttons for
 * the one asked and then the clock. The clock's seconds come either from count_down, which runs on
 * layer_btn, or from outside through show_seconds; both find the clock by its name, so it has to
 * exist before they can show anything.
 */
#include "doudizhu/table/action_menu.h"

#include "core/views/buttons.h"
#include "doudizhu/table/window_fit.h"
#include "table/seats/own_offer.h"

namespace lumora::ddz {

namespace {

constexpr int menu_level = 2;
constexpr float middle = 640;
constexpr float buttons_y = 365, clock_y = 490;
constexpr float call_step = 196;
constexpr vec2 clock_face{42, 41};

}  // namespace

// The root owns layer_btn from here on. Style and round are kept as references and must outlive
// the menu.
action_menu::action_menu(node& root, const ddz_menu_style& style, const round_state& round, presses pressed)
    : style(style),
      round(round),
      pressed(std::move(pressed)),
      layer_btn(root.adopt(std::make_unique<node>(), menu_level)) {
    layer_btn.set_name("layer_btn");
    layer_btn.set_y(buttons_y);
    layer_btn.set_scale(scale_to_fit());
}

void action_menu::show_bt_with_name(menu_name which) {
    remove_bt_with_name();
    menu = layer_btn.add<own_offer<>>();
    switch (which) {
        case menu_name::bt_CallScoreMenu:
            if (isSpecialMode())
                add_call_or_rob();
            else
                add_score_calls();
            break;
        case menu_name::bt_OpenCardMenu:
            add_button("ddz_bt_open_no.png", "", spread(462), [] {});
            add_button("ddz_bt_open.png", "", spread(819), [] {});
            break;
        case menu_name::bt_OperMenu:
            add_button("landloard_btn_buchu.png", "bt_Pass", spread(434), [this] { pressed.pass(false); });
            add_button("landloard_btn_tip.png", "bt_Tips", spread(middle), pressed.tips);
            add_button("landloard_btn_outcard.png", "bt_OutCard", spread(846), pressed.play);
            break;
        case menu_name::bt_OutCardMenu:
            add_button("landloard_btn_outcard.png", "bt_OutCard", spread(middle), pressed.play);
            break;
        case menu_name::bt_Cannot:
            add_button("landloard_btn_yaobuqi.png", style.cannot_beat, spread(middle),
                       [this] { pressed.pass(true); });
            break;
    }
    // For two the other hand lies in a row until the calls are over, so the clock steps between the buttons.
    const bool under_row = which == menu_name::bt_CallScoreMenu && isSpecialMode();
    // Places are relative to layer_btn, which lies at buttons_y: the usual clock stands 490 - 365
    // = 125 above the buttons.
    add_clock(under_row ? vec2{spread(650), 0} : vec2{spread(middle), clock_y - buttons_y});
    if (style.own_clock) count_down(op_time_defalu - 1);
}

// Stopping the actions drops the pending tick of count_down. Left alone, it would go on in the
// next menu, whose clock has the same name.
void action_menu::remove_bt_with_name() {
    layer_btn.stop_actions();
    layer_btn.remove_children();
}

node& action_menu::add_button(const std::string& picture, const std::string& name, float x,
                              std::function<void()> on_press) {
    auto& made = menu->add<button>(picture);
    made.set_name(name);
    made.set_x(x);
    gt::addWidgetBtnTouchListener(made, std::move(on_press));
    return made;
}

void action_menu::add_call(const std::string& picture, float x, int score) {
    add_button(picture, "bt_CallScore", x, [this, score] {
        pressed.call(score);
    }).set_value("callScore", score);
}

// Centres the row, the refusal first and then the scores still above the call. With two scores
// left, the buttons stand at the middle - 196, the middle and the middle + 196; with none left,
// the refusal stands alone in the middle.
void action_menu::add_score_calls() {
    const int called = round.currBaseScore;
    const float first = spread(middle) - call_step * float(highest_call - called) / 2;
    add_call("landloard_btn_bujiao.png", first, 0);
    for (int score = called + 1; score <= highest_call; ++score)
        add_call("common_btn_score_" + std::to_string(score) + ".png",
                 first + call_step * float(score - called), score);
}

// Here the score is a plain no or yes, 0 or 1. Once pass_card_count is above zero, the pictures
// change from calling to robbing.
void action_menu::add_call_or_rob() {
    const bool robs = round.pass_card_count > 0;
    add_call(robs ? "ddz_bt_rob_no.png" : "landloard_btn_bujiao.png", spread(480), 0);
    add_call(robs ? "ddz_bt_rob_landlord.png" : "ddz_bt_call_landlord.png", spread(820), 1);
}

// ---- the clock

void action_menu::add_clock(vec2 at) {
    auto& clock = menu->add<image>("landloard_clock.png");
    clock.set_name("clock_img");
    clock.set_position(at);
    // Hidden until show_seconds has a number for it, so no empty face is seen.
    clock.set_visible(false);
    auto& digits = clock.add<label>("", 30);
    digits.set_name("label_count_down");
    digits.set_weight(weight::bold);
    digits.set_position(clock_face);
}

void action_menu::show_seconds(int seconds) {
    node* clock = layer_btn.find("clock_img");
    if (!clock) return;
    const decoration calm;  // a tick can wait for the sweep's next picture
    clock->set_visible(true);
    clock->find<label>("label_count_down")->set_text(std::to_string(seconds));
}

// Nothing happens at 0: among friends nobody is hurried by more than the sight of it.
void action_menu::count_down(int seconds) {
    show_seconds(seconds);
    if (seconds > 0) layer_btn.after(1, [this, seconds] { count_down(seconds - 1); });
}

}  // namespace lumora::ddz
