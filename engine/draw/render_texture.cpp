/*
 * Ties a texture to a frame buffer and describes it as a Picture, so that what was drawn into it
 * can be shown or read back. Resize makes both anew and keeps the picture's size in step.
 */
#include "engine/draw/render_texture.h"

#include <GLES3/gl3.h>

#include <algorithm>
#include <cmath>

#include "engine/draw/pixels.h"

namespace Engine {

RenderTexture::RenderTexture(int width, int height) {
    _texture.isBottomUp = true;
    _picture.texture = &_texture;
    Resize(width, height);
}

RenderTexture::~RenderTexture() {
    // The frame buffer goes with the texture: once the window is gone, neither name is deleted.
    if (_texture.Exists()) glDeleteFramebuffers(1, &_frameBuffer);
}

void RenderTexture::Resize(int width, int height) {
    width = std::max(width, 1);
    height = std::max(height, 1);
    if (_texture.Exists() && _texture.Width() == width && _texture.Height() == height) return;
    // This has to come before Make, after which Exists speaks of the new texture.
    if (_texture.Exists()) glDeleteFramebuffers(1, &_frameBuffer);
    _texture.Make(width, height);
    glGenFramebuffers(1, &_frameBuffer);
    glBindFramebuffer(GL_FRAMEBUFFER, _frameBuffer);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, _texture.Name(), 0);
    _picture.size = {float(width), float(height)};
    _picture.drawn = {{0, 0}, _picture.size};
    _picture.uv = {{0, 0}, {1, 1}};
}

Pixels RenderTexture::Read(Box area) const {
    const Vec2 size = _picture.size;
    // Cuts towards zero and keeps within the picture: with a width of 100, -3.5 becomes 0, 10.7
    // becomes 10 and 120 becomes 100.
    const auto whole = [](float value, float most) { return std::clamp(std::trunc(value), 0.f, most); };
    const Vec2 from{whole(area.min.x, size.x), whole(area.min.y, size.y)};
    const Vec2 to{whole(area.max.x, size.x), whole(area.max.y, size.y)};
    Picture part;
    part.texture = _picture.texture;
    // A box whose ends are swapped gives an empty part, not a negative size.
    part.size = {std::max(to.x - from.x, 0.f), std::max(to.y - from.y, 0.f)};
    part.drawn = {{0, 0}, part.size};
    part.uv = {from / size, to / size};
    return Pixels::Of(part);
}

void RenderTexture::Bind() {
    glBindFramebuffer(GL_FRAMEBUFFER, _frameBuffer);
    glViewport(0, 0, _texture.Width(), _texture.Height());
}

void RenderTexture::BindForReading() { glBindFramebuffer(GL_READ_FRAMEBUFFER, _frameBuffer); }

}  // namespace Engine
