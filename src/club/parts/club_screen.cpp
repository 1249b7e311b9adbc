/*
 * Helpers by which the club's screens fill rows, badges, copied models and clips. Those that take
 * a row look names up inside it, because rows made from one model share their label names. Apart
 * from the clip and the question, which go to the animation player and the event bus, they change
 * the nodes they are given at once.
 */
#include "club/parts/club_screen.h"

#include "core/views/armature.h"
#include "core/views/buttons.h"
#include "core/views/texts.h"

namespace lumora {

void club_screen::on_press(node& row, const std::string& name, std::function<void()> pressed) {
    gt::addWidgetBtnTouchListener(get(row, name), std::move(pressed), gt::press_scale::none);
}

void club_screen::set_cut_text(node& row, const std::string& name, const std::string& text, float width) {
    auto& shows = get<label>(row, name);
    api_show_StringWithEllipsis(shows, text, shows.style().size, width);
}

// A `userId` of 0 leaves the ID label empty instead of showing "ID:0".
void club_screen::show_person(node& row, int userId, const std::string& name, float name_width) {
    set_cut_text(row, "label_name", name, name_width);
    set_text(row, "label_id", userId ? "ID:" + std::to_string(userId) : "");
    show_portrait(get<image>(row, "im_head"), userId);
}

// With the first label at 100 and 40 wide, a second piece with a gap of 8 begins at 148. There
// must be at least one piece. The first should have no gap, since its label's own position is the
// start and would move on with each refill.
void club_screen::line_up(node& row, std::initializer_list<piece> pieces) {
    float x = get(row, pieces.begin()->label).position().x;
    for (const piece& each : pieces) {
        auto& shows = get<label>(row, each.label);
        // The text must be set before the width is read below, as the next label's place depends
        // on it.
        shows.set_text(each.text);
        shows.set_visible(!each.text.empty());
        shows.set_x(x + each.gap);
        x += each.gap + shows.size().width;
    }
}

void club_screen::updatPlayerTip(node& dot, int count) {
    constexpr int most = 99;
    dot.set_visible(count > 0);
    // A count of 120 shows as 99.
    set_text(dot, "label_img_tip", std::to_string(std::min(count, most)));
}

// The new name lets several copies of one model be told apart under the same parent. The caller
// owns the copy until he hands it on.
std::unique_ptr<node> copy_of(const node& model, std::string name) {
    auto made = model.clone();
    made->set_name(std::move(name));
    made->set_visible(true);
    return made;
}

void loop_clip_on(node& parent, const std::string& name, vec2 way) {
    clip::add_file("common/animation/" + name + ".json");
    const vec2 middle{parent.size().width / 2, parent.size().height / 2};
    api_play_armature_by_name(parent, middle + way, name, {.loop = true});
}

void ask_player(const std::string& question, std::function<void()> agreed, fairy_type fairy) {
    events().raise(
        ui_notify_open_msg_box,
        {.type = msgbox_type::confirm, .text = question, .confirm = std::move(agreed), .fairy = fairy});
}

}  // namespace lumora
