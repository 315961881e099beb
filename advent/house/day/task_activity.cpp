#include "advent/house/day/task_activity.h"

#include "advent/activity/rules/activity_feedback.h"
#include "advent/activity/rules/tap_move_rules.h"
#include "advent/house/day/solve_plan.h"
#include "advent/presentation/hud/help_button.h"
#include "advent/presentation/hud/prompt_player.h"
#include "advent/presentation/stage.h"
#include "advent/presentation/touch/drag_handler.h"
#include "advent/presentation/touch/draggable.h"
#include "advent/presentation/touch/tappable.h"
#include "advent/rooms/activity_room.h"
#include "advent/rooms/items/house_item.h"
#include "engine/data/log.h"
#include "engine/math/random.h"
#include "engine/time/clock.h"
#include "engine/time/wait.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;
using Tidewell::VorUziv::AudioGroup;
using Tidewell::VorUziv::AudioStatus;
using Verdict = AdventActivityVerdict;

static const Registered<AdventHouse_TaskActivity> registered;

void AdventHouse_TaskActivity::Describe(Fields& field) {
    field("_sfxTapSoft", _sfxTapSoft);
    field("_sfxPiece", _sfxPiece);
    field("_sfxSuccess", _sfxSuccess);
    field("_sfxDing", _sfxDing);
    field("_touchSparklePrefab", _touchSparklePrefab);
    field("_background", _background);
    field("_promptPlayer", _promptPlayer);
    field("_helpButton", _helpButton);
    field("_config", _config);
    field("_handHeightOfView", _handHeightOfView);
}

float AdventHouse_TaskActivity::Now() { return float(Clock::Unscaled()); }

void AdventHouse_TaskActivity::Begin(AdventActivityRoom& room, const AdventActivity* activity) {
    End();
    _room = room;
    _activity = activity;
    _solved = false;
    _successCues = SuccessCues();
    _successCuesSent = 0;

    room.Stepped.Add(this, &AdventHouse_TaskActivity::HandleStepped);
    room.PromptRequested.Add(this, &AdventHouse_TaskActivity::HandlePromptRequested);
    room.ContentRequested.Add(this, &AdventHouse_TaskActivity::PlayContent);
    room.SfxRequested.Add(this, &AdventHouse_TaskActivity::PlaySfx);
    AdventStage& stage = AdventStage::Of(*this);
    if (const auto& drags = stage.dragHandler) {
        drags->DragStarted.Add(this, &AdventHouse_TaskActivity::HandleDragStarted);
        drags->Dropped.Add(this, &AdventHouse_TaskActivity::HandleDropped);
        drags->Missed.Add(this, &AdventHouse_TaskActivity::HandleMissed);
        drags->Refused.Add(this, &AdventHouse_TaskActivity::HandleRefused);
        drags->TappedWithoutDrag.Add(this, &AdventHouse_TaskActivity::HandleTappedWithoutDrag);
        drags->Cancelled.Add(this, &AdventHouse_TaskActivity::Rest);
        drags->RoomScale = room.RoomScale();
    }
    if (_background) _background->Clicked.Add(this, &AdventHouse_TaskActivity::HandleBackgroundTapped);
    _helpButton->Pressed.Add(this, &AdventHouse_TaskActivity::HandleHelpPressed);

    _hints = std::make_unique<AdventHouseHints>(stage);
    _hints->Begin(&room, _handHeightOfView, activity ? activity->HandHints() : std::vector<AdventHandHint>{});
    RestartHints();
}

