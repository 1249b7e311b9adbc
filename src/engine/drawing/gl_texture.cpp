/*
 * Ties each texture to the context that made its id, and uploads it anew when bind finds another
 * context. A picture is decoded for the upload, or taken from a decode begun earlier, and halved
 * until it fits. On the way it is noted which blocks of pixels are fully opaque, which is_opaque
 * later consults.
 */
#include "engine/drawing/gl_texture.h"

#include <GLES2/gl2.h>

#include "engine/drawing/driver_time.h"

namespace lumora {

namespace {

unsigned contexts = 0;
bool has_context = false;

constexpr int block = 8;  // pixels a side
int blocks(int pixels) { return (pixels + block - 1) / block; }

}  // namespace

unsigned current_context() { return has_context ? contexts : 0; }

void set_current_context(bool there) {
    // Each context gets a new number, so an id from an earlier one is not mistaken for a current
    // one.
    if (there) ++contexts;
    has_context = there;
}

gl_texture::~gl_texture() {
    // In a later context the same id may belong to another texture.
    if (id && context == current_context()) glDeleteTextures(1, &id);
}

void gl_texture::bind() {
    if (id && context == current_context()) {
        glBindTexture(GL_TEXTURE_2D, id);
        refresh();
        return;
    }
    context = current_context();
    glGenTextures(1, &id);
    glBindTexture(GL_TEXTURE_2D, id);
    // The default filter expects mipmaps, and OpenGL ES 2 takes sizes that are no power of two
    // only with clamped edges.
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    upload();
}

void picture_texture::decode_ahead() { ahead = std::async(decode); }

bitmap picture_texture::prepare() {
    const our_own_work meanwhile;
    // Taking the result empties the future, so a later upload decodes afresh.
    bitmap picture = ahead.valid() ? ahead.get() : decode();
    // A failed decode becomes one transparent pixel, so there is still something to upload.
    if (!picture) picture = {1, 1, {color{0, 0, 0, 0}}};
    while (picture.width > widest_texture || picture.height > widest_texture) picture = half(picture);
    note_opaque_blocks(picture);
    return picture;
}

void picture_texture::upload() {
    const bitmap picture = prepare();
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA, picture.width, picture.height, 0, GL_RGBA, GL_UNSIGNED_BYTE,
                 picture.pixels.data());
}

void picture_texture::note_opaque_blocks(const bitmap& picture) {
    width = picture.width;
    height = picture.height;
    opaque_blocks.assign(std::size_t(blocks(width) * blocks(height)), true);
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x)
            if (picture.pixels[std::size_t(y * width + x)].a != 255) {
                opaque_blocks[std::size_t(y / block * blocks(width) + x / block)] = false;
                // Goes on to the block's last pixel, as one that shows through settles it: from x
                // = 10 to 15, and the loop continues at 16.
                x |= block - 1;
            }
}

// Smoothing reads one pixel beyond the part.
bool picture_texture::is_opaque(const texels& part) const {
    if (opaque_blocks.empty()) return false;
    auto block_at = [](float share, int beyond, int pixels) {
        // With 64 pixels, a right edge at 0.5 gives pixel 33 and so block 4; a left edge there
        // gives 31 and block 3.
        return int(std::clamp(share * float(pixels) + float(beyond), 0.f, float(pixels - 1))) / block;
    };
    const int left = block_at(part.left, -1, width), right = block_at(part.right, 1, width);
    for (int y = block_at(part.top, -1, height); y <= block_at(part.bottom, 1, height); ++y)
        for (int x = left; x <= right; ++x)
            if (!opaque_blocks[std::size_t(y * blocks(width) + x)]) return false;
    return true;
}

}  // namespace lumora
