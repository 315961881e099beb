/*
 * Shows how far a tap goal has come by crossfading between stage pictures, and plays the reactions
 * that belong to a count. Bind puts the first stage up at once. Later counts come in through
 * Reached, which may wait before it changes the picture, or through ShowCount, which doesn't wait.
 * Both end in ShowStage, and both first stop a stage that is still pending, so the newest count
 * wins. Stages are hidden by alpha alone; their objects stay active.
 */
#include "advent/rooms/goals/tap_goal.h"

#include <cmath>

#include "advent/activity/rules/tap_rules.h"
#include "advent/rooms/activity_room.h"

using namespace Engine;

namespace TC::World::Game::AdventCalendar {
namespace {

const Registered<AdventTapGoal> registered;

constexpr float ALPHA_EPSILON = 0.001f;

}  // namespace

void AdventStageReaction::Describe(Fields& field) { FIELDS(field, count, steps); }

void AdventTapGoal::Describe(Fields& field) {
    FIELDS(field, _requiredTaps, _stages, _stageDelaySeconds, _stageReactions, _completeReaction);
}

std::string AdventTapGoal::Id() const {
    const AdventActivityElement* element = Get<AdventActivityElement>();
    return element ? element->Id() : "";
}

float AdventTapGoal::StageDelaySeconds() const { return AdventTapRules::StageDelay(_stageDelaySeconds); }

void AdventTapGoal::Bind(AdventActivityRoom* room) {
    AdventRoomGoal::Bind(room);
    // Tweens left from an earlier binding would go on changing the alphas that are set below.
    Tween::StopAll(_fades);
    _pendingStage.Stop();
    _shownStage = _stages.empty() ? -1 : 0;
    for (int i = 0; i < int(_stages.size()); ++i) {
        if (!_stages[i]) continue;
        _stages[i]->SetActive(true);
        for (Drawable* drawable : AdventReactionPlayer::Renderers(_stages[i].Get())) {
            drawable->color.a = i == _shownStage ? 1.f : 0.f;
        }
    }
}

void AdventTapGoal::Reached(const AdventActivityStep& step) {
    _pendingStage.Stop();
    const float delay = StageDelaySeconds();
    if (delay > 0) {
        // The count is copied into the callback, since the step is only a reference and may be
        // gone when the pause ends.
        _pendingStage = Sequence(this).AppendPause(delay).AppendCall(
            Callback<>(this, [this, count = step.Stage] { ShowStage(count); }));
    } else {
        ShowStage(step.Stage);
    }
    if (!Room()) return;
    // Reactions start right away, even while the picture still waits for its delay.
    Room()->Reactions().PlayReaction(StageReactionFor(step.Stage));
    if (step.CompletesGoal()) Room()->Reactions().PlayReaction(_completeReaction);
}

void AdventTapGoal::ShowCount(int count) {
    _pendingStage.Stop();
    ShowStage(count);
}

std::vector<AdventReactionStep> AdventTapGoal::StageReactionFor(int count) const {
    std::vector<AdventReactionStep> steps;
    for (const AdventStageReaction& reaction : _stageReactions) {
        // Several entries may name the same count; their steps are joined in list order.
        if (reaction.count == count) steps.insert(steps.end(), reaction.steps.begin(), reaction.steps.end());
    }
    return steps;
}

void AdventTapGoal::ShowStage(int count) {
    const int index = AdventTapRules::StageIndex(count, int(_stages.size()));
    // A stage that already shows is left alone, and StageShown isn't raised for it again.
    if (index < 0 || index == _shownStage) return;
    _shownStage = index;
    Tween::StopAll(_fades);
    for (int i = 0; i < int(_stages.size()); ++i) {
        if (i != index) FadeStage(i, 0);
    }
    FadeStage(index, 1);
    StageShown.Raise(index);
}

void AdventTapGoal::FadeStage(int index, float alpha) {
    const Ref<SceneObject>& stage = _stages[std::size_t(index)];
    if (!stage) return;
    stage->SetActive(true);
    for (Drawable* drawable : AdventReactionPlayer::Renderers(stage.Get())) {
        // Drawables that are already within 0.001 of the wanted alpha get no tween, such as those
        // of stages hidden long ago.
        if (std::abs(drawable->color.a - alpha) <= ALPHA_EPSILON) continue;
        _fades.push_back(Tween::Alpha(drawable, alpha, STAGE_FADE_SECONDS));
    }
}

void AdventTapGoal::OnDisabled() {
    Tween::StopAll(_fades);
    _pendingStage.Stop();
}

}  // namespace TC::World::Game::AdventCalendar
