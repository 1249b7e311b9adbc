/*
 * Puts shader texts together, has the driver compile and link them, and feeds effects their
 * uniforms. Batch shaders and effects share one vertex shader and one list of fragment inputs, so
 * the same corner data suits both. An effect's body is wrapped into a full source when it is made;
 * use_on then finds or builds the program and copies the uniform values, and prepare passes that
 * copy to the driver. Built programs are kept by source, with the context they belong to.
 */
#include "engine/drawing/gl_program.h"

#include <GLES2/gl2.h>

#include "engine/drawing/picture.h"
#include "engine/drawing/unseen_changes.h"
#include "engine/system/log.h"

namespace lumora {

namespace {

// Places are in design units; "projection" is scale and offset into the target.
constexpr const char* vertex_shader = R"(
    attribute vec2 at;
    attribute vec2 uv;
    attribute vec4 tint;
    attribute float slot;
    uniform vec4 projection;
    varying vec2 place;
    varying vec4 colour;
    varying float from;
    void main() {
        gl_Position = vec4(at * projection.xy + projection.zw, 0.0, 1.0);
        place = uv;
        colour = tint;
        from = slot;
    }
)";

// High precision is optional for fragment shaders in OpenGL ES 2, hence the test. The varyings
// must agree in type with those of the vertex shader, or the program does not link.
constexpr const char* inputs = R"(
    #ifdef GL_FRAGMENT_PRECISION_HIGH
    precision highp float;
    #else
    precision mediump float;
    #endif
    varying vec2 place;
    varying vec4 colour;
    varying float from;
)";

unsigned compile(unsigned kind, const std::string& source) {
    unsigned shader = glCreateShader(kind);
    const char* text = source.c_str();
    glShaderSource(shader, 1, &text, nullptr);
    glCompileShader(shader);
    int fine = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &fine);
    if (fine) return shader;
    char reason[1024] = "";
    glGetShaderInfoLog(shader, sizeof reason, nullptr, reason);
    log_warning_once("a shader does not compile: " + std::string(reason) + source);
    glDeleteShader(shader);
    return 0;
}

}  // namespace

unsigned build_program(const std::string& fragment) {
    unsigned corners = compile(GL_VERTEX_SHADER, vertex_shader),
             pixels = compile(GL_FRAGMENT_SHADER, fragment);
    if (!corners || !pixels) return 0;
    unsigned made = glCreateProgram();
    glAttachShader(made, corners);
    glAttachShader(made, pixels);
    // A location takes effect at the next link, so these come before glLinkProgram.
    glBindAttribLocation(made, attribute_at, "at");
    glBindAttribLocation(made, attribute_uv, "uv");
    glBindAttribLocation(made, attribute_tint, "tint");
    glBindAttribLocation(made, attribute_slot, "slot");
    glLinkProgram(made);
    // The driver keeps a deleted shader for as long as a program has it attached.
    glDeleteShader(corners);
    glDeleteShader(pixels);
    int fine = 0;
    glGetProgramiv(made, GL_LINK_STATUS, &fine);
    if (!fine) log_warning_once("a shader does not link: " + fragment);
    return fine ? made : 0;
}

std::string batch_shader(int textures, bool masks) {
    // All corners of a picture have the same slot, so that no two ways are taken within it.
    std::string source = std::string(inputs) + "uniform sampler2D ";
    for (int i = 0; i < textures; ++i) source += (i ? ", t" : "t") + std::to_string(i);
    source += ";\nuniform float threshold;\nvoid main() {\n    vec4 texel;\n";
    // GLSL ES does not promise that a fragment shader can index samplers by a varying, hence a
    // chain of comparisons. With two textures, "from < 0.5" picks t0 and the plain else t1; limits
    // halfway between slots tolerate a slightly inexact varying.
    for (int i = 0; i < textures; ++i) {
        if (i) source += "    else ";
        if (i < textures - 1) source += "if (from < " + std::to_string(i) + ".5) ";
        source += "texel = texture2D(t" + std::to_string(i) + ", place);\n";
    }
    source += "    gl_FragColor = texel * colour;\n";
    if (masks) source += "    if (gl_FragColor.a <= threshold) discard;\n";
    return source + "}\n";
}

