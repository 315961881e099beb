/*
 * Runs one room's puzzle from setup to lock. Setup builds the model from the room's objects, takes
 * a fresh state from the rules and connects goals, bodies and touches. After that, inputs pass
 * through Apply, which stores the new state before feedback, reactions, the share and outside
 * listeners see the step. Tap sorts touches first, since some start a tap move or ask for the
 * prompt instead of becoming an input at once. Holding input can be undone; locking throws away
 * the list that would undo it.
 */
#include "advent/rooms/activity_room.h"

#include "advent/activity/rules/activity_hints.h"
#include "advent/activity/rules/activity_rules.h"
#include "advent/presentation/stage.h"
#include "advent/presentation/touch/drag_handler.h"
#include "advent/presentation/touch/draggable.h"
#include "advent/presentation/touch/interaction_settings.h"
#include "advent/presentation/touch/tappable.h"
#include "advent/presentation/two_frame_fade.h"
#include "advent/rooms/activity_model_builder.h"
#include "advent/rooms/goals/share.h"
#include "advent/rooms/goals/tree_area.h"
#include "advent/rooms/items/house_item.h"
#include "advent/rooms/lineup/lineup_poses.h"
#include "advent/rooms/tintkin_touch.h"
#include "engine/base/log.h"
#include "engine/physics/collider.h"
#include "engine/time/clock.h"

using namespace Engine;

