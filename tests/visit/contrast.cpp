/*
 * Finds the labels of a scene that hardly stand out from their ground in a picture of it. The
 * scene is taken as a list of strokes; those drawn by a label, and neither fading nor covered by a
 * later stroke, are measured in the picture's pixels. The contrasts are gathered by label and the
 * middle one decides, so a few odd letters do not condemn a text.
 */
#include "visit/contrast.h"

#include "engine/scene/text.h"
#include "engine/screen.h"
#include "engine/system/files.h"
#include "visit/boxes.h"
#include "visit/strokes.h"
#include "visit/visitor.h"

namespace lumora {

namespace {

constexpr float least_contrast = 3;

// As the web's guidelines reckon it: 0.05 for black, 1.05 for white.
float brightness(color of) {
    const auto linear = [](std::uint8_t part) {
        const float share = float(part) / 255;
        return share <= 0.04045f ? share / 12.92f : std::pow((share + 0.055f) / 1.055f, 2.4f);
    };
    return 0.2126f * linear(of.r) + 0.7152f * linear(of.g) + 0.0722f * linear(of.b) + 0.05f;
}

// Of the lightest pixel against the darkest: ink and ground, or ink and outline.
float contrast_within(const bitmap& picture, rect letter) {
    // Pixels for one unit of the scene, from the heights alone: 1440 rows for a design height of
    // 720 give 2, and x is scaled by the same 2.
    const float pixels = float(picture.height) / the_screen().design_size().height;
    const vec2 least = letter.origin * pixels, most = far_corner(letter) * pixels;
    // Both start outside the range of brightness, 0.05 to 1.05, so the first pixel replaces them.
    float darkest = 2, lightest = 0;
    for (int y = std::max(0, int(least.y) - 1); y <= std::min(picture.height - 1, int(most.y)); ++y)
        for (int x = std::max(0, int(least.x)); x <= std::min(picture.width - 1, int(most.x)); ++x) {
            // y counts from the bottom, but the rows are stored from the top: of 100 rows, y 0
            // reads row 99.
            const float here =
                brightness(picture.pixels[std::size_t((picture.height - 1 - y) * picture.width + x)]);
            darkest = std::min(darkest, here);
            lightest = std::max(lightest, here);
        }
    return lightest / darkest;
}

bool fades(const node& text) {
    for (const node* at = &text; at; at = at->parent())
        if (at->acting() && at->opacity() < 255) return true;
    return false;
}

// What lies under a veil, or is scrolled away, is not there to be read.
bool lies_open(const stroke& letter, std::span<const stroke> later, stroke_reader& reader) {
    const vec2 middle = (letter.box.origin + far_corner(letter.box)) * 0.5f;
    const auto covers = [&](const stroke& other) {
        // Strokes of the same node are passed over, or a label's later letters could count as its
        // cover.
        return other.by != letter.by && other.clip.contains(middle) &&
               reader.opacity_at(other, middle) > 0.2f;
    };
    return letter.opacity > 0 && letter.clip.contains(middle) && std::ranges::none_of(later, covers);
}

}  // namespace

std::vector<std::string> find_faint(const node& scene, const std::filesystem::path& file) {
    const bitmap picture = decode_picture(read_whole(file).value());
    const std::vector<stroke> strokes = strokes_of(scene);
    stroke_reader reader;
    std::map<const label*, std::vector<float>> letters;
    for (auto one = strokes.begin(); one != strokes.end(); ++one)
        if (const auto* text = dynamic_cast<const label*>(one->by);
            text && !fades(*text) && lies_open(*one, {one + 1, strokes.end()}, reader))
            letters[text].push_back(contrast_within(picture, one->box));

    std::vector<std::string> faint;
    for (auto& [text, contrasts] : letters) {
        std::ranges::sort(contrasts);
        const float usual = contrasts[contrasts.size() / 2];  // a thin stroke fills no pixel
        if (usual >= least_contrast) continue;
        // Cut, not rounded: 2.97 is told as 2.9, not as a 3.0 that would have passed.
        const int tenths = int(usual * 10);
        faint.push_back(path_of(*text) + " \"" + text->text() + "\" has a contrast of " +
                        std::to_string(tenths / 10) + "." + std::to_string(tenths % 10));
    }
    // The map is ordered by address, which may differ between runs; sorting makes the report
    // repeatable.
    std::ranges::sort(faint);
    return faint;
}

}  // namespace lumora