std::shared_ptr<effect> effect::make(std::string body, std::vector<std::string> uniforms) {
    return std::make_shared<gl_effect>(std::move(body), std::move(uniforms));
}

gl_effect::gl_effect(std::string body, std::vector<std::string> uniforms) {
    // Colours come in multiplied by alpha. The body sees them divided, so (0.2, 0, 0, 0.5) arrives
    // as (0.4, 0, 0, 0.5), and the last line of main multiplies the result again.
    source = std::string(inputs) + R"(
    uniform sampler2D t0, t1;
    uniform vec4 part, second_part;
    vec4 straight(vec4 c) { return c.a > 0.0 ? vec4(c.rgb / c.a, c.a) : c; }
)";
    for (auto& name : uniforms) {
        source += "    uniform float " + name + ";\n";
        values[name] = 0;
    }
    source += R"(    void main() {
        vec2 uv = (place - part.xy) / part.zw;
        vec4 texel = straight(texture2D(t0, place));
        vec4 second = straight(texture2D(t1, second_part.xy + uv * second_part.zw));
        vec4 tint = straight(colour);
        vec4 result = texel * tint;
        )" + body +
              R"(
        gl_FragColor = vec4(result.rgb * result.a, result.a);
    }
)";
}

void gl_effect::set(const std::string& uniform, float value) {
    values[uniform] = value;
    unseen_changes::note();
}

unsigned gl_effect::program() {
    static std::map<std::string, std::pair<unsigned, unsigned>> built;  // with the context that knows it
    auto& [context, made] = built[source];
    // A new entry starts with context 0 and program 0, so without a context nothing is built for
    // it. A source that fails is remembered as 0 and not compiled again until the context changes.
    if (context != current_context()) {
        context = current_context();
        made = build_program(source);
    }
    return made;
}

effect_use gl_effect::use_on(gl_texture& from, const texels& part) {
    // Without a second picture, t1 reads the whole of the picture's own texture. The result holds
    // a bare pointer, so that texture must live until prepare has run.
    auto& other = second ? static_cast<gl_texture&>(*second.from) : from;
    return {program(), values, part, other.texels_of(second ? second.part : rect{{}, from.size()}), &other};
}

// Uniforms go to the program in use, and a name that it lacks is ignored by the driver. t0 is not
// set, as samplers start at unit 0. Unit 1 is left active afterwards.
void effect_use::prepare() const {
    for (auto& [name, value] : values) glUniform1f(glGetUniformLocation(program, name.c_str()), value);
    auto set_part = [this](const char* name, const texels& seen) {
        glUniform4f(glGetUniformLocation(program, name), seen.left, seen.top, seen.right - seen.left,
                    seen.bottom - seen.top);
    };
    set_part("part", part);
    set_part("second_part", second_part);
    glUniform1i(glGetUniformLocation(program, "t1"), 1);
    glActiveTexture(GL_TEXTURE1);
    second->bind();
}

std::shared_ptr<effect> grey_effect() {
    static const auto grey =
        effect::make("result = vec4(vec3(dot(texel.rgb, vec3(0.299, 0.587, 0.114))), texel.a);");
    return grey;
}

// The canvas knows it by its address, and never builds its program.
const std::shared_ptr<effect>& round_effect() {
    static const auto round = effect::make("");
    return round;
}

std::shared_ptr<effect> mask_effect(frame mask) {
    // The second picture belongs to the effect, so each mask needs an effect of its own; the equal
    // source still lets them share one program.
    auto made = effect::make("result.a *= second.a;");
    made->set_second(std::move(mask));
    return made;
}

}  // namespace lumora
