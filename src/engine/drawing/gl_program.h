// Shaders: the one that draws nearly everything, and those of effects.
#pragma once

#include "engine/scene/picture.h"

namespace lumora {

class gl_texture;
struct texels;

// Attributes have the same places in all programs.
enum attribute : unsigned { attribute_at, attribute_uv, attribute_tint, attribute_slot };

// 0, and logged, when it does not compile.
unsigned build_program(const std::string& fragment);

// Draws from eight textures; masks leave out what is no more opaque than "threshold".
std::string batch_shader(bool masks);

class gl_effect final : public effect {
public:
    gl_effect(std::string body, std::vector<std::string> uniforms);

    void set(const std::string& uniform, float value) override;
    void set_second(frame picture) override { second = std::move(picture); }

    // Built when first used, and shared by all effects of the same body.
    unsigned program();
    void prepare(unsigned program, gl_texture& from, const texels& part);

private:
    std::string source;
    std::map<std::string, float> values;
    frame second;
};

}  // namespace lumora
