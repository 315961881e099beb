#pragma once
#include <vector>

#include "engine/data/resident.h"
#include "engine/math/box.h"

namespace Engine {

class Texture;

// A picture of the content: a part of a page that it shares with others. Its size is in pixels of a 1920 x 1080
// screen; what is drawn of it is trimmed to `drawn`. Points count from its lower left corner.
class Picture : public HeavyAsset {
public:
    static constexpr std::string_view Folder = "pictures";

    using HeavyAsset::HeavyAsset;

    struct Border {
        float left = 0, bottom = 0, right = 0, top = 0;
    };

    Resident* GetResident() override;
    Vec2 UvAt(Vec2 point) const;      // where a point of it lies in its texture
    Box BoundsAt(float scale) const;  // what is drawn of it, around its pivot
    bool IsHit(Vec2 point) const;     // whether a finger there touches it

    Vec2 size;                  // as the author gave it
    Box drawn;                  // the part that isn't transparent
    Vec2 pivot{0.5f, 0.5f};     // from 0 to 1
    Border border;              // what stays unstretched in a sliced one
    Box uv;                     // of `drawn`, in the texture; y counts from the texture's first row
    std::vector<Vec2> outline;  // a polygon around what a finger can hit; empty: all of it
    Texture* texture = nullptr;
};

// A world unit is 100 pixels of a 1920 x 1080 screen: such a screen shows 19.2 x 10.8 units.
constexpr float PixelsPerUnit = 100;

}  // namespace Engine
