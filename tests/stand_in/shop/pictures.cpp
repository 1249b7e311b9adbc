// Pictures of goods, activities and QR codes: /pictures/KIND/WHAT.png, drawn when they are asked for.
#include "core/wire/split_text.h"
#include "stand_in/shop/shop.h"
#include "stand_in/sketch.h"
#include "widgets/dormant/qr_node.h"

namespace lumora {

namespace {

constexpr color gold{245, 185, 60}, gold_light{251, 208, 107}, gold_edge{201, 138, 23};
constexpr color jade{43, 140, 116}, red{200, 69, 47}, flap{217, 95, 71}, cream{255, 248, 234},
    ink{18, 63, 73};

// Each thing is about 60 units wide, and stands on `foot`.
void coin(sketch& on, vec2 foot, float unit) {
    // y grows downwards, so things rise by subtracting. The darker disc lies 3 units lower and
    // shows as the coin's thickness.
    const vec2 middle = foot - vec2{0, 30 * unit};
    on.disc(middle + vec2{0, 3 * unit}, 28 * unit, gold_edge);
    on.disc(middle, 28 * unit, gold);
    on.disc(middle, 22 * unit, gold_light);
    on.box(middle, {12 * unit, 17 * unit}, 4 * unit, gold_edge);
}

void pile(sketch& on, vec2 foot, float unit, int coins) {
    for (int one = 0; one < coins; ++one) {
        // Built from the bottom up, 11 units a coin, so that each covers the rim of the one below.
        // Only the top one is light.
        const vec2 middle = foot - vec2{0, (10 + 11 * float(one)) * unit};
        on.box(middle + vec2{0, 3 * unit}, {50 * unit, 14 * unit}, 7 * unit, gold_edge);
        on.box(middle - vec2{0, 2 * unit}, {50 * unit, 12 * unit}, 6 * unit,
               one + 1 < coins ? gold : gold_light);
    }
}

void coins(sketch& on, vec2 foot, float unit, int how_rich) {
    // Drawn from back to front, with the upright coin last. Grade 1 is that coin alone, grade 2
    // adds two coins on the left, grade 3 has 2 and 3 at the sides, and grade 4 has 4 behind, 3
    // left and 4 right.
    if (how_rich > 3) pile(on, foot - vec2{0, 6 * unit}, unit, how_rich);
    if (how_rich > 1) pile(on, foot - vec2{44 * unit, 0}, unit, 1 + how_rich / 2);
    if (how_rich > 2) pile(on, foot + vec2{44 * unit, 0}, unit, 2 + how_rich / 2);
    coin(on, foot, unit);
}

void room_cards(sketch& on, vec2 foot, float unit, int how_many) {
    // Counts down so that the front card, number 0, is drawn last and stands straight. Card 1
    // leans 9 degrees to the left, card 2 as far to the right, and cards 3 and 4 lean 18.
    for (int behind = how_many - 1; behind >= 0; --behind) {
        const float side = behind % 2 ? -1 : 1, step = float((behind + 1) / 2);
        const vec2 middle = foot + vec2{side * step * 11, -36 - step * 12} * unit;
        on.box(middle, {92 * unit, 66 * unit}, 13 * unit, gold, side * step * 9);
        on.box(middle, {82 * unit, 56 * unit}, 9 * unit, jade, side * step * 9);
    }
    // The marks are laid out for the straight front card, so they come after the loop.
    on.disc(foot + vec2{-17, -36} * unit, 13 * unit, gold_light);
    on.box(foot + vec2{18, -43} * unit, {22 * unit, 6 * unit}, 3 * unit, cream);
    on.box(foot + vec2{18, -29} * unit, {22 * unit, 6 * unit}, 3 * unit, cream);
}

void present(sketch& on, vec2 foot, float unit, int colour) {
    // Colours repeat after three grades: 0 and 3 are both red.
    const color paper = std::array{red, jade, ink}[colour % 3];
    // The two loops of the bow come first, so that the lid hides their lower ends.
    for (const float side : {-1.f, 1.f})
        on.box(foot + vec2{side * 15, -84} * unit, {32 * unit, 16 * unit}, 8 * unit, gold, -side * 28);
    on.box(foot - vec2{0, 30 * unit}, {78 * unit, 56 * unit}, 8 * unit, paper);
    on.box(foot - vec2{0, 66 * unit}, {90 * unit, 22 * unit}, 7 * unit, paper == red ? flap : paper);
    // Long enough to run over both the box and the lid.
    on.box(foot - vec2{0, 40 * unit}, {16 * unit, 76 * unit}, unit, gold_light);
}

// A kind that is neither coins nor cards becomes a present. The three functions must keep the same
// signature for this choice to compile.
void draw_thing(sketch& on, const std::string& kind, vec2 foot, float unit, int grade) {
    (kind == "coins" ? coins : kind == "cards" ? room_cards : present)(on, foot, unit, grade);
}

web_reply goods(const std::string& kind, int grade) {
    sketch drawn(160, 128);
    // Grade 9 just fits: its back pile ends about 4 pixels below the top edge. One coin more would
    // be cut off.
    draw_thing(drawn, kind, {80, 122}, 1.05f, grade);
    return drawn.as_png();
}

// The harbour at dusk, and on its shore what the poster is about.
web_reply poster(const std::string& kind, int grade) {
    sketch drawn(740, 480);
    // Has to come first, since it overwrites every pixel. The hills are discs centred below the
    // picture, so only their tops show.
    drawn.sky({143, 189, 194}, {255, 214, 160});
    drawn.disc({590, 150}, 56, cream);
    drawn.disc({120, 720}, 440, {169, 198, 188});
    drawn.disc({640, 800}, 500, {123, 171, 168});
    drawn.box({370, 440}, {744, 84}, 1, {23, 74, 86});
    draw_thing(drawn, kind, {370, 412}, 2.9f, grade);
    return drawn.as_png();
}

web_reply qr_code(const std::string& text) {
    constexpr float side = 7, border = 2;
    const auto modules = encode_qr(text);
    // The border of 2 modules counts on both sides: 21 modules make (21 + 4) * 7 = 175 pixels.
    const int width = int((float(modules.size()) + 2 * border) * side);
    sketch drawn(width, width, {255, 255, 255});
    // Placing each square by the middle of its module puts its edges between pixels, so neighbours
    // meet without a seam or a blur.
    for (std::size_t y = 0; y < modules.size(); ++y)
        for (std::size_t x = 0; x < modules.size(); ++x)
            if (modules[y][x])
                drawn.box(vec2{float(x) + border + 0.5f, float(y) + border + 0.5f} * side, {side, side}, 0,
                          ink);
    return drawn.as_png();
}

}  // namespace

void serve_pictures(stand_in_hall& hall) {
    hall.web.answer("/pictures/", [](const web_question& asked) -> web_reply {
        const auto words = api_split_string(asked.path, "/-.");  // pictures, goods, coins, 3, png
        // /pictures/qr/7.png falls into four words and gives a code that reads "Lumora 7".
        if (words.size() == 4 && words[1] == "qr") return qr_code("Lumora " + words[2]);
        if (words.size() != 5) return {"", 404};
        // A grade that is no number counts as 1.
        return (words[1] == "poster" ? poster : goods)(words[2], parse_number<int>(words[3]).value_or(1));
    });
}

}  // namespace lumora
