/*
 * Brings colours from textures and PNG files into ordinary memory and back into files. A picture's
 * drawn rectangle is read through a temporary frame buffer, placed within the picture's full size,
 * turned so that the lowest row comes first, and freed of the multiplied alpha. The PNG functions
 * use libpng's simplified interface and turn the rows as well. Reading a picture needs a current
 * OpenGL context; the PNG functions don't.
 */
#include "engine/draw/pixels.h"

#include <GLES3/gl3.h>
#include <png.h>

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "engine/base/log.h"
#include "engine/draw/picture.h"
#include "engine/draw/render/texture.h"

namespace Engine {
namespace {

// A rectangle of a texture as it lies there, row by row.
std::vector<std::uint8_t> Read(const Texture& texture, int x, int y, int width, int height) {
    std::vector<std::uint8_t> bytes(std::size_t(width) * height * 4);
    GLint bound = 0;
    GLuint frameBuffer = 0;
    // The target bound so far is kept and bound again below, so that reading in the middle of a
    // frame doesn't redirect what is drawn next.
    glGetIntegerv(GL_FRAMEBUFFER_BINDING, &bound);
    glGenFramebuffers(1, &frameBuffer);
    glBindFramebuffer(GL_FRAMEBUFFER, frameBuffer);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture.Name(), 0);
    // Rows follow each other without padding, which the size of `bytes` and the steps in
    // Pixels::Of count on.
    glPixelStorei(GL_PACK_ALIGNMENT, 1);
    glReadPixels(x, y, width, height, GL_RGBA, GL_UNSIGNED_BYTE, bytes.data());
    glBindFramebuffer(GL_FRAMEBUFFER, GLuint(bound));
    glDeleteFramebuffers(1, &frameBuffer);
    return bytes;
}

}  // namespace

Pixels Pixels::Of(const Picture& picture) {
    // The bytes start as zeros, so what lies outside `drawn` stays transparent without being
    // written.
    Pixels pixels(int(std::lround(picture.size.x)), int(std::lround(picture.size.y)));
    if (!picture.texture || !picture.texture->IsHere()) {
        Log::Warning(&picture, "The picture {0} isn't loaded: its pixels read as transparent", picture.Key());
        return pixels;
    }
    const Texture& texture = *picture.texture;
    const int x = int(std::lround(picture.uv.min.x * float(texture.Width())));
    const int y = int(std::lround(picture.uv.min.y * float(texture.Height())));
    const int left = int(std::lround(picture.drawn.min.x)), bottom = int(std::lround(picture.drawn.min.y));
    // Rounding could lead one pixel too far: from 0.5 to 10 in a picture 10 wide, the size 9.5
    // becomes 10 and `left` becomes 1, so the width is cut to 9.
    const int width = std::min(int(std::lround(picture.drawn.Size().x)), pixels.width - left);
    const int height = std::min(int(std::lround(picture.drawn.Size().y)), pixels.height - bottom);
    // A negative width or height would become a huge size in Read.
    if (width <= 0 || height <= 0) return pixels;

    const std::vector<std::uint8_t> read = Read(texture, x, y, width, height);
    for (int row = 0; row < height; ++row) {
        // In a texture that isn't bottom up, the last row read is the lowest: with a height of 3,
        // row 0 comes from row 2.
        const std::uint8_t* from = &read[std::size_t(texture.isBottomUp ? row : height - 1 - row) * width * 4];
        std::uint8_t* to = pixels.At(left, bottom + row);
        for (const std::uint8_t* end = from + width * 4; from < end; from += 4, to += 4) {
            const unsigned alpha = from[3];
            if (alpha == 255) {
                std::copy_n(from, 4, to);
                continue;
            }
            // Takes the alpha out again, rounded: 64 at alpha 128 gives (16320 + 64) / 128 = 128.
            // Alpha 0 would divide by zero; a colour brighter than its alpha is capped at 255.
            for (int part = 0; part < 3; ++part) {
                to[part] = std::uint8_t(alpha ? std::min((from[part] * 255 + alpha / 2) / alpha, 255u) : 0);
            }
            to[3] = std::uint8_t(alpha);
        }
    }
    return pixels;
}

// A negative length of a row, here and below: the first one is the lowest.
Pixels Pixels::LoadPng(const std::string& file) {
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    Pixels pixels;
    if (png_image_begin_read_from_file(&image, file.c_str())) {
        // Asks libpng to convert whatever the file holds to four bytes per pixel, as Pixels keeps
        // them.
        image.format = PNG_FORMAT_RGBA;
        pixels = Pixels(int(image.width), int(image.height));
        png_image_finish_read(&image, nullptr, pixels.bytes.data(), -pixels.width * 4, nullptr);
    }
    // Catches a failure of either step above; a mere warning of libpng passes.
    if (PNG_IMAGE_FAILED(image)) throw std::runtime_error("The picture " + file + " can't be read: " + image.message);
    return pixels;
}

void Pixels::SavePng(const std::string& file) const {
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    image.width = png_uint_32(width);
    image.height = png_uint_32(height);
    image.format = PNG_FORMAT_RGBA;
    if (!png_image_write_to_file(&image, file.c_str(), 0, bytes.data(), -width * 4, nullptr)) {
        throw std::runtime_error("The picture " + file + " can't be written: " + image.message);
    }
}

}  // namespace Engine
