/*
 * Builds the shader programs that fill triangles, and keeps them in programs. Use picks one by the
 * kind of fill and by whether a mask cuts it, has Make build it if need be, and leaves it in use
 * for the drawing that follows. Link compiles and joins any pair of shader texts, for Make as well
 * as for callers with their own. Everything here, Forget included, needs the graphics context to
 * be current.
 */
#include "engine/draw/render/program.h"

#include <GLES3/gl3.h>

#include <array>
#include <stdexcept>
#include <string>

#include "engine/draw/render/batch.h"
#include "engine/draw/text/glyph_sheet.h"

namespace Engine {
namespace {

constexpr const char* CornerShader = R"(#version 300 es
uniform mat4 viewProjection;
layout(location = 0) in vec3 at;
layout(location = 1) in vec2 uv;
layout(location = 2) in vec4 color;
layout(location = 3) in vec4 look;
layout(location = 4) in vec4 limits;
out vec2 place;
out vec4 tint;
flat out vec4 appearance;
flat out vec4 part;

void main() {
    gl_Position = viewProjection * vec4(at, 1);
    place = uv;
    tint = color;
    appearance = vec4(look.x / 255.0, look.y / 128.0, look.z, look.w);
    part = limits;
}
)";

// Colours are multiplied by their alpha throughout.
constexpr const char* PixelShader = R"(
in vec2 place;
in vec4 tint;
flat in vec4 appearance;  // saturation, brightness, reach, softness
flat in vec4 part;
uniform sampler2D picture;
uniform sampler2D mask;
out vec4 pixel;

vec4 Read(vec2 at) { return texture(picture, at, -0.5); }  // of its smaller copies rather the larger one

// The edge runs where the distance is one half. It is one pixel wide, whatever the size of the letter.
float Letter() {
    vec2 texels = vec2(length(vec2(dFdx(place.x), dFdy(place.x))), length(vec2(dFdx(place.y), dFdy(place.y))));
    float pixelWidth = 0.5 * (texels.x + texels.y) * SheetSize / Range;
    float inside = Read(place).r - 0.5 + appearance.z / 255.0;
    return clamp(inside / (pixelWidth + appearance.w / 255.0) + 0.5, 0.0, 1.0);
}

// Neighbours may have left the loop below, so it is told how far away they read.
float Opacity(vec2 at, vec2 right, vec2 down) {
    vec2 inside = step(part.xy, at) * step(at, part.zw);
    return textureGrad(picture, at, right, down).a * inside.x * inside.y;
}

float Outline() {
    vec2 reach = appearance.z / vec2(textureSize(picture, 0));
    vec2 right = dFdx(place) * 0.7071, down = dFdy(place) * 0.7071;  // the same smaller copy as in Read
    float most = Opacity(place, right, down);
    for (int i = 0; i < 32 && most < 1.0; ++i) {  // with fewer the line around a tip, such as a cat's ear, has bumps
        float angle = float(i) * 0.19635;
        vec2 to = vec2(cos(angle), sin(angle)) * reach;
        most = max(most, Opacity(place + to, right, down));
        if ((i & 3) == 0) most = max(most, Opacity(place + to * 0.5, right, down));
    }
    return most;
}

void main() {
    vec4 color = tint * Filling;
    float grey = dot(color.rgb, vec3(0.299, 0.587, 0.114));
    color.rgb = mix(vec3(grey), color.rgb, appearance.x) * appearance.y;
#ifdef IsMasked
    color *= texelFetch(mask, ivec2(gl_FragCoord.xy), 0).a;
#endif
    pixel = color;
}
)";

// Puts the version and the defines before PixelShader, which can't be compiled without them.
// Filling becomes the one expression that main multiplies with the tint: for kind 2 that is
// Letter().
std::string PixelShaderFor(const Fill& fill) {
    static constexpr const char* fillings[] = {"1.0", "Read(place)", "Letter()", "Outline()"};  // as in Fill::Kind
    std::string text = "#version 300 es\nprecision highp float;\nprecision highp int;\nprecision highp sampler2D;\n";
    const auto define = [&](const std::string& what) { text += "#define " + what + "\n"; };
    define(std::string("Filling ") + fillings[int(fill.kind)]);
    if (fill.mask) define("IsMasked");
    // The ending makes a floating number of a whole one, as GLSL ES doesn't convert by itself:
    // 1024 would become 1024.0.
    define("SheetSize " + std::to_string(GlyphSheet::Size) + ".0");
    define("Range " + std::to_string(2 * GlyphSheet::Range) + ".0");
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
    // 0 stands for not made yet, as OpenGL gives no program this name.
    GLuint name = 0;
    GLint viewProjection = 0;
};
std::array<Program, 8> programs;  // of each kind of fill, without a mask and with one

Program Make(const Fill& fill) {
    const GLuint name = Programs::Link(CornerShader, PixelShaderFor(fill));
    // Uniforms are set in the program in use, so this comes first. The mask is read from texture
    // unit 1, the picture from unit 0, where samplers start. A program without a mask has no such
    // uniform; its location is then -1, which OpenGL ignores.
    glUseProgram(name);
    glUniform1i(glGetUniformLocation(name, "mask"), 1);
    return {name, glGetUniformLocation(name, "viewProjection")};
}

}  // namespace

void Programs::Use(const Fill& fill, const float* viewProjection) {
    // Each kind has two slots: kind 2 with a mask is at 2 * 2 + 1 = 5.
    Program& program = programs[std::size_t(fill.kind) * 2 + (fill.mask ? 1 : 0)];
    // When this throws, the slot stays empty and the next call tries again.
    if (!program.name) program = Make(fill);
    glUseProgram(program.name);
    glUniformMatrix4fv(program.viewProjection, 1, GL_FALSE, viewProjection);
}

// The program belongs to the caller, who has to delete it: Forget knows only those in programs.
unsigned Programs::Link(const std::string& corners, const std::string& pixels) {
    const GLuint name = glCreateProgram();
    for (const GLuint shader : {Compile(GL_VERTEX_SHADER, corners), Compile(GL_FRAGMENT_SHADER, pixels)}) {
        glAttachShader(name, shader);
        // Only marks the shader: OpenGL keeps it as long as it is attached to the program.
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
        // With the name back at 0, the next Use makes the program anew.
        program = {};
    }
}

}  // namespace Engine
