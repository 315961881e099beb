#pragma once
#include "engine/base/event.h"

namespace Painting {

class PaintingPaint;

// What a touch does: it paints, or it moves the letter characters or the stickers that lie on the picture.
enum class PaintingActivityStates { Painting, Duruzivovaz, Stickers };

// Told to everybody on the painting screen.
struct PaintingEvents {
    static inline Engine::Event<PaintingActivityStates> StateChange;
    static inline Engine::Event<PaintingPaint&> PaintChange;
    static inline Engine::Event<> PictureChange;  // painted, or something put, moved or removed
};

}  // namespace Painting
