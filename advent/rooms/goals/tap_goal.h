#pragma once
#include "advent/activity/model/activity_step.h"
#include "advent/rooms/goals/room_goal.h"
#include "advent/rooms/reactions/reaction_step.h"
#include "engine/tween/tween.h"

namespace TC::World::Game::AdventCalendar {

// Plays when a thing has been tapped so often; the first tap is 1.
struct AdventStageReaction {
    int count = 0;
    std::vector<AdventReactionStep> steps{};

    void Describe(Engine::Fields& field);
};

// A thing to be tapped, once or several times, on the object of its AdventActivityElement. It may show another picture
// after each tap: its stages, of which the first one shows before any tap.
class AdventTapGoal : public AdventRoomGoal {
public:
    static constexpr float STAGE_FADE_SECONDS = 0.15f;

    std::string Id() const override;
    AdventGoalModel ToModel() const override { return AdventGoalModel::Tap(Id(), _requiredTaps); }
    void Bind(AdventActivityRoom* room) override;

    void Reached(const AdventActivityStep& step) override;
    void ShowCount(int count);  // the stage of so many taps, without its delay

    Engine::Event<int> StageShown;

    int RequiredTaps() const { return _requiredTaps; }
    const std::vector<Engine::Ref<Engine::SceneObject>>& Stages() const { return _stages; }
    float StageDelaySeconds() const;
    const std::vector<AdventStageReaction>& StageReactions() const { return _stageReactions; }
    std::vector<AdventReactionStep> StageReactionFor(int count) const;
    const std::vector<AdventReactionStep>& CompleteReaction() const { return _completeReaction; }

    void Describe(Engine::Fields& field) override;
    void OnDisabled() override;

private:
    void ShowStage(int count);
    void FadeStage(int index, float alpha);

    int _requiredTaps = 1;
    std::vector<Engine::Ref<Engine::SceneObject>> _stages;
    float _stageDelaySeconds = 0;
    std::vector<AdventStageReaction> _stageReactions;
    std::vector<AdventReactionStep> _completeReaction;

    std::vector<Engine::Tween> _fades;
    int _shownStage = -1;
    Engine::Tween _pendingStage;
};

}  // namespace TC::World::Game::AdventCalendar
