#pragma once
#include <cstdint>
#include <vector>

#include "advent/presentation/letterbox/blur_plan.h"
#include "engine/draw/painter.h"
#include "engine/draw/render_texture.h"
#include "engine/draw/sprite.h"

namespace TC::World::Game::AdventCalendar {

// What the four pieces of a blurred letterbox show: a capture of the house that runs from sharp, at the edge of the
// opening, to blurred.
struct AdventBlurredPicture {
    Engine::Ref<Engine::RenderTexture> Sharp, Full;  // null: nothing
    Engine::Box Captured;                            // where in the world
    float FullWeight = 0;                            // of the blurred one where it is strongest
    Engine::Color Tint{0, 0, 0, 0};
    Engine::Look Look;

    Engine::Box Opening;
    float Feather = 0;     // how far it is from sharp to blurred
    float AlphaShare = 0;  // the part of that in which the pieces fade in
    Engine::Box Top, Bottom;
};

// One of these pieces. It has no picture of its own.
class AdventBlurredPiece : public Engine::Sprite {
public:
    void Show(const AdventBlurredPicture& shown, AdventLetterboxSide side);

    void Draw(Engine::Painter& painter) override;
    Engine::Box LocalBounds() const override { return Engine::Box::Around({}, size); }
    bool Covers(Engine::Vec2 point) const override { return LocalBounds().Contains(point); }

private:
    struct Corner {
        float opacity, blur;  // of the piece, and of the blurred picture within it
    };
    void Measure(AdventLetterboxSide side);

    AdventBlurredPicture _shown;
    // A net that is fine where the picture changes.
    std::vector<Corner> _corners;
    std::vector<Engine::Vertex> _sharp, _full, _tint;
    std::vector<std::uint16_t> _indices, _sharpIndices;  // the sharp picture isn't drawn where it can't be seen
};

}  // namespace TC::World::Game::AdventCalendar
