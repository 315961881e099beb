#include "engine/draw/render/program.h"

#include <GLES3/gl3.h>

#include <array>
#include <stdexcept>
#include <string>

#include "engine/draw/text/glyph_sheet.h"

namespace Engine {
namespace {

constexpr const char* CornerShader = R"(#version 300 es
uniform mat4 viewProjection;
layout(location = 0) in vec3 at;
layout(location = 1) in vec2 uv;
layout(location = 2) in vec4 color;
layout(location = 3) in vec4 look;
layout(location = 4) in uvec4 fill;
layout(location = 5) in vec4 limits;
out vec2 place;
out vec4 tint;
flat out vec4 appearance;
flat out uvec4 filling;
flat out vec4 part;

void main() {
    gl_Position = viewProjection * vec4(at, 1);
    place = uv;
    tint = color;
    appearance = vec4(look.x / 255.0, look.y / 128.0, look.z, look.w);
    filling = fill;
    part = limits;
}
)";

// Colours are multiplied by their alpha throughout.
constexpr const char* PixelShader = R"(
in vec2 place;
in vec4 tint;
flat in vec4 appearance;  // saturation, brightness, reach, softness
flat in vec4 part;
out vec4 pixel;

// The edge runs where the distance is one half. It is one pixel wide, whatever the size of the letter.
float Letter() {
    vec2 texels = vec2(length(vec2(dFdx(place.x), dFdy(place.x))), length(vec2(dFdx(place.y), dFdy(place.y))));
    float pixelWidth = 0.5 * (texels.x + texels.y) * SheetSize / Range;
    float inside = Read(place).r - 0.5 + appearance.z / 255.0;
    return clamp(inside / (pixelWidth + appearance.w / 255.0) + 0.5, 0.0, 1.0);
}

float Opacity(vec2 at) {
    vec2 inside = step(part.xy, at) * step(at, part.zw);
    return Read(at).a * inside.x * inside.y;
}

float Outline() {
    vec2 reach = appearance.z / Size();
    float most = Opacity(place);
    for (int i = 0; i < 32; ++i) {  // with fewer the line around a tip, such as a cat's ear, has bumps
        float angle = float(i) * 0.19635;
        vec2 to = vec2(cos(angle), sin(angle)) * reach;
        most = max(most, Opacity(place + to));
        if ((i & 3) == 0) most = max(most, Opacity(place + to * 0.5));
    }
    return most;
}

void main() {
    vec4 color = tint;
#ifdef PICTURES
    if (KIND == 1u) color *= Read(place);
#endif
#ifdef LETTERS
    if (KIND == 2u) color *= Letter();
#endif
#ifdef OUTLINES
    if (KIND == 3u) color *= Outline();
#endif
    float grey = dot(color.rgb, vec3(0.299, 0.587, 0.114));
    color.rgb = mix(vec3(grey), color.rgb, appearance.x) * appearance.y;
#ifdef MASKS
    if (filling.z > 0u) color *= texelFetch(masks, ivec2(gl_FragCoord.xy), 0)[filling.z - 1u];
#endif
#ifdef SHAPES
    if (filling.w > 0u) color.rgb = vec3(filling.w == 1u ? color.a : 0.0);
#endif
    pixel = color;
}
)";

// The pixel shader for some features. With one feature the kind is known beforehand and costs no question.
std::string PixelShaderFor(unsigned features, int textures) {
    std::string text = "#version 300 es\nprecision highp float;\nprecision highp int;\nprecision highp sampler2D;\n";
    const auto define = [&](const std::string& what) { text += "#define " + what + "\n"; };
    const unsigned kinds = features & ~(ReadsMasks | MakesMasks);
    if (features & ReadsPictures) define("PICTURES");
    if (features & ReadsLetters) define("LETTERS");
    if (features & ReadsOutlines) define("OUTLINES");
    if (features & ReadsMasks) define("MASKS");
    if (features & MakesMasks) define("SHAPES");
    define("KIND " + std::string(kinds == ReadsPictures   ? "1u"
                                 : kinds == ReadsLetters  ? "2u"
                                 : kinds == ReadsOutlines ? "3u"
                                                          : "filling.y"));
    define("Sharpness -0.5");  // between smaller copies of a texture: nearer to the larger one
    define("SheetSize " + std::to_string(GlyphSheet::Size) + ".0");
    define("Range " + std::to_string(2 * GlyphSheet::Range) + ".0");

    text += "uniform sampler2D masks;\nflat in uvec4 filling;  // texture, kind, mask, use\n";
    std::string read, size;
    for (int i = 0; i < textures; ++i) {
        const std::string name = "texture" + std::to_string(i);
        text += "uniform sampler2D " + name + ";\n";
        const std::string when = i + 1 < textures ? "if (filling.x == " + std::to_string(i) + "u) " : "";
        read += "    " + when + "return texture(" + name + ", at, Sharpness);\n";
        size += "    " + when + "return vec2(textureSize(" + name + ", 0));\n";
    }
    text += "vec4 Read(vec2 at) {\n" + read + "}\nvec2 Size() {\n" + size + "}\n";
    return text + PixelShader;
}

unsigned Compile(GLenum kind, const std::string& text) {
    const GLuint shader = glCreateShader(kind);
    const char* source = text.c_str();
    glShaderSource(shader, 1, &source, nullptr);
    glCompileShader(shader);
    GLint isGood = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &isGood);
    if (!isGood) {
        char problem[1000] = "";
        glGetShaderInfoLog(shader, sizeof problem, nullptr, problem);
        throw std::runtime_error(std::string("The graphics processor refuses a shader: ") + problem);
    }
    return shader;
}

struct Program {
    GLuint name = 0;
    GLint viewProjection = 0;
};
std::array<Program, AllFeatures + 1> programs;

Program Make(unsigned features, int textures) {
    const GLuint name = Programs::Link(CornerShader, PixelShaderFor(features, textures));
    glUseProgram(name);
    for (int i = 0; i < textures; ++i) {
        glUniform1i(glGetUniformLocation(name, ("texture" + std::to_string(i)).c_str()), i);
    }
    glUniform1i(glGetUniformLocation(name, "masks"), textures);
    return {name, glGetUniformLocation(name, "viewProjection")};
}

}  // namespace

void Programs::Use(unsigned features, int textures, const float* viewProjection) {
    Program& program = programs[features];
    if (!program.name) program = Make(features, textures);
    glUseProgram(program.name);
    glUniformMatrix4fv(program.viewProjection, 1, GL_FALSE, viewProjection);
}

unsigned Programs::Link(const std::string& corners, const std::string& pixels) {
    const GLuint name = glCreateProgram();
    for (const GLuint shader : {Compile(GL_VERTEX_SHADER, corners), Compile(GL_FRAGMENT_SHADER, pixels)}) {
        glAttachShader(name, shader);
        glDeleteShader(shader);
    }
    glLinkProgram(name);
    GLint isGood = 0;
    glGetProgramiv(name, GL_LINK_STATUS, &isGood);
    if (!isGood) throw std::runtime_error("The graphics processor can't link a program");
    return name;
}

void Programs::Forget() {
    for (Program& program : programs) {
        if (program.name) glDeleteProgram(program.name);
        program = {};
    }
}

}  // namespace Engine
