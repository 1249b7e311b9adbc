/*
 * Builds small effects from the pictures of the current game: a word in five frames, a rising
 * score, a row of operation buttons and a cell cut from a picture. What play() and show_score()
 * make removes itself at the end of its sequence. The row and the cell are handed back to the
 * caller and stay on the scene.
 */
#include "table/dormant/animation.h"

#include "core/views/buttons.h"
#include "core/views/display_levels.h"
#include "core/views/resources.h"
#include "core/views/screen_adapter.h"
#include "engine/scene/action.h"

namespace lumora {

namespace {

std::string picture(const std::string& name) {
    return "game_res/" + game_res_id + "/game_scene/ani/" + name + ".png";
}

std::string button_picture(int code) { return picture("op_" + std::to_string(code)); }

// The first two are the same for all types.
std::string frame_picture(int type, int frame) {
    // Type 3 therefore plays ani_0_1, ani_0_2, ani_3_3, ani_3_4 and ani_3_5.
    return picture("ani_" + std::to_string(frame <= 2 ? 0 : type) + "_" + std::to_string(frame));
}

int level() { return game_show_level("animation").value(); }

}  // namespace

void animation::play(int type, const node& at, std::function<void()> done) {
    auto& shown = scene.add<image>();
    shown.set_name("operation_animation");
    shown.set_z_order(level());
    // Copied without conversion, so `at` must share the scene's coordinates.
    shown.set_position(at.position());

    std::vector<action> steps;
    for (int frame = 1; frame <= 5; ++frame) {
        // The name is built now and kept in the step. The reference to the image holds because the
        // steps run on that same image.
        steps.push_back(call([&shown, name = frame_picture(type, frame)] { shown.show_picture(name); }));
        steps.push_back(wait(0.2));
    }
    // Comes after 5 * 0.2 = 1 second, and before remove_self(), which ends the image and its
    // sequence with it.
    if (done) steps.push_back(call(std::move(done)));
    steps.push_back(remove_self());
    shown.run(sequence(std::move(steps)));
}

void animation::show_score(node& on, std::int64_t score) {
    auto& digits = on.add<digit_label>(picture("score_digits"), extent{34, 40}, '0');
    // In ASCII the colon follows '9', so in digits that start at '0' it picks the eleventh cell,
    // in front of the number.
    digits.set_text(":" + std::to_string(score));
    digits.set_opacity(0);
    digits.run(sequence(fade_to(1, 255), wait(1), move_to(0.5, {0, 10}), fade_to(0.5, 0), remove_self()));
}

node* animation::show_operations(const std::vector<int>& codes, vec2 at, std::function<void(int)> chosen) {
    if (codes.empty()) return nullptr;
    auto& row = scene.add<node>();
    row.set_z_order(level());
    row.set_position(at * game_adapter->getScreenScale());

    // The picture of code 1 sets the spacing for all buttons. With a width of 100 and three codes
    // the step is 110 and the places are -270, -160 and -50, so the last button, if centred on its
    // place, ends at 0.
    const float width = pictures().find(button_picture(1)).part.size.width, step = width * 1.1f;
    float x = -width / 2 - step * float(codes.size() - 1);
    for (const int code : codes) {
        auto& pressed = row.add<button>(button_picture(code));
        pressed.set_name("op_" + std::to_string(code));
        pressed.set_x(std::exchange(x, x + step));
        gt::addWidgetBtnTouchListener(pressed, [chosen, code] { chosen(code); });
    }
    return &row;
}

image& frame_animation::show_cell(const std::string& picture, rect cell, vec2 at, float scale, int z_order,
                                  int tag) {
    auto shown = std::make_unique<image>();
    shown->show_part(picture, cell);
    shown->set_position(at);
    shown->set_scale(scale);
    // The scene takes ownership and hands back the node just made, so the cast to image holds.
    return static_cast<image&>(scene.adopt(std::move(shown), z_order, tag));
}

}  // namespace lumora
