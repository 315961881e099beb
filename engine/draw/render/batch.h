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
    std::array<std::uint8_t, 4> fill{};     // given by the batch
    std::array<std::uint16_t, 4> limits{};  // for outlines: the part of the texture that is theirs
};

// How triangles are filled.
struct Fill {
    enum class Kind : std::uint8_t {
        Plain,    // with the colours of the corners alone
        Picture,  // by a texture
        Letter,   // by a texture of distances to the edge of a shape
        Outline,  // everything within a distance of a picture's opaque part
    };
    enum class Use : std::uint8_t {
        Color,
        Shape,  // a mask is made: only how opaque something is counts
        Hole,   // takes away from a mask
    };
    // In pixels of the target from its lower left corner.
    struct Clip {
        int x = 0, y = 0, width = -1, height = -1;  // a negative width: none
        bool operator==(const Clip&) const = default;
    };

    Kind kind = Kind::Plain;
    const Texture* texture = nullptr;
    Use use = Use::Color;
    const Texture* masks = nullptr;  // as large as the target: each of its channels is a mask
    std::uint8_t mask = 0;           // which channel, counted from 1; 0: none
    Clip clip;
    bool multiplies = false;  // see Look
};

// Collects triangles and draws them in their order with as few calls as possible: neighbours go together as long as
// their textures can be bound at once. What differs from triangle to triangle is a part of their corners.
class Batch {
public:
    // The corners and indices to be written by who asked for them. The indices count from `first`.
    struct Room {
        Corner* corners;
        std::uint32_t* indices;
        std::uint32_t first;
        std::array<std::uint8_t, 4> fill;  // belongs into each corner
    };
    Room Add(const Fill& fill, int corners, int indices);

    // Draws everything that was added since the last time into the bound frame buffer.
    void Draw(const Matrix& viewProjection);

    // A graphics processor is quickest with many textures and one program; a processor that plays one pays for each
    // texture in each pixel, and is quickest with many calls.
    static void SetUp(bool isSoftware);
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
    static constexpr int MaxTextures = 8;
    struct Call {
        std::array<const Texture*, MaxTextures> textures{};
        const Texture* masks = nullptr;
        Fill::Clip clip;
        bool multiplies = false;
        unsigned features = 0;
        int textureCount = 0;
        std::size_t firstIndex = 0;
    };

    std::uint8_t SlotFor(const Fill& fill);
    void Issue(const Call& call, std::size_t indexEnd) const;

    std::vector<Corner> _corners;  // their sizes only grow: what is in use is counted
    std::vector<std::uint32_t> _indices;
    std::size_t _cornerCount = 0, _indexCount = 0;
    std::vector<Call> _calls;
};

}  // namespace Engine