void AdventHouse_TaskActivity::End() {
    if (!_hints) return;
    StopRoutines();
    _hints->Hide();
    _hints.reset();
    if (_room) {
        _room->Stepped.Remove(this, &AdventHouse_TaskActivity::HandleStepped);
        _room->PromptRequested.Remove(this, &AdventHouse_TaskActivity::HandlePromptRequested);
        _room->ContentRequested.Remove(this, &AdventHouse_TaskActivity::PlayContent);
        _room->SfxRequested.Remove(this, &AdventHouse_TaskActivity::PlaySfx);
    }
    AdventStage& stage = AdventStage::Of(*this);
    if (const auto& drags = stage.dragHandler) {
        if (drags->IsDragging()) drags->Cancel(*drags->ActiveItem());
        drags->DragStarted.Remove(this, &AdventHouse_TaskActivity::HandleDragStarted);
        drags->Dropped.Remove(this, &AdventHouse_TaskActivity::HandleDropped);
        drags->Missed.Remove(this, &AdventHouse_TaskActivity::HandleMissed);
        drags->Refused.Remove(this, &AdventHouse_TaskActivity::HandleRefused);
        drags->TappedWithoutDrag.Remove(this, &AdventHouse_TaskActivity::HandleTappedWithoutDrag);
        drags->Cancelled.Remove(this, &AdventHouse_TaskActivity::Rest);
    }
    if (_background) _background->Clicked.Remove(this, &AdventHouse_TaskActivity::HandleBackgroundTapped);
    if (_helpButton) _helpButton->Pressed.Remove(this, &AdventHouse_TaskActivity::HandleHelpPressed);
    if (stage.audioBus) stage.audioBus->DispatchStopAll(AudioGroup::VO);
    _contentVo = _missVo = _successVo = AdventVoLineGate::Idle();
    _pressLineSentFor.clear();
}

// While the child thinks

void AdventHouse_TaskActivity::OnUpdate() {
    if (!_hints || _solved || !_room) return;
    _hints->Tick(Clock::Unscaled(), _missVo.IsPlaying(Now()) || _promptPlayer->IsPlaying() || _room->IsInputHeld());
}

void AdventHouse_TaskActivity::OnFocus(bool hasFocus) {
    if (hasFocus) RestartHints();
}

void AdventHouse_TaskActivity::RestartHints() {
    if (_hints && !_solved) _hints->ResetIdle(Clock::Unscaled());
}

void AdventHouse_TaskActivity::HandlePromptRequested() {
    if (!_solved) _helpButton->TryPlayPrompt("the room");
}

void AdventHouse_TaskActivity::HandleHelpPressed() {
    if (_hints && !_solved) _hints->HelpPressed(Clock::Unscaled());
}

// Answers

void AdventHouse_TaskActivity::HandleStepped(const AdventActivityStep& step) {
    if (_solved) return;
    RestartHints();
    const int misses = step.State.Misses;
    const bool isEncouraged = step.CountsAsMiss && _config && AdventAudio::IsSet(_config->VoActivityEncourage()) &&
                              AdventActivityFeedback::SpeaksEncourage(misses, AnyLineSpeaking());
    AnswerWith(step, isEncouraged);
    if (isEncouraged) PlayMissLine(_config->VoActivityEncourage());
    if (step.Verdict == Verdict::Reset && !AnyLineSpeaking() && _contentFrame != Clock::Frame()) {
        const VoiceLine support = _room->SupportLineFor(step);
        if (AdventAudio::IsSet(support)) PlayMissLine(support);
        else if (_config) PlayMissLine(_config->VoActivityEncourage());
    }
    if (step.CountsAsMiss && AdventActivityFeedback::EarlySparkle(misses)) _hints->PlaySparkle();
    if (step.Verdict == Verdict::Solved) Solve();
}

void AdventHouse_TaskActivity::AnswerWith(const AdventActivityStep& step, bool isEncouraged) {
    const std::string& id = step.ElementId;
    const AdventActivityElement* element = _room->ElementNamed(id);
    const bool hasSaidIt = AdventActivityFeedback::RepeatsLiftLine(id, _pressLineSentFor);
    const auto& goals = _room->Model()->Goals();
    const bool isKnown = step.GoalIndex >= 0 && step.GoalIndex < int(goals.size());
    const AdventGoalKind kind = isKnown ? goals[std::size_t(step.GoalIndex)].Kind : AdventGoalKind::Slot;

    switch (step.Verdict) {
        case Verdict::Ignored:
            if (!element) break;
            if (element->Role() == AdventElementRole::Fixed || AdventTapMoveRules::IsCalled(*_room->Model(), id)) {
                PlayContent(element->ContentLine());
            }
            break;
        case Verdict::Progress:
        case Verdict::GoalComplete:
        case Verdict::Solved:
            PlaySfx(kind == AdventGoalKind::Tap || kind == AdventGoalKind::Done ? _sfxDing : _sfxPiece);
            PlayTouchSparkle(PointOf(id));
            break;
        case Verdict::Wrong:
            PlaySfx(_sfxTapSoft);
            if (!isEncouraged && !hasSaidIt) PlayContent(_room->ContentLineOf(id));
            break;
        case Verdict::Background:
            PlayTouchSparkle(_backgroundTapAt);
            if (_room->Family() == AdventActivityFamily::Tap) PlaySfx(_sfxTapSoft);
            break;
        case Verdict::Away: PlaySfx(_sfxTapSoft); break;
        case Verdict::AlreadyDone: {
            const bool isCarried =
                element && (element->Role() == AdventElementRole::Piece || element->Role() == AdventElementRole::Tool);
            if (isCarried && !hasSaidIt) PlayContent(element->ContentLine());
            break;
        }
        case Verdict::CoolingDown: break;
        case Verdict::Reset:
            if (!isKnown || kind != AdventGoalKind::Slot) break;
            PlaySfx(_sfxPiece);
            PlayTouchSparkle(PointOf(id));
            break;
    }
}

