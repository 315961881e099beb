#pragma once
#include <optional>
#include <string>

#include "advent/activity/model/activity_model.h"
#include "engine/scene/component.h"

namespace TC::World::Game::AdventCalendar {

class AdventActivityRoom;

// Where the hint hand begins and ends; the same point for a tap.
struct AdventHintPoints {
    Engine::Vec2 From, To;
};

// Something in a room that has to be done: a thing to tap, a place to fill, a dial to turn, a tree to decorate. The
// rules decide; a goal only says what it is and shows their answers.
class AdventRoomGoal : public Engine::Component {
public:
    virtual std::string Id() const = 0;
    virtual AdventGoalModel ToModel() const = 0;

    // What it is among the elements of the room; nothing when its object is an element by itself.
    virtual std::optional<AdventElementRole> ElementRole() const { return {}; }

    // The room binds its goals at each set-up, and they begin anew.
    virtual void Bind(AdventActivityRoom* room);

    virtual std::optional<AdventHintPoints> HintPoints() const { return {}; }

protected:
    AdventActivityRoom* Room() const;

private:
    Engine::Ref<AdventActivityRoom> _room;
};

}  // namespace TC::World::Game::AdventCalendar
