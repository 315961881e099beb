/*
 * Keeps one OpenGL texture by its name and notes which window it was made for. The file's counter
 * goes up in ForgetAll, after which Exists is false for every texture made before. Write then does
 * nothing, and Free drops the name without telling OpenGL.
 */
#include "engine/draw/render/texture.h"

#include <GLES3/gl3.h>

#include <utility>

namespace Engine {
namespace {

int windows = 0;  // how many have come and gone

}  // namespace

void Texture::Make(int width, int height, Format format, int levels) {
    Free();
    _width = width;
    _height = height;
    _format = format;
    _window = windows;
    glGenTextures(1, &_name);
    glBindTexture(GL_TEXTURE_2D, _name);
    // This storage can't change its size or format afterwards, which is why Make frees the old
    // texture and takes a new name.
    glTexStorage2D(GL_TEXTURE_2D, levels, format == Format::Color ? GL_RGBA8 : GL_R8, width, height);
    // The nearest level alone: a blend of two looks the same to the eye, and doubles the work of a pixel.
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_NEAREST);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
}

void Texture::Write(int level, int x, int y, int width, int height, const void* pixels) {
    if (!Exists()) return;
    glBindTexture(GL_TEXTURE_2D, _name);
    // Rows lie without gaps. With OpenGL's usual alignment of 4, a one-byte row of 5 pixels would
    // be read as 8 bytes.
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    glTexSubImage2D(GL_TEXTURE_2D, level, x, y, width, height, _format == Format::Color ? GL_RGBA : GL_RED,
                    GL_UNSIGNED_BYTE, pixels);
}

void Texture::TakeOver(Texture& other) {
    Free();
    _name = std::exchange(other._name, 0);
    _window = other._window;
    _width = other._width;
    _height = other._height;
    _format = other._format;
}

void Texture::Free() {
    if (Exists()) glDeleteTextures(1, &_name);
    _name = 0;
}

bool Texture::Exists() const { return _name && _window == windows; }

void Texture::ForgetAll() { ++windows; }

}  // namespace Engine
