#pragma once
#include <optional>
#include <string>
#include <vector>

#include "engine/data/asset.h"
#include "engine/draw/picture.h"
#include "engine/scene/fields.h"

namespace TC::World::Game::AdventCalendar {

// Where a day's window sits in the house front, and how it looks there. Offsets are from its place, in units.
struct AdventWindowSpot {
    int day = 0;
    Engine::Vec2 world;
    Engine::Ref<Engine::Picture> closed, open;
    float pictureScale = 1;
    Engine::Vec2 openOffset;
    Engine::Ref<Engine::Picture> shadow;  // who is seen behind the closed window
    Engine::Vec2 shadowOffset;
    Engine::Vec2 numberOffset;
    Engine::Vec2 spotSize;
    Engine::Vec4 opening;  // middle and size of where the bauble hangs

    void Describe(Engine::Fields& field);
};

// The plan of the calendar's house front.
class AdventExteriorLayout : public Engine::DataAsset {
public:
    const std::vector<AdventWindowSpot>& Spots() const { return _spots; }
    const AdventWindowSpot* SpotFor(int day) const;

    void Describe(Engine::Fields& field) override { field("spots", _spots); }

private:
    std::vector<AdventWindowSpot> _spots;
};

}  // namespace TC::World::Game::AdventCalendar
