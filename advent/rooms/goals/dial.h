#pragma once
#include "advent/presentation/touch/drop_target.h"
#include "advent/rooms/goals/room_goal.h"
#include "advent/rooms/reactions/reaction_step.h"

namespace Engine {
class CircleCollider;
}

namespace TC::World::Game::AdventCalendar {

class AdventDialHand;

// The joke of some wrong hours.
struct AdventDialReaction {
    int from = 0, to = 0;  // the first and the last of these steps
    std::vector<AdventReactionStep> steps{};

    void Describe(Engine::Fields& field);
};

// A clock face whose hand has to be turned to the right hour. Step 0 is at the top; let go on the face, the hand snaps
// to the nearest step, and that is what counts.
class AdventDial : public AdventRoomGoal, public IAdventDropTarget {
public:
    std::string Id() const override { return _id.empty() ? Name() : _id; }
    AdventGoalModel ToModel() const override { return AdventGoalModel::Dial(Id(), _steps, _startStep, _targetStep); }
    std::optional<AdventElementRole> ElementRole() const override { return AdventElementRole::Dial; }
    void Bind(AdventActivityRoom* room) override;
    std::optional<std::vector<AdventReactionStep>> WrongReaction(const AdventActivityStep& step) const override;

    std::optional<Engine::Vec2> Point() const override { return HintPoints()->From; }
    std::optional<AdventHintPoints> HintPoints() const override;
    bool PlayHintSparkle(float seconds) override;
    void StopHintSparkle() override;
    std::optional<Engine::Box> Wall() const override;

    bool CanAccept(AdventDraggable& item) override;  // its own hand, while there is something to turn
    void Accept(AdventDraggable& item) override;

    AdventDialHand* Hand() const { return _hand.Get(); }
    int Steps() const { return _steps; }
    int StartStep() const { return _startStep; }
    int TargetStep() const { return _targetStep; }
    Engine::CircleCollider* FaceCollider() const { return _faceCollider.Get(); }
    float FaceRadiusWorld() const;
    float RimRadius() const;
    Engine::Vec2 Centre() const;

    void Describe(Engine::Fields& field) override;

private:
    std::string _id;
    Engine::Ref<AdventDialHand> _hand;
    int _steps = 12, _startStep = 1, _targetStep = 4;
    Engine::Ref<Engine::CircleCollider> _faceCollider;
    float _rimOfFace = 0;  // where hints end, as a part of the face's radius; 0: at the hand's length
    std::vector<AdventDialReaction> _wrongReactions;
};

}  // namespace TC::World::Game::AdventCalendar
