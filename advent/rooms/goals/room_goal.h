#pragma once
#include <optional>
#include <string>
#include <vector>

#include "advent/activity/model/activity_model.h"
#include "advent/activity/model/activity_step.h"
#include "advent/rooms/reactions/reaction_step.h"
#include "engine/math/box.h"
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
    bool IsActive() const;  // there is still something to do

    // What a step of the child's has led to
    virtual void Reached(const AdventActivityStep&) {}  // a tap that counted
    virtual std::optional<std::vector<AdventReactionStep>> WrongReaction(const AdventActivityStep&) const { return {}; }
    virtual void Lock() {}  // for good

    // Where it is, and how it draws the eye
    virtual std::optional<Engine::Vec2> Point() const { return {}; }
    virtual std::optional<AdventHintPoints> HintPoints() const { return {}; }
    virtual bool PlayHintSparkle(float) { return false; }  // for so many seconds; false: it has none
    virtual void StopHintSparkle() {}
    virtual std::optional<Engine::Box> Wall() const { return {}; }  // which areas to tap must not grow into

protected:
    AdventActivityRoom* Room() const;

private:
    Engine::Ref<AdventActivityRoom> _room;
};

}  // namespace TC::World::Game::AdventCalendar
