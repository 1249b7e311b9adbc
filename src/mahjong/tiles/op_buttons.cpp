#include "mahjong/tiles/op_buttons.h"

#include "core/views/screen_adapter.h"
#include "engine/controls/controls.h"

namespace lumora::mahjong {

namespace {

constexpr float button_size = 110;
constexpr float row_gap = 80, column_gap = 40;
constexpr vec2 well_margin{16, 8};
constexpr float well_corner = 26;
constexpr float right_of_centre = 30;
constexpr float screen_margin = 16;

float length_of(const op_tips& tips, float gap) {
    return float(tips.type.size()) * (button_size + gap) - gap;
}

std::string button_picture(int operation, bool own_turn) {
    if (operation != operatortype::hu) return operation_picture(operation);
    return own_turn ? "mj_op_btn_9.png" : "mj_op_btn_qg.png";
}

void name(node& shown, int operation) {
    shown.set_name("op_" + std::to_string(operation));
    shown.set_tag(operation);
}

// Cream buttons would vanish on the discards behind them.
node& add_well(node& parent, float row_width, vec2 centre) {
    auto& well = parent.add<image>("huhint_bg.png");
    well.set_name("op_menu");
    well.set_nine_slice({well_corner, well_corner, well_corner, well_corner});
    well.set_size({row_width + 2 * well_margin.x, button_size + 2 * well_margin.y});
    well.set_scale(std::min(1.f, (winWidth() - 2 * screen_margin) / well.size().width));
    const float rightmost = winWidth() - screen_margin - well.bounds().size.width / 2;
    well.set_position({std::min(centre.x + right_of_centre, rightmost), centre.y});
    return well;
}

}  // namespace

std::string operation_picture(int operation) { return "mj_op_btn_" + std::to_string(operation) + ".png"; }

node& mahjong_generate_tips_buttons(node& parent, const op_tips& tips, vec2 centre, bool own_turn,
                                    const std::function<void(int)>& pressed) {
    node& well = add_well(parent, length_of(tips, row_gap), centre);
    vec2 place = well_margin + vec2{button_size / 2, button_size / 2};
    for (const int operation : tips.type) {
        auto& one = well.add<button>(button_picture(operation, own_turn));
        name(one, operation);
        one.set_position(place);
        one.set_zoom(-0.1f);
        one.on_click([pressed, operation] { pressed(operation); });
        place.x += button_size + row_gap;
    }
    return well;
}

node& mahjong_generate_tips_menu(node& parent, const op_tips& tips, vec2 centre, bool horizontal) {
    auto& menu = parent.add<node>();
    menu.set_name("op_prompt");
    menu.set_position(centre);
    const float gap = horizontal ? row_gap : column_gap;
    const vec2 way = horizontal ? vec2{1, 0} : vec2{0, -1};
    float along = (button_size - length_of(tips, gap)) / 2;
    for (const int operation : tips.type) {
        auto& one = menu.add<image>(operation_picture(operation));
        name(one, operation);
        one.set_position(way * along);
        along += button_size + gap;
    }
    return menu;
}

}  // namespace lumora::mahjong
