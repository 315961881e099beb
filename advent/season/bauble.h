#pragma once
#include <array>
#include <string>
#include <string_view>

#include "engine/draw/picture.h"
#include "engine/math/color.h"
#include "engine/scene/data_asset.h"

namespace TC::World::Game::AdventCalendar {

// What all baubles share: a white disc that takes the bauble's colour, and the shading, rim and cap that lie on top.
class AdventBaubleStyle : public Engine::DataAsset {
public:
    const Engine::Ref<Engine::Picture>& Colour() const { return _colour; }
    const Engine::Ref<Engine::Picture>& Overlay() const { return _overlay; }

    void Describe(Engine::Fields& field) override;

private:
    Engine::Ref<Engine::Picture> _colour, _overlay;
};

struct AdventBaubleLayer {
    std::string_view Name;
    Engine::Ref<Engine::Picture> Sprite;
    Engine::Color Colour;
};

// The pictures of one bauble. Each of them may be missing.
struct AdventBaubleLayers {
    static constexpr std::string_view COLOUR = "Colour", CHARACTER = "Character", OVERLAY = "Overlay";

    Engine::Ref<Engine::Picture> Colour;
    Engine::Color Tint;
    Engine::Ref<Engine::Picture> Character;
    Engine::Ref<Engine::Picture> Overlay;

    bool IsComplete() const { return Colour && Character && Overlay; }
    bool HasPicture() const { return bool(Shape()); }
    Engine::Ref<Engine::Picture> Shape() const;       // the one that gives it its outline
    std::array<AdventBaubleLayer, 3> Layers() const;  // in the order of drawing
    std::string ToString() const;
};

}  // namespace TC::World::Game::AdventCalendar
