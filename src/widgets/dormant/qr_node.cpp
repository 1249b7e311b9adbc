/*
 * Turns text into a grid of modules and the grid into rectangles, which the node draws or renders
 * to pixels. setQRString does this for the width of that moment and leaves the result in `dark`
 * and `side`, from which draw and cloneQRSprite take the code. A later change of size alters
 * nothing until the text is set again. A `side` of 0 means that there is no code to show.
 */
#include "widgets/dormant/qr_node.h"

#include <qrencode.h>

#include "engine/drawing/canvas.h"
#include "engine/scene/image.h"
#include "engine/screen.h"
#include "engine/system/ended_by.h"
#include "engine/system/files.h"
#include "engine/system/log.h"

namespace lumora {

namespace {

constexpr std::size_t border = 4;  // light modules on each side; scanners ask for them

constexpr color black{0, 0, 0};
constexpr color white{255, 255, 255};

}  // namespace

std::vector<std::vector<bool>> encode_qr(const std::string& text) {
    // Version 0 lets the library pick the smallest code that fits.
    const std::unique_ptr<QRcode, ended_by<QRcode_free>> code(
        QRcode_encodeString8bit(text.c_str(), 0, QR_ECLEVEL_M));
    if (!code) return {};

    std::vector<std::vector<bool>> rows(code->width, std::vector<bool>(code->width));
    // Only the lowest bit of a module's byte tells dark from light.
    for (int y = 0; y < code->width; ++y)
        for (int x = 0; x < code->width; ++x) rows[y][x] = code->data[y * code->width + x] & 1;
    return rows;
}

std::unique_ptr<QRDrawNode> QRDrawNode::createQRDrawNode(const std::string& text) {
    auto made = std::make_unique<QRDrawNode>();
    if (!text.empty()) made->setQRString(text);
    return made;
}

std::string QRDrawNode::createQRPng(const std::string& text) {
    constexpr auto name = "qrCode.png";
    constexpr extent square{180, 180};
    QRDrawNode code;
    // The size has to come first, since setQRString takes the width from it.
    code.set_size(square);
    if (!text.empty()) code.setQRString(text);
    return the_screen().draw_to_file(code, square, files().writable() / name) ? name : "";
}

std::unique_ptr<image> QRDrawNode::cloneQRSprite() {
    set_anchor({0.5f, 0.5f});
    set_position(vec2{size().width, size().width} * 0.5f);

    auto sprite = std::make_unique<image>();
    const int width = int(std::lround(side));
    if (width < 1) return sprite;
    // Edges are rounded, not widths: areas that share an edge get the same pixel for it, so no gap
    // opens between them.
    const auto pixel = [&](float at) { return int(std::lround(at * float(width) / side)); };
    std::vector<color> pixels(width * width, white);
    for (const auto& [from, run] : dark)
        for (int y = pixel(from.y); y < pixel(from.y + run.height); ++y)
            for (int x = pixel(from.x); x < pixel(from.x + run.width); ++x)
                pixels[(width - 1 - y) * width + x] = black;
    sprite->show_frame(pictures().from_pixels(width, width, pixels));
    return sprite;
}

void QRDrawNode::setQRString(const std::string& text) {
    mQRString = text;
    dark.clear();
    side = 0;
    unseen_changes::note();

    const auto rows = encode_qr(text);
    if (rows.empty()) {
        log_warning("no QR code for a text of ", text.size(), " bytes");
        return;
    }
    side = size().width;
    // The smallest code has 21 modules a side, 29 with both borders: at a width of 290 a module is
    // 10 units.
    const float module = side / float(rows.size() + 2 * border);
    for (std::size_t y = 0; y < rows.size(); ++y)
        for (std::size_t x = 0; x < rows.size(); ++x) {
            if (!rows[y][x]) continue;
            std::size_t end = x + 1;
            while (end < rows.size() && rows[y][end]) ++end;
            // Row 0 is the top one. With modules of 10 in a side of 290 its lower edge is at 290 -
            // 50 = 240 and its upper one at 250, four modules below the top.
            dark.push_back({{module * float(x + border), side - module * float(y + border + 1)},
                            {module * float(end - x), module}});
            // The module at `end` is light or past the row, so the loop's own step may skip it.
            x = end;
        }
}

void QRDrawNode::draw(canvas& on) {
    if (side <= 0) return;
    on.fill({{}, {side, side}}, white);
    for (const rect& area : dark) on.fill(area, black);
}

}  // namespace lumora
