// A playing card that lies on its side and is curled over from one edge. It is cut into strips, which four
// programs bend around a cylinder. They are plain functions of one corner, not shaders: there are only 240
// corners, and the canvas must know where they come to lie, to paint no more than what has changed.
#pragma once

#include "engine/drawing/canvas.h"
#include "engine/drawing/picture.h"

namespace lumora {

enum class rub_direction {
    du = 0,  // the bottom edge is lifted
    lr = 1,  // the left one goes to the right
    rl = 2,
    none = 3,
};

struct curl_uniforms {
    float ratio = 0;  // how far the edge has been carried over the card, 0 to 1
    float radius = 0;
    float width = 0;
    float height = 0;
    vec2 off;            // the card's lower left
    float rotation = 0;  // about the opposite edge, in radians
};

// From a corner of the flat card to where it is seen.
vertex moveGlProgram(vertex corner, const curl_uniforms& with);
vertex lTRGlProgram(vertex corner, const curl_uniforms& with);
vertex rTLGlProgram(vertex corner, const curl_uniforms& with);
vertex endGlProgram(vertex corner, const curl_uniforms& with);  // flat, face up

class card_curl {
public:
    // Both pictures stand upright, and each is all of its texture.
    card_curl(rect card, frame back, frame front);

    void drawByMoveProgram(canvas& on, rub_direction way, float ratio, float tilt) const;
    void drawByEndProgram(canvas& on) const;

private:
    using mesh = std::vector<vertex>;  // three corners a triangle

    rect card;
    frame back, front;
    mesh udBackBufferInfo, udFrontBufferInfo;
    mesh lrBackBufferInfo, lrFrontBufferInfo;
};

}  // namespace lumora