Vec2 AdventHouse_TaskActivity::PointOf(const std::string& elementId) const {
    if (const AdventHouseItem* body = _room->BodyOf(elementId)) return body->HintPosition();
    return _room->TryGoalPoint(elementId).value_or(Vec2(_room->Object().Position()));
}

void AdventHouse_TaskActivity::HandleBackgroundTapped(AdventTappable&, Vec2 point) {
    if (_solved || !_room) return;
    _backgroundTapAt = point;
    _room->Background();
}

// Things that are carried

AdventActivityElement* AdventHouse_TaskActivity::ElementOf(const AdventDraggable& item) const {
    return _room ? _room->ElementOf(item) : nullptr;
}

void AdventHouse_TaskActivity::HandleDragStarted(AdventDraggable& item) {
    const AdventActivityElement* element = ElementOf(item);
    if (_solved || !element) return;
    RestartHints();
    if (AdventHouseItem* body = element->Body()) body->SetIdle(false);
    _pressLineSentFor = PlayContent(element->ContentLine()) ? element->Id() : "";
}

// Back where it came from it hops again, if it did.
void AdventHouse_TaskActivity::Rest(AdventDraggable& item) {
    const AdventActivityElement* element = ElementOf(item);
    if (!element) return;
    _pressLineSentFor.clear();
    AdventHouseItem* body = element->Body();
    if (!_solved && body && body->IsInteractive()) body->SetIdle(element->Hops());
}

void AdventHouse_TaskActivity::HandleMissed(AdventDraggable& item) {
    if (_solved || !ElementOf(item)) return;
    Rest(item);
    _room->Away(item);
}

void AdventHouse_TaskActivity::HandleTappedWithoutDrag(AdventDraggable& item) {
    const AdventActivityElement* element = ElementOf(item);
    if (_solved || !element) return;
    const std::string saidFor = _pressLineSentFor;
    Rest(item);
    if (_room->TapThrough(element->Id()) || _room->TapMoveOnStillPress(element->Id())) return;
    if (AdventHouseItem* body = element->Body()) body->PlayWobble();
    if (!AdventAudio::IsSet(element->ContentLine())) return HandlePromptRequested();
    if (saidFor != element->Id()) PlayContent(element->ContentLine());
}

// Sounds and sparkles

void AdventHouse_TaskActivity::PlaySfx(const VoiceLine& sound) {
    const auto& bus = AdventStage::Of(*this).audioBus;
    if (bus && AdventAudio::IsSet(sound)) bus->DispatchPlay(sound);
}

void AdventHouse_TaskActivity::PlayTouchSparkle(Vec2 point) {
    if (!_touchSparklePrefab) return;
    SceneObject& sparkle = SceneObject::Create(*_touchSparklePrefab, _room->EffectsRoot());
    sparkle.SetPosition(Vec3(point, sparkle.Position().z));
}

bool AdventHouse_TaskActivity::AnyLineSpeaking() const {
    return _promptPlayer->IsPlaying() || _missVo.IsPlaying(Now()) || _successVo.IsPlaying(Now());
}

