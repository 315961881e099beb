#include "advent/rooms/activity_room.h"

#include <algorithm>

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
#include "engine/data/log.h"
#include "engine/input/collider.h"

using namespace Engine;

namespace TC::World::Game::AdventCalendar {
namespace {

const Registered<AdventActivityRoom> registered;

template <class T>
void CollectInto(std::vector<Ref<T>>& list, const SceneObject& room) {
    list.clear();
    for (T* found : room.GetAllInChildren<T>(true)) list.emplace_back(found);
}

}  // namespace

void AdventActivityRoom::Describe(Fields& field) {
    field("_rewardOrigin", _rewardOrigin);
    field("_entryReaction", _entryReaction);
    _payoff.Describe(field);
    field("_effectsRoot", _effectsRoot);
    field("_finalArtLayout", _finalArtLayout);
    field("_tapToMove", _tapToMove);
    field("_tapOrDrag", _tapOrDrag);
    field("_hidesInWholeHouse", _hidesInWholeHouse);
}

// Setting up

// Pieces of a pie rest where their bodies were set up, so the share comes after those.
void AdventActivityRoom::Setup(const AdventActivityContext& context) {
    StopReactions();
    UnbindTaps();
    _context = context;
    CollectComponents();
    _model.emplace(AdventActivityModelBuilder::Build(this));
    _state = AdventActivityRules::Start(*_model);

    for (const Ref<AdventRoomGoal>& goal : _goals) goal->Bind(this);
    for (const Ref<AdventActivityElement>& element : _elements) {
        if (AdventTintkinTouch* touch = element->Get<AdventTintkinTouch>()) touch->Bind(this);
    }
    for (const Ref<AdventLineupPoses>& poses : _lineupPoses) poses->ResetToWaiting();
    for (const Ref<AdventActivityElement>& element : _elements) {
        if (element->Body()) element->Body()->SetupAuthored(element->BodyRoleIn(Family(), _model->TapOrDrag()));
    }
    for (const Ref<AdventTwoFrameFade>& fade : _fades) fade->ResetToA();
    if (_share) _share->Bind(this);
    BindTaps();
    for (const Ref<AdventActivityElement>& element : _elements) {
        if (element->Body()) element->Body()->SetIdle(element->Hops());
    }
    PlayReaction(_entryReaction, _entry);
}

void AdventActivityRoom::CollectComponents() {
    CollectInto(_elements, Object());
    CollectInto(_goals, Object());
    CollectInto(_fades, Object());
    CollectInto(_lineupPoses, Object());
    _share = Object().GetInChildren<AdventShare>(true);
    for (const Ref<AdventActivityElement>& element : _elements) {
        if (ElementNamed(element->Id()) == element.Get()) continue;
        Log::Warning(element.Get(),
                     "[Advent] Activity {0}: element {1} has an empty or repeated id \"{2}\" (Validate Room)", Name(),
                     element->Name(), element->Id());
    }
}

void AdventActivityRoom::BindTaps() {
    UnbindTaps();
    for (const Ref<AdventActivityElement>& element : _elements) {
        AdventTappable* tappable = element->Body() ? element->Body()->Tappable() : nullptr;
        if (tappable) _tappables.push_back({tappable, element->Id(), false});
    }
    for (const Ref<AdventRoomGoal>& goal : _goals) {
        AdventTappable* tappable = goal->ElementRole() ? goal->Get<AdventTappable>() : nullptr;
        if (tappable) _tappables.push_back({tappable, goal->Id(), true});
    }
    for (const Tapped& tapped : _tappables) tapped.tappable->Clicked.Add(this, &AdventActivityRoom::HandleTap);
    BindLineupDrags();
}

void AdventActivityRoom::UnbindTaps() {
    for (const Tapped& tapped : _tappables) {
        if (tapped.tappable) tapped.tappable->Clicked.Remove(this, &AdventActivityRoom::HandleTap);
    }
    _tappables.clear();
    UnbindLineupDrags();
}

void AdventActivityRoom::BindLineupDrags() {
    if (_lineupPoses.empty()) return;
    _lineupDrags = AdventStage::Of(*this).dragHandler;
    if (!_lineupDrags) return;
    _lineupDrags->MovedPastSlop.Add(this, &AdventActivityRoom::Hold);
    _lineupDrags->Missed.Add(this, &AdventActivityRoom::LetGo);
    _lineupDrags->TappedWithoutDrag.Add(this, &AdventActivityRoom::LetGo);
    _lineupDrags->Cancelled.Add(this, &AdventActivityRoom::LetGo);
    _lineupDrags->Refused.Add(this, &AdventActivityRoom::HandleRefused);
}

void AdventActivityRoom::UnbindLineupDrags() {
    if (!_lineupDrags) return;
    _lineupDrags->MovedPastSlop.Remove(this, &AdventActivityRoom::Hold);
    _lineupDrags->Missed.Remove(this, &AdventActivityRoom::LetGo);
    _lineupDrags->TappedWithoutDrag.Remove(this, &AdventActivityRoom::LetGo);
    _lineupDrags->Cancelled.Remove(this, &AdventActivityRoom::LetGo);
    _lineupDrags->Refused.Remove(this, &AdventActivityRoom::HandleRefused);
    _lineupDrags = nullptr;
}

void AdventActivityRoom::OnEnabled() {
    if (_model) BindTaps();
}

void AdventActivityRoom::OnDisabled() {
    StopReactions();
    UnbindTaps();
}

// Input

AdventActivityStep AdventActivityRoom::Apply(const AdventActivityInput& input) {
    if (!_model) {
        Log::Warning(this, "[Advent] Activity {0}: {1} before Setup: ignored", Name(), input.Text());
        return {};
    }
    const AdventActivityState before = _state;
    const AdventActivityStep step = AdventActivityRules::Apply(*_model, _state, input, Settings().TapCooldownSeconds);
    _state = step.State;
    if (input.Kind == AdventActivityInputKind::Tap) ShowTapFeedback(step, input.ElementId);
    PlayWrongReaction(step);
    if (_share) _share->Stepped(step, before);
    Stepped.Raise(step);
    return step;
}

AdventActivityStep AdventActivityRoom::Preview(const AdventActivityInput& input) const {
    if (!_model) return {};
    return AdventActivityRules::Apply(*_model, _state, input, Settings().TapCooldownSeconds);
}

void AdventActivityRoom::ShowTapFeedback(const AdventActivityStep& step, const std::string& elementId) {
    AdventHouseItem* body = BodyOf(elementId);
    switch (step.Verdict) {
        case AdventActivityVerdict::Progress:
        case AdventActivityVerdict::GoalComplete:
        case AdventActivityVerdict::Solved:
            if (AdventRoomGoal* goal = GoalAt(step.GoalIndex)) goal->Reached(step);
            break;
        case AdventActivityVerdict::Wrong:
            if (body && AdventTapMoveRules::Moves(*_model, elementId)) {
                body->PlayWobble();
            } else if (body) {
                body->PlayBounce();
            }
            break;
        case AdventActivityVerdict::AlreadyDone:
            if (body) body->PlayBounce();
            break;
        default: break;
    }
}

// One at a time: impatient taps must not move things further and further.
void AdventActivityRoom::PlayWrongReaction(const AdventActivityStep& step) {
    const bool leadsNowhere =
        step.Verdict == AdventActivityVerdict::Wrong || step.Verdict == AdventActivityVerdict::Ignored;
    if (!leadsNowhere || IsSolved() || _wrongReaction.IsAlive()) return;
    const AdventActivityElement* element = ElementNamed(step.ElementId);
    const AdventRoomGoal* goal = GoalOf(step.ElementId);
    if (const auto own = goal ? goal->WrongReaction(step) : std::nullopt) {
        _wrongReaction = PlayReaction(*own);
    } else if (element) {
        _wrongReaction = PlayReaction(element->WrongReaction());
    }
    if (!_wrongReaction.IsAlive() || !element) return;

    // Its picture may be on a way of its own: until it is back, the thing neither hops nor can be dragged.
    if (AdventHouseItem* body = element->Body()) {
        body->SetIdle(false);
        const auto goOn = [this, body, hops = element->Hops()] { body->SetIdle(hops && !IsSolved()); };
        _wrongReaction.Then(Callback<>(body, goOn));
    }
    AdventDraggable* item = element->Draggable();
    if (!item || !item->CanDrag) return;
    item->CanDrag = false;
    _wrongReaction.Then(Callback<>(item, [item] { item->CanDrag = true; }));
}

void AdventActivityRoom::HandleTap(AdventTappable& tappable, Vec2) {
    const auto tapped =
        std::ranges::find(_tappables, &tappable, [](const Tapped& known) { return known.tappable.Get(); });
    if (tapped == _tappables.end() || !_model) return;
    const std::string id = tapped->id;
    if (tapped->isGoal) {
        if (AdventTapMoveRules::Calls(*_model, id) && IsActive(id)) {
            _tapMoves.CallTool(id);
        } else {
            PromptRequested.Raise();
        }
    } else if (AdventTapMoveRules::Moves(*_model, id)) {
        _tapMoves.TapMoveOrTouch(id);
    } else if (!_tapMoves.IsUnderWay()) {
        Apply(AdventActivityInput::Tap(id, Now()));
    }
}

void AdventActivityRoom::Background() { Apply(AdventActivityInput::Background(Now())); }

AdventActivityStep AdventActivityRoom::Done() {
    if (Tree()) return Apply(AdventActivityInput::Done(Tree()->Id()));
    Log::Warning(this, "[Advent] Activity {0}: Done without a free-place area: ignored", Name());
    return {};
}

void AdventActivityRoom::Away(const AdventDraggable& item) {
    if (const AdventActivityElement* element = ElementOf(item)) Apply(AdventActivityInput::Away(element->Id()));
}

bool AdventActivityRoom::TapThrough(const std::string& pieceId) {
    if (!_model || !_model->Share() || !_share || !_share->TapsThrough(*_model, _state, pieceId)) return false;
    Apply(AdventActivityInput::Tap(_model->Share()->CutGoalId, Now()));
    return true;
}

bool AdventActivityRoom::TapMoveOnStillPress(const std::string& pieceId) {
    if (!_model || !AdventTapOrDragRules::StillPressMoves(*_model, pieceId)) return false;
    _tapMoves.TapMoveOrTouch(pieceId);
    return true;
}

void AdventActivityRoom::HoldInput() {
    if (IsInputHeld()) return;
    for (Engine::Collider* collider : Object().GetAllInChildren<Engine::Collider>()) {
        if (!collider->IsEnabled()) continue;
        collider->SetEnabled(false);
        _heldColliders.emplace_back(collider);
    }
}

void AdventActivityRoom::ReleaseInput() {
    for (const Ref<Engine::Collider>& collider : std::exchange(_heldColliders, {})) {
        if (collider) collider->SetEnabled(true);
    }
}

void AdventActivityRoom::Lock() {
    const Ref<AdventDragHandler> drags = AdventStage::Of(*this).dragHandler;
    if (drags && drags->ActiveItem() && ElementOf(*drags->ActiveItem())) drags->Cancel(*drags->ActiveItem());
    for (Engine::Collider* collider : Object().GetAllInChildren<Engine::Collider>(true)) collider->SetEnabled(false);
    _heldColliders.clear();
    for (const Ref<AdventRoomGoal>& goal : _goals) {
        if (goal) goal->Lock();
    }
    for (const Ref<AdventActivityElement>& element : _elements) {
        if (element && element->Body()) element->Body()->SetIdle(false);
    }
    StopHintSparkles();
}

void AdventActivityRoom::RequestContent(const VoiceLine& line) const {
    if (line.IsValid() && !_isEndingJoke) ContentRequested.Raise(line);
}

void AdventActivityRoom::RequestSfx(const VoiceLine& sound) const {
    if (sound.IsValid() && !_isEndingJoke) SfxRequested.Raise(sound);
}

// The row of characters

void AdventActivityRoom::Hold(AdventDraggable& item) {
    AdventLineupPoses* poses = LineupPosesOf(item);
    if (poses && AdventLineupPoseRules::ShowsHeld(poses->Role(), true, IsSolved())) poses->Hold();
}

void AdventActivityRoom::LetGo(AdventDraggable& item) {
    AdventLineupPoses* poses = LineupPosesOf(item);
    if (poses && poses->Phase() == AdventLineupPhase::Held) poses->LetGo();
}

bool AdventActivityRoom::JoinLineup(AdventDraggable& item) {
    AdventLineupPoses* poses = LineupPosesOf(item);
    if (poses) poses->Place();
    return poses;
}

}  // namespace TC::World::Game::AdventCalendar
