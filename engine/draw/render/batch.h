#pragma once
#include <array>
#include <cstdint>
#include <vector>

#include "engine/math/matrix.h"

namespace Engine {

class Texture;

// One corner of a triangle, as the shaders read it.
struct Corner {
    Vec3 at;  // in the world
    Vec2 uv;
    std::uint32_t color = 0;  // red in the lowest byte; multiplied by its alpha
    // Saturation from 0 to 255; brightness, 128 is the picture's own; how far an edge is moved outwards, and how soft
    // it is: of a letter in 1/255 of its distances, of an outline in pixels of its picture.
    std::array<std::uint8_t, 4> look{255, 128, 0, 0};
    std::array<std::uint16_t, 4> limits{};  // for outlines: the part of the texture that is theirs
};

// How triangles are filled, and how they meet what lies behind them.
struct Fill {
    enum class Kind : std::uint8_t {
        Plain,    // with the colours of the corners alone
        Picture,  // by a texture
        Letter,   // by a texture of distances to the edge of a shape
        Outline,  // everything within a distance of a picture's opaque part
    };
    enum class Blend : std::uint8_t {
        Covers,
        Multiplies,  // see Look
        Erases,      // makes a hole
    };
    // In pixels of the target from its lower left corner.
    struct Clip {
        int x = 0, y = 0, width = -1, height = -1;  // a negative width: none
        bool operator==(const Clip&) const = default;
    };

    Kind kind = Kind::Plain;
    const Texture* texture = nullptr;
    const Texture* mask = nullptr;  // as large as the target: shows only what lies on its opaque pixels
    Clip clip;
    Blend blend = Blend::Covers;
    bool operator==(const Fill&) const = default;
};

// Collects triangles and draws them in their order. Neighbours with the same fill go together in one call; what else
// differs from triangle to triangle is a part of their corners.
class Batch {
public:
    // The corners and indices to be written by who asked for them. The indices count from `first`.
    struct Room {
        Corner* corners;
        std::uint32_t* indices;
        std::uint32_t first;
    };
    Room Add(const Fill& fill, int corners, int indices);

    // Draws everything that was added since the last time into the bound frame buffer.
    void Draw(const Matrix& viewProjection);

    static void Close();

    // For tests and measurements: what the last frame has asked of OpenGL, and how long that took.
    struct Cost {
        int calls = 0;
        double seconds = 0;
    };
    static Cost CostOfFrame();
    static void CountFrame();
    // Counts what OpenGL does during its life.
    class Timed {
    public:
        Timed();
        ~Timed();

    private:
        double _start;
    };

private:
    struct Call {
        Fill fill;
        std::size_t firstIndex;
    };

    void Issue(const Call& call, std::size_t indexEnd) const;

    std::vector<Corner> _corners;  // their sizes only grow: what is in use is counted
    std::vector<std::uint32_t> _indices;
    std::size_t _cornerCount = 0, _indexCount = 0;
    std::vector<Call> _calls;
};

}  // namespace Engine
