// Base of the club's lobby and dialogs. They are made of parts, one for each panel or tab, which work on the
// screen's nodes; so what a view keeps to itself is open to them here, beside what their rows have in common.
#pragma once

#include "core/views/view.h"

namespace lumora {

class club_screen : public view {
public:
    using view::delayViewFun;
    using view::get;
    using view::listen;
    using view::on_press;
    using view::set_text;
    using view::show_portrait;

    void set_shown(const std::string& name, bool yes) { get(name).set_visible(yes); }

    // ---- in one of many rows that are alike

    void set_shown(node& row, const std::string& name, bool yes) { get(row, name).set_visible(yes); }
    void on_press(node& row, const std::string& name, std::function<void()> pressed);
    // With ".." for what is wider.
    void set_cut_text(node& row, const std::string& name, const std::string& text, float width);
    // `im_head`, `label_name` and `label_id`.
    void show_person(node& row, int userId, const std::string& name, float name_width = usual_name_width);
    // Sets the labels one after the other, the first where it is.
    struct piece {
        const char* label;
        std::string text;
        float gap = 0;  // before it
    };
    void line_up(node& row, std::initializer_list<piece> pieces);

    // A red dot with the number in its `label_img_tip`; hidden while nothing waits.
    void updatPlayerTip(node& dot, int count);

    static constexpr float usual_name_width = 110;
};

// A visible copy of a hidden model.
std::unique_ptr<node> copy_of(const node& model, std::string name);

// One of common/animation, so far from the middle of the node.
void loop_clip_on(node& parent, const std::string& name, vec2 way);

void ask_player(const std::string& question, std::function<void()> agreed,
                fairy_type fairy = fairy_type::smile);

}  // namespace lumora