namespace TC::World::Game::AdventCalendar {
namespace {

const Registered<AdventActivityRoom> registered;

float Now() { return float(Clock::Unscaled()); }

}  // namespace

void AdventActivityRoom::Describe(Fields& field) {
    AdventRoom::Describe(field);
    _reactions.Describe(field);
    _payoff.Describe(field);
}

// Setting up

// Pieces of a pie rest where their bodies were set up, so the share comes after those.
void AdventActivityRoom::Setup(const AdventActivityContext& context) {
    // A second Setup must drop the old listeners first, or BindTouches would add another set and
    // one tap would be handled twice.
    StopAll();
    CollectThings(context.RoomScale);
    _share = Object().GetInChildren<AdventShare>(true);
    // Has to come before the bodies are set up: their roles depend on Family(), which falls back
    // to Tap without a model, and on TapOrDrag().
    _model.emplace(AdventActivityModelBuilder::Build(*this));
    _state = AdventActivityRules::Start(*_model);

    for (const Ref<AdventRoomGoal>& goal : Goals()) goal->Bind(this);
    for (AdventTintkinTouch* touch : Object().GetAllInChildren<AdventTintkinTouch>(true)) touch->Bind(this);
    for (AdventLineupPoses* poses : Object().GetAllInChildren<AdventLineupPoses>(true)) poses->ResetToWaiting();
    for (const Ref<AdventActivityElement>& element : Elements()) {
        if (element->Body()) element->Body()->SetupAuthored(element->BodyRoleIn(Family(), _model->TapOrDrag()));
    }
    for (AdventTwoFrameFade* fade : Object().GetAllInChildren<AdventTwoFrameFade>(true)) fade->ResetToA();
    if (_share) _share->Bind(this);
    BindTouches();
    for (const Ref<AdventActivityElement>& element : Elements()) {
        if (element->Body()) element->Body()->SetIdle(element->Hops());
    }
    _reactions.Enter(context);
}

// Collects every listener in _touches, so that the one End() in StopAll removes them all. The id
// is captured by copy because the listener outlives the loop that makes it.
void AdventActivityRoom::BindTouches() {
    const auto listen = [this](AdventTappable* tappable, const std::string& id) {
        if (tappable) _touches.To(tappable->Clicked, this, [this, id](auto&&...) { Tap(id); });
    };
    for (const Ref<AdventActivityElement>& element : Elements()) {
        if (element->Body()) listen(element->Body()->Tappable(), element->Id());
    }
    for (const Ref<AdventRoomGoal>& goal : Goals()) {
        if (goal->ElementRole()) listen(goal->Get<AdventTappable>(), goal->Id());
    }
    const Ref<AdventDragHandler>& drags = AdventStage::Of(*this).dragHandler;
    if (!drags) return;
    _touches.To(drags->Taken, this, [this](AdventDraggable& item) { _reactions.HandOver(item); });
    // Holding and letting go only change lineup poses, so a room without any needs no more
    // listeners.
    if (!Object().GetInChildren<AdventLineupPoses>(true)) return;
    _touches.To(drags->MovedPastSlop, this, &AdventActivityRoom::Hold);
    for (auto* released : {&drags->Missed, &drags->TappedWithoutDrag, &drags->Cancelled}) {
        _touches.To(*released, this, &AdventActivityRoom::LetGo);
    }
    // Refused passes more than the item, so a lambda drops the rest before calling LetGo.
    _touches.To(drags->Refused, this, [this](AdventDraggable& item, auto&&...) { LetGo(item); });
}

void AdventActivityRoom::OnEnabled() {
    // Disabling ended the listeners, so they are bound again here. Before the first Setup there is
    // no model, and Setup binds them itself.
    if (_model) BindTouches();
}

void AdventActivityRoom::OnDisabled() { StopAll(); }

void AdventActivityRoom::StopAll() {
    _reactions.StopReactions();
    _tapMoves.Stop();
    _touches.End();
}

// Input

void AdventActivityRoom::Tap(const std::string& id) {
    // A goal with an element role never becomes a plain tap input here: it calls a tool if the
    // rules allow it and the goal is active, and otherwise asks for the prompt. A piece that moves
    // by taps goes to the tap moves. Any other tap is dropped while a tap move is under way.
    const AdventRoomGoal* goal = GoalOf(id);
    if (goal && goal->ElementRole()) {
        if (AdventTapMoveRules::Calls(*_model, id) && goal->IsActive()) _tapMoves.CallTool(id);
        else PromptRequested.Raise();
    } else if (AdventTapMoveRules::Moves(*_model, id)) {
        _tapMoves.TapMoveOrTouch(id);
    } else if (!_tapMoves.IsUnderWay()) {
        Apply(AdventActivityInput::Tap(id, Now()));
    }
}

AdventActivityStep AdventActivityRoom::Apply(const AdventActivityInput& input) {
    if (!_model) {
        Log::Warning(this, "[Advent] Activity {0}: {1} before Setup: ignored", Name(), input.Text());
        return {};
    }
    // Kept because the share is told both the step and the state it started from.
    const AdventActivityState before = _state;
    const float tapCooldown = AdventStage::Of(*this).Settings().TapCooldownSeconds;
    const AdventActivityStep step = AdventActivityRules::Apply(*_model, _state, input, tapCooldown);
    // Stored before anything answers, so a listener of Stepped that asks IsSolved() already gets
    // the result of this input.
    _state = step.State;
    if (input.Kind == AdventActivityInputKind::Tap) ShowTapFeedback(step, input.ElementId);
    _reactions.AnswerWrong(step);
    if (_share) _share->Stepped(step, before);
    Stepped.Raise(step);
    return step;
}

void AdventActivityRoom::ShowTapFeedback(const AdventActivityStep& step, const std::string& elementId) {
    AdventHouseItem* body = BodyOf(elementId);
    switch (step.Verdict) {
        case AdventActivityVerdict::Progress:
        case AdventActivityVerdict::GoalComplete:
        case AdventActivityVerdict::Solved:
            // These verdicts carry the index of a goal in the model; its id leads to the goal
            // object in the room.
            if (AdventRoomGoal* goal = GoalOf(_model->Goals().at(std::size_t(step.GoalIndex)).Id)) goal->Reached(step);
            break;
        case AdventActivityVerdict::Wrong:
            // A piece that can be moved by taps wobbles on a wrong tap, while other things bounce,
            // just as they do when already done.
            if (body && AdventTapMoveRules::Moves(*_model, elementId)) body->PlayWobble();
            else if (body) body->PlayBounce();
            break;
        case AdventActivityVerdict::AlreadyDone:
            if (body) body->PlayBounce();
            break;
        default: break;
    }
}

AdventHintTarget AdventActivityRoom::Hint() const {
    return _model ? AdventActivityHints::Next(*_model, _state) : AdventHintTarget::None;
}

AdventRoom::VoiceLine AdventActivityRoom::SupportLineFor(const AdventActivityStep& step) const {
    // Only a reset of the share has a line here; in all other cases the line is a default one.
    return _share && step.Verdict == AdventActivityVerdict::Reset ? _share->LineFor(step.Reset) : VoiceLine();
}

void AdventActivityRoom::Background() { Apply(AdventActivityInput::Background(Now())); }

AdventActivityStep AdventActivityRoom::Done() {
    if (Tree()) return Apply(AdventActivityInput::Done(Tree()->Id()));
    Log::Warning(this, "[Advent] Activity {0}: Done without a free-place area: ignored", Name());
    return {};
}

void AdventActivityRoom::Away(const AdventDraggable& item) {
    const AdventActivityElement* element = ElementOf(item);
    // The order of these checks matters, because TapThrough applies a tap when it succeeds. It is
    // asked only for the share's own cutter, and when it returns true the drop has been used up as
    // a cut, so no Away input follows.
    if (!element || (_share && _share->Cutter() == element && TapThrough(element->Id()))) return;
    Apply(AdventActivityInput::Away(element->Id()));
}

bool AdventActivityRoom::TapThrough(const std::string& pieceId) {
    if (!_model || !_model->Share() || !_share || !_share->TapsThrough(*_model, _state, pieceId)) return false;
    // The tap goes to the goal that cuts, not to the piece that was pressed.
    Apply(AdventActivityInput::Tap(_model->Share()->CutGoalId, Now()));
    return true;
}

bool AdventActivityRoom::TapMoveOnStillPress(const std::string& pieceId) {
    if (!_model || !AdventTapOrDragRules::StillPressMoves(*_model, pieceId)) return false;
    _tapMoves.TapMoveOrTouch(pieceId);
    return true;
}

void AdventActivityRoom::HoldInput() {
    // A second hold before the release changes nothing.
    if (!_heldColliders.empty()) return;
    for (Engine::Collider* collider : Object().GetAllInChildren<Engine::Collider>()) {
        // Colliders that were already off are not remembered, so ReleaseInput does not switch them
        // on.
        if (!collider->IsEnabled()) continue;
        collider->SetEnabled(false);
        _heldColliders.emplace_back(collider);
    }
}

void AdventActivityRoom::ReleaseInput() {
    // The list is emptied before the colliders come back on, which leaves it ready for the next
    // hold.
    for (const Ref<Engine::Collider>& collider : std::exchange(_heldColliders, {})) {
        if (collider) collider->SetEnabled(true);
    }
}

void AdventActivityRoom::Lock() {
    const Ref<AdventDragHandler> drags = AdventStage::Of(*this).dragHandler;
    // Only a drag of this room's own element is cancelled, and that happens before the colliders
    // go off.
    if (drags && drags->ActiveItem() && ElementOf(*drags->ActiveItem())) drags->Cancel(*drags->ActiveItem());
    for (Engine::Collider* collider : Object().GetAllInChildren<Engine::Collider>(true)) collider->SetEnabled(false);
    // Without this, a ReleaseInput after the lock would switch held colliders on again.
    _heldColliders.clear();
    for (const Ref<AdventRoomGoal>& goal : Goals()) {
        if (goal) goal->Lock();
    }
    for (const Ref<AdventActivityElement>& element : Elements()) {
        if (element && element->Body()) element->Body()->SetIdle(false);
    }
    StopHintSparkles();
}

void AdventActivityRoom::Hold(AdventDraggable& item) {
    AdventLineupPoses* poses = LineupPosesOf(item);
    // Taking up the pose depends on the character's role and on whether the puzzle is solved;
    // LetGo has no such condition, so a held pose can still end after the solve.
    if (poses && AdventLineupPoseRules::ShowsHeld(poses->Role(), true, IsSolved())) poses->Hold();
}

void AdventActivityRoom::LetGo(AdventDraggable& item) {
    if (AdventLineupPoses* poses = LineupPosesOf(item)) poses->LetGo();
}

}  // namespace TC::World::Game::AdventCalendar
