#include "visit/sight.h"

#include "core/views/screen_adapter.h"
#include "core/views/view.h"
#include "engine/scene/tree.h"
#include "engine/screen.h"
#include "visit/boxes.h"
#include "visit/strokes.h"
#include "visit/visitor.h"

namespace lumora {

namespace {

constexpr float grid = 2;           // points between the places that are looked at
constexpr float solid = 0.4f;       // a shadow is fainter, and hides nothing
constexpr float a_mere_graze = 40;  // square points

// Of an iPhone: as good as beyond the window.
constexpr rect notch{{0, 160}, {58, 400}};

bool may_cover(const node& one) {
    for (const node* at = &one; at; at = at->parent()) {
        const auto* screen = dynamic_cast<const view*>(at);
        if (screen && screen->is_dialog()) return true;
        if (at->name() == "auto_auto_mask" || at->name() == "img_tab_btn") return true;
    }
    return false;
}

// By its last two names, and its picture where it has no name of its own.
std::string called(const node& one) {
    std::string path = path_of(one);
    if (const std::size_t last = path.rfind('/'); last != path.npos && last > 0)
        path.erase(0, path.rfind('/', last - 1) + 1);
    const auto* picture = dynamic_cast<const image*>(&one);
    return one.name().empty() && picture ? path + picture->picture() : path;
}

class inspection {
public:
    explicit inspection(const node& scene) : strokes(strokes_of(scene)) {}

    // How much of it each other node hides, in square points. Null stands for the window's edge.
    std::map<const node*, float> covers_of(const needed& thing) {
        const auto is_own = [&](const stroke& one) {
            return thing.bare ? one.by == thing.what : lies_below(*one.by, *thing.what);
        };
        std::optional<rect> area;
        for (const stroke& one : strokes)
            if (is_own(one)) area = around_both(area.value_or(one.box), one.box);
        if (!area) return {};
        if (area_of(thing.part) > 0) area = shared_by(*area, tree::in_window(*thing.what).around(thing.part));

        std::vector<layer> front_first;
        for (const stroke& one : strokes)
            if (area_of(shared_by(one.box, *area)) > 0 && (is_own(one) || !may_cover(*one.by)))
                front_first.push_back({&one, is_own(one)});
        std::ranges::reverse(front_first);

        std::map<const node*, float> covers;
        for (float y = area->origin.y + grid / 2; y < far_corner(*area).y; y += grid)
            for (float x = area->origin.x + grid / 2; x < far_corner(*area).x; x += grid)
                if (const auto cover = cover_at(front_first, {x, y})) covers[*cover] += grid * grid;
        return covers;
    }

private:
    struct layer {
        const stroke* drawn;
        bool is_own;
    };

    // Nothing where the thing shows, or draws nothing.
    std::optional<const node*> cover_at(const std::vector<layer>& front_first, vec2 point) {
        std::optional<const node*> cover;
        if (!window.contains(point) || (is_iphonex() && notch.contains(point))) cover = nullptr;
        for (const auto [drawn, is_own] : front_first) {
            if (reader.opacity_at(*drawn, point) < solid) continue;
            if (is_own) return cover;
            if (drawn->clip.contains(point)) cover = drawn->by;  // a ground, rather than the words on it
        }
        return {};
    }

    const rect window{{}, the_screen().design_size()};
    const std::vector<stroke> strokes;
    stroke_reader reader;
};

}  // namespace

std::vector<std::string> find_hidden(const node& scene, const std::vector<needed>& all) {
    inspection frame(scene);
    std::set<std::string> told;
    for (const needed& thing : all) {
        if (!thing.what || !thing.what->shown()) continue;
        for (const auto& [cover, area] : frame.covers_of(thing))
            if (area > a_mere_graze)
                told.insert(called(*thing.what) +
                            (cover ? " is covered by " + called(*cover) : " leaves the window"));
    }
    return {told.begin(), told.end()};
}

}  // namespace lumora
