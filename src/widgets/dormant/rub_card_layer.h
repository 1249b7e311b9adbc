// One card, face down on a dimmed screen, that the player rubs open from its bottom, left or right edge. No
// game of this edition deals that way. Owned by the scene, where it lies at the origin and unscaled; it takes
// every touch until it is removed, and is not shown a second time.
#pragma once

#include "core/app/timer.h"
#include "engine/scene/image.h"
#include "widgets/dormant/card_curl.h"

namespace lumora {

class RubCardLayer final : public node {
public:
    static constexpr int face_tag = 789;

    // The card is a poker card's byte. The call comes once, with the first frame that shows its face.
    RubCardLayer(int szFont, std::function<void()> endCallBack, vec2 centre);

    void remove() override;  // in a moment

private:
    void touched(const touch& what) override;
    rub_direction direction_from(vec2 start) const;
    void follow(vec2 finger);
    void let_go();
    void fall_back();

    void next_frame();
    void show_face();
    void draw_card(canvas& on) const;

    void on_exit() override;

    int szFont;
    std::function<void()> endCallBack;
    rect card;
    std::optional<card_curl> curl;  // until the layer leaves

    rub_direction dirState = rub_direction::none;
    float ratioVal = 0;

    std::optional<rub_direction> opened_by;  // the rub that went all the way; there is no way back
    int smoothFrame = 0;                     // frames since then
    timer finishing;
};

// Not yet in any scene. Without a centre the card lies in the middle of the window.
std::unique_ptr<RubCardLayer> api_create_rub_card_layer(int cardValue, std::function<void()> call_fun = {},
                                                        std::optional<vec2> centre = {});

}  // namespace lumora
