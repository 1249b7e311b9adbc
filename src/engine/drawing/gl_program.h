// Shaders: the one that draws nearly everything, and those of effects.
#pragma once

#include "engine/drawing/gl_texture.h"

namespace lumora {

// Attributes have the same places in all programs.
enum attribute : unsigned { attribute_at, attribute_uv, attribute_tint, attribute_slot };

// 0, and logged, when it does not compile.
unsigned build_program(const std::string& fragment);

// Draws from so many textures; masks leave out what is no more opaque than "threshold".
std::string batch_shader(int textures, bool masks);

// An effect as it was when a picture was drawn with it.
struct effect_use {
    unsigned program = 0;  // 0: it does not compile
    std::map<std::string, float> values;
    texels part, second_part;
    gl_texture* second = nullptr;

    void prepare() const;  // with the program in use
};

class gl_effect final : public effect {
public:
    gl_effect(std::string body, std::vector<std::string> uniforms);

    void set(const std::string& uniform, float value) override;
    void set_second(frame picture) override { second = std::move(picture); }

    effect_use use_on(gl_texture& from, const texels& part);

private:
    unsigned program();  // built when first used, and shared by all effects of the same body

    std::string source;
    std::map<std::string, float> values;
    frame second;
};

}  // namespace lumora
