#include "engine/drawing/gl_texture.h"

#include <GLES2/gl2.h>

namespace lumora {

namespace {

unsigned contexts = 0;
bool has_context = false;

}  // namespace

unsigned current_context() { return has_context ? contexts : 0; }

void set_current_context(bool there) {
    if (there) ++contexts;
    has_context = there;
}

gl_texture::~gl_texture() {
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
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    upload();
}

void picture_texture::upload() {
    bitmap picture = decode();
    if (!picture) picture = {1, 1, {color{0, 0, 0, 0}}};
    while (picture.width > widest_texture || picture.height > widest_texture) picture = half(picture);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA, picture.width, picture.height, 0, GL_RGBA, GL_UNSIGNED_BYTE,
                 picture.pixels.data());
}

}  // namespace lumora
