#pragma once
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/math/box.h"
#include "engine/math/color.h"
#include "engine/scene/data_asset.h"

namespace TC::World::Game::AdventCalendar {

// A list of numbers as the plan writes it. Lists that are too short count as absent.
struct AdventNumbers {
    std::vector<float> values;

    Engine::Vec2 Point(Engine::Vec2 otherwise = {}) const;
    std::optional<Engine::Box> Rectangle() const;  // from middle and size
    void Describe(Engine::Fields& field);
};

// A picture of the house front that is always the same.
struct AdventExteriorPiece {
    std::string name, sprite, draw, group;
    AdventNumbers px, world, scale, size, color;
    bool flipX = false;
    float rotation = 0;
    int order = 0;
    std::string method;  // how it was made: a note

    Engine::Vec2 World() const { return world.Point(); }
    Engine::Vec2 Scale() const { return scale.Point({1, 1}); }
    std::optional<Engine::Vec2> Size() const;
    Engine::Color Color() const;
    bool Tiled() const { return draw == "Tiled"; }
    void Describe(Engine::Fields& field);
};

// Where a day's window sits, and how it looks there. Offsets are from its place, in units.
struct AdventExteriorSpot {
    int day = 0;
    std::string room, kind;
    std::string closed, open, frame, backing, shadow;  // pictures; shadow is who is seen behind the closed window
    float pictureScale = 1, frameScale = 0, backingScale = 0;
    AdventNumbers px, world, openOffset, frameOffset, backingOffset, shadowOffset, numberOffset, spotSize, opening;
    float numberHeight = 2.5f;
    std::string method;

    Engine::Vec2 World() const { return world.Point(); }
    Engine::Vec2 OpenOffset() const { return openOffset.Point(); }
    Engine::Vec2 FrameOffset() const { return frameOffset.Point(); }
    Engine::Vec2 BackingOffset() const { return backingOffset.Point(); }
    Engine::Vec2 ShadowOffset() const { return shadowOffset.Point(); }
    Engine::Vec2 NumberOffset() const { return numberOffset.Point(); }
    Engine::Vec2 SpotSize() const { return spotSize.Point(); }
    bool HasFrame() const { return !frame.empty() && frameScale > 0; }
    bool HasBacking() const { return !backing.empty() && backingScale > 0; }
    bool HasShadow() const { return !shadow.empty(); }
    Engine::Box Opening() const;  // where the bauble hangs, around the spot's place
    void Describe(Engine::Fields& field);
};

// The plan of the calendar's house front: the pieces that it is built of, and the spots of the 24 windows.
class AdventExteriorLayout : public Engine::DataAsset {
public:
    static constexpr std::string_view GAME_FOLDER = "Assets/_App/_AdventCalendar/08.Games/Seasonal-Xmas-AdventCalendar";
    static constexpr std::string_view OUTSIDE_FOLDER =
        "Assets/_App/_AdventCalendar/08.Games/Seasonal-Xmas-AdventCalendar/Textures/House/Final/Rooms/Outside";
    static constexpr std::string_view HOUSE_GROUP = "House";  // the house's own pieces

    // A text that is no plan gives an empty one.
    static std::unique_ptr<AdventExteriorLayout> Parse(std::string_view text);

    const std::vector<AdventExteriorPiece>& Pieces() const { return _pieces; }
    const std::vector<AdventExteriorSpot>& Spots() const { return _spots; }
    const AdventExteriorSpot* SpotFor(int day) const;
    const std::string& ReferenceSprite() const { return _composite.sprite; }
    Engine::Vec2 HouseOffset() const { return _houseOffset.Point(); }
    Engine::Box FitBounds() const;  // what a view of the front has to show

    // The keys of its pictures in the content
    static std::string AssetPathOf(std::string_view picture);
    std::vector<std::string> SpritePaths() const;  // each once

    void Describe(Engine::Fields& field) override;

private:
    // All of the front in one picture
    struct Composite {
        std::string sprite;
        AdventNumbers px, worldSize;
        float ppu = 0;  // pixels in a unit

        void Describe(Engine::Fields& field);
    };

    Composite _composite;
    AdventNumbers _houseOffset, _fitBounds;
    std::vector<AdventExteriorPiece> _pieces;
    std::vector<AdventExteriorSpot> _spots;
};

}  // namespace TC::World::Game::AdventCalendar
