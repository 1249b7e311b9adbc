// Every layout is drawn for 1280 by 720. The height always is 720 units; the width follows the screen's
// ratio. Made by boot, as `game_adapter`.
#pragma once

#include "engine/drawing/geometry.h"

namespace lumora {

class node;

class screen_adapter {
public:
    screen_adapter();
    ~screen_adapter();

    void initDesignResolution();  // from the window as it is now

    vec2 getScreenScale() const { return scale; }  // of the width against 1280; the height's is 1
    static extent getDesignResolution() { return {1280, 720}; }

    // On screens of ratio 1.5 to 1.8, by the name's first word: "f_" fills the width, "auto_" keeps its share
    // of it. Nothing when the screen or the node has no such need, else whether the name has a first word.
    std::optional<bool> AdapterPosition(node* what) const;

private:
    vec2 scale{1, 1};
    float ratio = 1.7f;
};

inline screen_adapter* game_adapter = nullptr;

// The kinds of screens that layouts make allowances for.
float api_get_screen_scale();  // the window's width by its height, in pixels
bool is_iphonex();             // a long one with a notch
bool is_ipa();                 // nearly square, like a tablet's
inline constexpr float long_screen = 1.9f;

float winWidth(float share = 1);  // in design units
float winHeight(float share = 1);

namespace gt {
// What notched and nearly square screens add to a node's size and place.
void setadaptationSize(node& what, float dw, float dh = 0);
void setadaptationPos(node& what, float dx, float dy = 0);
}  // namespace gt

// Narrows a table's full-screen panel on long screens, and leaves its children where code puts them.
class panel;
void refresh_panel_size(panel& full_screen);

}  // namespace lumora
