#pragma once
#include "engine/physics/collider.h"
#include "engine/scene/component.h"

namespace TC::World::Game::AdventCalendar {

class AdventRegionLetterbox;

// The part of the house that belongs to a day: its block, and where the day's room stands in it.
class AdventHouseRegion : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;

    int DayNumber() const { return _dayNumber; }
    std::string RoomId() const;  // of its camera room
    Engine::Box WorldRect() const;
    Engine::Vec2 Centre() const;  // where the camera looks

    // The two frames that may be shown around it: one of bricks, and one that shows the house blurred. Null: none.
    AdventRegionLetterbox* Letterbox() const { return _letterbox.Get(); }
    AdventRegionLetterbox* LetterboxBlurred() const { return _letterboxBlurred.Get(); }

    Engine::Vec2 ActivityPosition() const;
    float ActivityScale() const;  // without the scale of the house

private:
    Engine::Box LayoutRect() const;  // the block in the layout of the house, whatever its scale

    int _dayNumber = 1;
    Engine::Ref<Engine::BoxCollider> _rect;
    Engine::Ref<Engine::SceneObject> _centre, _activity;
    Engine::Ref<AdventRegionLetterbox> _letterbox, _letterboxBlurred;
};

}  // namespace TC::World::Game::AdventCalendar