void AdventHouse_TaskActivity::Speak(const VoiceLine& line, AdventVoLineGate& gate) {
    const auto& bus = AdventStage::Of(*this).audioBus;
    if (!bus || !AdventAudio::IsSet(line)) return;
    gate = gate.Started(Now());
    _contentFrame = Clock::Frame();
    const auto finish = [&gate, request = gate.Request()](AudioStatus) { gate = gate.Finished(request); };
    bus->DispatchPlay(line, 0, Callback<AudioStatus>(this, finish));
}

// What things say of themselves gives way to all other lines.
bool AdventHouse_TaskActivity::PlayContent(const VoiceLine& line) {
    if (_solved || !AdventAudio::IsSet(line) || AnyLineSpeaking() || _contentFrame == Clock::Frame()) return false;
    Speak(line, _contentVo);
    return true;
}

void AdventHouse_TaskActivity::PlayMissLine(const VoiceLine& line) { Speak(line, _missVo); }

// The end

void AdventHouse_TaskActivity::Solve() {
    _solved = true;
    const AdventStage& stage = AdventStage::Of(*this);
    if (stage.dragHandler && stage.dragHandler->IsDragging())
        stage.dragHandler->Cancel(*stage.dragHandler->ActiveItem());
    _hints->Hide();
    _promptPlayer->SetPrompt({});  // nothing is left to be asked: the help button goes
    if (stage.audioBus) stage.audioBus->DispatchStopAll(AudioGroup::VO);
    PlaySfx(_sfxSuccess);
    Event_Solved.Raise();
    Start(Celebrate());
}

std::vector<AdventSuccessLinePlan::Cue> AdventHouse_TaskActivity::SuccessCues() {
    if (!_activity) return {};
    VoiceLine closing = _activity->VoSuccess();
    if (!AdventAudio::IsSet(closing) && _config && !_config->VoPraisePool().empty()) {
        const auto& praises = _config->VoPraisePool();
        closing = praises[std::size_t(Random::Shared().Range(0, int(praises.size())))];
    }
    return AdventSuccessLinePlan::Cues(_activity->SuccessSpeech(), closing, _activity->PraiseAtSeconds());
}

void AdventHouse_TaskActivity::SendDueSuccessCue() {
    std::vector<float> starts;
    for (const auto& cue : _successCues) starts.push_back(cue.atSeconds);
    const int due = AdventSuccessLinePlan::DueCount(starts, Now() - _successLineStartedAt);
    if (!AdventSuccessLinePlan::NextCueGoes(_successCuesSent, due, _successVo.IsPlaying(Now()))) return;
    Speak(_successCues[std::size_t(_successCuesSent++)].line, _successVo);
}

// The room's payoff and the success line run side by side; when both are through, everybody in the room celebrates.
Task<> AdventHouse_TaskActivity::Celebrate() {
    using namespace AdventHouseSolvePlan;
    const float solvedAt = Now();
    co_await NextFrame();
    const Tween payoff = _room->PlaySolved();
    const float startedAt = Now(), lineAt = _room->SuccessLineAtSeconds();
    bool isWaiting = true;
    double previous = -1;
    while (true) {
        const bool isAlive = payoff.IsAlive();
        const double elapsed = isAlive ? payoff.Elapsed() : 0;
        const bool isOverdue = isAlive && CompletedIsOverdue(Now() - solvedAt, _room->PayoffSeconds());
        const bool isStalled = SequenceStalled(isAlive, elapsed, previous);
        if (isWaiting && WaitingSuccessLineIsDue(lineAt, isAlive, elapsed, isStalled, Now() - startedAt, isOverdue)) {
            isWaiting = false;
            _successLineStartedAt = Now();
        }
        if (!isWaiting) SendDueSuccessCue();
        previous = isAlive ? elapsed : -1;
        const bool isPending = AdventSuccessLinePlan::IsPending(isWaiting, _successCuesSent, int(_successCues.size()));
        if (ReadyForReward(isOverdue || !isAlive, isPending, _successVo.IsPlaying(Now()))) break;
        co_await NextFrame();
    }
    payoff.Complete();

    const Tween finale = _room->PlayFinale();
    const float finaleAt = Now();
    while (finale.IsAlive() && !CompletedIsOverdue(Now() - finaleAt, _room->FinaleSeconds())) co_await NextFrame();
    Event_Finished.Raise();
}

}  // namespace TC::World::Game::AdventCalendar
