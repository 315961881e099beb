/*
 * Runs each step of a blur as one pass over the whole target, with a small shader program of its
 * own. Draw() does the work for all of them: it links the step's program on first use, keeps it in
 * `programs`, sets the uniforms and both textures, and draws one triangle. Source and target must
 * be different textures, as OpenGL doesn't define reading from the one that is drawn to. All of
 * it, Close() included, needs the current OpenGL context.
 */
#include "engine/draw/blur.h"

#include <GLES3/gl3.h>

#include <algorithm>
#include <string>

#include "engine/draw/render/batch.h"
#include "engine/draw/render/program.h"
#include "engine/draw/render_texture.h"

namespace Engine {
namespace {

// One triangle that covers everything.
constexpr const char* CornerShader = R"(#version 300 es
out vec2 place;
void main() {
    place = vec2(gl_VertexID & 1, gl_VertexID >> 1) * 2.0;
    gl_Position = vec4(place * 2.0 - 1.0, 0, 1);
}
)";

// `reach` is the spread in parts of the source: x and y of one of its pixels.
constexpr const char* Head = R"(#version 300 es
precision highp float;
uniform sampler2D source, other;
uniform vec2 reach;
uniform float part;
uniform float noise;
in vec2 place;
out vec4 pixel;
vec4 At(float x, float y) { return texture(source, place + vec2(x, y) * reach); }
float Random() { return fract(sin(dot(gl_FragCoord.xy, vec2(12.9898, 78.233))) * 43758.5453); }
void main() { pixel = )";

// Going up, 0.4 is the distance at which a chain of n steps reaches about 0.88 * 2^(n - 1) pixels and no grid shows.
constexpr const char* Steps[] = {
    "texture(source, place)",
    "(4.0 * At(0.0, 0.0) + At(-1.0, -1.0) + At(1.0, -1.0) + At(-1.0, 1.0) + At(1.0, 1.0)) / 8.0",
    "(At(-0.8, 0.0) + At(0.8, 0.0) + At(0.0, -0.8) + At(0.0, 0.8) + "
    "2.0 * (At(-0.4, -0.4) + At(0.4, -0.4) + At(-0.4, 0.4) + At(0.4, 0.4))) / 12.0",
    "mix(texture(source, place), texture(other, place), part)",
};
// The values index both `Steps` and `programs`, so their order must be that of the shader texts.
enum Step { CopyStep, DownStep, UpStep, MixStep, StepCount };

// 0 stands for a program that isn't linked yet.
unsigned programs[StepCount];

void Draw(Step step, RenderTexture& from, RenderTexture& other, RenderTexture& to, float spread, float part,
          bool isDithered = false) {
    const Batch::Timed timed;
    unsigned& program = programs[step];
    if (!program) {
        // `Head` breaks off after "pixel = "; the step's expression and the noise complete the
        // statement.
        program = Programs::Link(CornerShader, std::string(Head) + Steps[step] + " + noise * (Random() - 0.5); }\n");
        glUseProgram(program);
        // A program keeps its uniforms, so once is enough. `source` stays at unit 0, where
        // samplers start.
        glUniform1i(glGetUniformLocation(program, "other"), 1);
    }
    to.Bind();
    glUseProgram(program);
    // One pixel of the source in texture coordinates, times the spread: 1 / 256 for a width of 256
    // and a spread of 1.
    glUniform2f(glGetUniformLocation(program, "reach"), spread / from.Size().x, spread / from.Size().y);
    glUniform1f(glGetUniformLocation(program, "part"), part);
    // With Random() - 0.5 this shifts a value by at most half a step of an 8-bit channel.
    glUniform1f(glGetUniformLocation(program, "noise"), isDithered ? 1 / 255.f : 0);
    glActiveTexture(GL_TEXTURE1);
    glBindTexture(GL_TEXTURE_2D, other.GetPicture().texture->Name());
    // Unit 0 comes last, so that it is the active one afterwards.
    glActiveTexture(GL_TEXTURE0);
    glBindTexture(GL_TEXTURE_2D, from.GetPicture().texture->Name());
    glBindVertexArray(0);
    // The result replaces what the target held, over its whole area. Blending and the scissor test
    // stay off afterwards.
    glDisable(GL_BLEND);
    glDisable(GL_SCISSOR_TEST);
    // There are no vertex buffers: the shader makes the corners (-1, -1), (3, -1) and (-1, 3) from
    // the vertex number, and what sticks out is cut off.
    glDrawArrays(GL_TRIANGLES, 0, 3);
}

}  // namespace

void Blur::Copy(RenderTexture& from, RenderTexture& to) { Draw(CopyStep, from, from, to, 1, 0); }
void Blur::Down(RenderTexture& from, RenderTexture& to, float spread, bool isDithered) {
    Draw(DownStep, from, from, to, spread, 0, isDithered);
}

void Blur::Up(RenderTexture& from, RenderTexture& to, float spread, bool isDithered) {
    Draw(UpStep, from, from, to, spread, 0, isDithered);
}

void Blur::Mix(RenderTexture& from, RenderTexture& other, float partOfOther, RenderTexture& to) {
    Draw(MixStep, from, other, to, 1, partOfOther);
}

void Blur::Prepare() {
    if (std::ranges::all_of(programs, [](unsigned program) { return program != 0; })) return;
    // Draws each step once into tiny textures that are thrown away, as linking alone may leave
    // work for the first draw.
    RenderTexture large(2, 2), small(1, 1);
    Down(large, small);
    Up(small, large);
    Copy(small, large);
    Mix(small, small, 0.5f, large);
}

void Blur::Close() {
    for (unsigned& program : programs) {
        if (program) glDeleteProgram(program);
        // Lets a later Draw() link the program again instead of using a deleted one.
        program = 0;
    }
}

}  // namespace Engine
