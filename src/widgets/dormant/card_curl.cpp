/*
 * Draws a card being curled over from one edge, and the same card flat with its face up. The
 * constructor cuts back and face into strips once for each axis, in the card's own coordinates.
 * For each drawing, a program moves every corner to its place on the curl and adds the card's
 * origin; triangles that then face away are dropped. The bending is worked out in one dimension,
 * as a distance from the rubbed edge and a height.
 */
#include "widgets/dormant/card_curl.h"

#include <numbers>

namespace lumora {

namespace {

constexpr int divNum = 20;            // strips
constexpr float radius_share = 0.1f;  // of the side along which the card curls
constexpr float pi = std::numbers::pi_v<float>;

// The card seen from the side: the way along it from the edge that is rubbed, and the height above the table.
struct side_view {
    float along;
    float z;
};

// Angle 0 touches the table at the axis, a quarter turn lies one radius back and one up, and half
// a turn is back over the axis at two radii.
side_view on_cylinder(float axis, float radius, float angle) {
    return {axis - radius * std::sin(angle), radius * (1 - std::cos(angle))};
}

// The cylinder grows with the way that the edge has come; once it has its radius, it rolls on.
side_view curled(float along, float carried, float radius) {
    // With radius 10, half a turn is 31.4 long. Carried 20, the edge is still on a smaller
    // cylinder of radius 6.4; carried 51.4, the first 10 lie flat on top, the next 31.4 are bent,
    // and the edge is at 51.4.
    const float half_turn = std::min(carried, radius * pi);
    const float turned_over = (carried - half_turn) / 2, fold = turned_over + half_turn;
    // Leaving here when nothing is carried also avoids a division by a half_turn of 0 below.
    if (carried <= 0 || along >= fold) return {along, 0};
    if (along < turned_over) return {carried - along, 2 * radius};
    return on_cylinder(fold, half_turn / pi, pi * (fold - along) / half_turn);
}

// Curled, then tipped about the far edge and moved back to the middle.
float bent(float along, float length, const curl_uniforms& with) {
    const side_view at = curled(along, length * with.ratio, with.radius);
    const float cosine = std::cos(with.rotation);
    // Without rotation this is just `along`. At a quarter turn a flat card of length 100 shrinks
    // to a line at 50, its middle.
    return (at.along - length) * cosine - at.z * std::sin(with.rotation) + length - length / 2 * (1 - cosine);
}

// The back's triangles go counter-clockwise and the face's clockwise, until the curl turns them over.
std::vector<vertex> initTexAndPos(extent card, bool isBack, bool isLeftRight) {
    constexpr vec2 of_back[] = {{0, 0}, {1, 0}, {0, 1}, {1, 0}, {1, 1}, {0, 1}};
    constexpr vec2 of_face[] = {{0, 0}, {0, 1}, {1, 0}, {1, 0}, {0, 1}, {1, 1}};
    std::vector<vertex> mesh;
    for (float strip = 0; strip < divNum; ++strip)
        for (vec2 share : isBack ? of_back : of_face) {
            float& along = isLeftRight ? share.x : share.y;
            along = (strip + along) / divNum;
            // The picture is turned by a quarter for a card on its side: the corner at 0, 0 takes
            // uv 1, 0, and the one at 1, 0 takes uv 1, 1.
            mesh.push_back({.at = share * vec2{card.width, card.height}, .uv = {1 - share.y, share.x}});
        }
    return mesh;
}

bool faces_viewer(const std::array<vertex, 3>& triangle) {
    const vec2 one = triangle[1].at - triangle[0].at, other = triangle[2].at - triangle[0].at;
    // Positive for counter-clockwise corners. A triangle seen edge-on gives 0 and is dropped.
    return one.x * other.y - one.y * other.x > 0;
}

using program = vertex(vertex, const curl_uniforms&);
enum class culling { off, on };

void drawArrays(canvas& on, const frame& picture, const std::vector<vertex>& mesh, program& place,
                const curl_uniforms& with, culling cull) {
    std::vector<vertex> seen;
    for (std::size_t i = 0; i < mesh.size(); i += 3) {
        const std::array triangle{place(mesh[i], with), place(mesh[i + 1], with), place(mesh[i + 2], with)};
        if (cull == culling::off || faces_viewer(triangle))
            seen.insert(seen.end(), triangle.begin(), triangle.end());
    }
    on.triangles(picture.from.get(), seen);
}

}  // namespace

vertex moveGlProgram(vertex corner, const curl_uniforms& with) {
    corner.at = with.off + vec2{corner.at.x, bent(corner.at.y, with.height, with)};
    return corner;
}

vertex lTRGlProgram(vertex corner, const curl_uniforms& with) {
    corner.at = with.off + vec2{bent(corner.at.x, with.width, with), corner.at.y};
    return corner;
}

vertex rTLGlProgram(vertex corner, const curl_uniforms& with) {
    // Measures from the right edge, bends as for the left one and mirrors the result back.
    corner.at = with.off + vec2{with.width - bent(with.width - corner.at.x, with.width, with), corner.at.y};
    return corner;
}

vertex endGlProgram(vertex corner, const curl_uniforms& with) {
    // The curl mirrors the face as it turns it over. Here nothing is turned, so flipping v gives
    // the picture the same handedness.
    return {.at = with.off + corner.at, .uv = {corner.uv.x, 1 - corner.uv.y}};
}

card_curl::card_curl(rect card, frame back, frame front)
    : card(card),
      back(std::move(back)),
      front(std::move(front)),
      udBackBufferInfo(initTexAndPos(card.size, true, false)),
      udFrontBufferInfo(initTexAndPos(card.size, false, false)),
      lrBackBufferInfo(initTexAndPos(card.size, true, true)),
      lrFrontBufferInfo(initTexAndPos(card.size, false, true)) {}

void card_curl::drawByMoveProgram(canvas& on, rub_direction way, float ratio, float tilt) const {
    const bool sideways = way == rub_direction::lr || way == rub_direction::rl;
    program& place = !sideways ? moveGlProgram : way == rub_direction::lr ? lTRGlProgram : rTLGlProgram;
    const auto [width, height] = card.size;
    const curl_uniforms with{ratio, radius_share * (sideways ? width : height), width, height, card.origin,
                             tilt};
    // The heights don't reach the canvas, so the order decides: the face, which shows where the
    // card is turned over, must be painted after the back.
    drawArrays(on, back, sideways ? lrBackBufferInfo : udBackBufferInfo, place, with, culling::on);
    drawArrays(on, front, sideways ? lrFrontBufferInfo : udFrontBufferInfo, place, with, culling::on);
}

void card_curl::drawByEndProgram(canvas& on) const {
    // The flat face's triangles go clockwise and would all be dropped with culling on.
    drawArrays(on, front, udFrontBufferInfo, endGlProgram, {.off = card.origin}, culling::off);
}

}  // namespace lumora
