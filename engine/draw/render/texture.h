#pragma once
#include "engine/data/sharpness.h"
#include "engine/math/vec.h"

namespace Engine {

// Pixels in the graphics memory. Colours are multiplied by their alpha there: only so do soft edges stay clean when a
// picture is scaled. It empties itself when the window that it was made for is gone.
class Texture {
public:
    enum class Format {
        Color,     // red, green, blue, alpha: a byte each
        Distance,  // one byte: how far the edge of a letter is
    };

    Texture() = default;
    Texture(const Texture&) = delete;
    Texture& operator=(const Texture&) = delete;
    virtual ~Texture() { Free(); }

    // With more levels it also has smaller copies of itself, which whoever writes it provides.
    void Make(int width, int height, Format format = Format::Color, int levels = 1);
    void Write(int level, int x, int y, int width, int height, const void* pixels);
    void TakeOver(Texture& other);  // what the other one has made; it is empty then
    void Free();

    // What stands for a texture when it is drawn: itself, or a part of one that it shares with others.
    struct Part {
        const Texture* texture = nullptr;  // null: nothing is here yet
        Vec2 from, size{1, 1};

        Vec2 At(Vec2 uv) const { return from + uv * size; }
    };
    // For pictures that are drawn so finely. What can come by itself does so when it is asked for here.
    virtual Part PartFor(Sharpness) const { return WholeIfHere(); }

    bool IsHere() const { return Exists() && !isBeingWritten; }
    bool Exists() const;
    int Width() const { return _width; }
    int Height() const { return _height; }
    unsigned Name() const { return _name; }  // OpenGL's

    bool isBottomUp = false;      // its first row is the lowest one
    bool isBeingWritten = false;  // not to be drawn yet

    // Textures of a window that was closed are not there any more, whatever they have been told.
    static void ForgetAll();

protected:
    Part WholeIfHere() const { return {IsHere() ? this : nullptr, {}, {1, 1}}; }

private:
    unsigned _name = 0;
    int _window = 0;
    int _width = 0, _height = 0;
    Format _format = Format::Color;
};

}  // namespace Engine
