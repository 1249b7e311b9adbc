/*
 * Lays out the operations of an offer on a dark well, as buttons that report a press or as plain
 * pictures. Both ways go through `line_up`, which sizes the well and places its children, and
 * differ in the function that makes a child. The finished well is then kept within the flag, which
 * needs its final size.
 */
#include "mahjong/tiles/op_buttons.h"

#include "engine/controls/controls.h"
#include "mahjong/tiles/free_space.h"
#include "table/seats/own_offer.h"

namespace lumora::mahjong {

namespace {

constexpr float button_size = 110, well_margin = 6;
constexpr vec2 along_row{button_size + 80, 0}, down_column{0, -(button_size + 40)};
constexpr float well_corner = 26;
constexpr vec2 right_of_flag{30, 0};

std::string button_picture(int operation, bool own_turn) {
    if (operation != operatortype::hu) return operation_picture(operation);
    return own_turn ? "mj_op_btn_9.png" : "mj_op_btn_qg.png";
}

// The well around one place for each operation, a step apart, which `add` fills.
node& line_up(node& parent, const std::string& name, const op_tips& tips, vec2 centre, vec2 step,
              const std::function<node&(node& well, int operation)>& add) {
    constexpr float cell = button_size + 2 * well_margin;
    // From the first place to the last. Three in a row give {380, 0} and a well of 502 by 122,
    // three in a column {0, -300} and 122 by 422. There must be at least one operation, and a step
    // goes right or down, since the signs below count on it.
    const vec2 way = step * (float(tips.type.size()) - 1);
    node& well = add_well(parent, name, {cell + way.x, cell - way.y}, centre);
    // A column starts at the top: with three, the centres are at 361, 211 and 61.
    vec2 place{cell / 2, cell / 2 - way.y};
    for (const int operation : tips.type) {
        node& one = add(well, operation);
        one.set_name("op_" + std::to_string(operation));
        one.set_tag(operation);
        one.set_position(std::exchange(place, place + step));
    }
    return well;
}

vec2 place_in(const node& parent, const node& flag) {
    // The flag's position is in its parent's points, so it goes through the window into those of
    // `parent`. The flag must hang on a node.
    return parent.from_window(flag.parent()->to_window(flag.position()));
}

}  // namespace

std::string operation_picture(int operation) { return "mj_op_btn_" + std::to_string(operation) + ".png"; }

image& add_well(node& parent, const std::string& name, extent size, vec2 centre) {
    auto& well = parent.add<own_offer<image>>("huhint_bg.png");
    well.set_name(name);
    // The corners keep their size while the rest stretches, so this belongs to a picture that is
    // resized.
    well.set_nine_slice({well_corner, well_corner, well_corner, well_corner});
    well.set_size(size);
    well.set_position(centre);
    return well;
}

node& mahjong_generate_tips_buttons(node& parent, const op_tips& tips, const node& flag, bool own_turn,
                                    const std::function<void(int)>& pressed) {
    const auto add_button = [&](node& well, int operation) -> node& {
        auto& one = well.add<button>(button_picture(operation, own_turn));
        one.set_zoom(-0.1f);
        // `pressed` is copied, as the button outlives this call.
        one.on_click([pressed, operation] { pressed(operation); });
        return one;
    };
    node& menu =
        line_up(parent, "op_menu", tips, place_in(parent, flag) + right_of_flag, along_row, add_button);
    keep_within(menu, flag);
    return menu;
}

node& mahjong_generate_tips_menu(node& parent, const op_tips& tips, const node& flag, bool horizontal) {
    const auto add_picture = [](node& well, int operation) -> node& {
        return well.add<image>(operation_picture(operation));
    };
    node& menu = line_up(parent, "op_prompt", tips, place_in(parent, flag),
                         horizontal ? along_row : down_column, add_picture);
    keep_within(menu, flag);
    return menu;
}

}  // namespace lumora::mahjong
