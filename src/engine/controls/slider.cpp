#include "engine/controls/controls.h"

namespace lumora {

slider::slider() {
    set_anchor({0.5f, 0.5f});
    set_touchable(true);
}

slider::slider(const std::string& track, const std::string& filled, const std::string& knob) : slider() {
    const extent size = add<image>(track).size();
    children().back()->set_name("slider_track");
    add<loading_bar>(filled).set_name("slider_filled");
    add<image>(knob).set_name("slider_knob");
    set_size(size);
}

void slider::set_size(extent size) {
    node::set_size(size);
    arrange();
}

void slider::arrange() {
    const vec2 middle{size().width / 2, size().height / 2};
    for (auto part : {"slider_track", "slider_filled"}) {
        if (node* bar = child(part)) {
            bar->set_size({size().width, bar->size().height});
            bar->set_position(middle);
        }
    }
    if (auto* bar = dynamic_cast<loading_bar*>(child("slider_filled"))) bar->set_percent(share);
    if (node* knob = child("slider_knob")) knob->set_position({size().width * share / 100, middle.y});
}

void slider::set_percent(float percent) {
    share = std::clamp(percent, 0.f, 100.f);
    arrange();
}

void slider::on_change(std::function<void(float)> call) { changed = std::move(call); }

void slider::touched(const touch& what) {
    if (what.phase == touch::began || what.phase == touch::moved) {
        const float before = share;
        if (size().width > 0) set_percent(from_window(what.at).x / size().width * 100);
        if (const auto call = changed; call && share != before) call(share);
    }
    node::touched(what);
}

bool slider::hit(vec2 window_point) const {
    const node* knob = child("slider_knob");
    return node::hit(window_point) || (knob && knob->hit(window_point));
}

std::unique_ptr<node> slider::copy() const {
    auto made = std::make_unique<slider>();
    made->share = share;
    return made;
}

}  // namespace lumora
