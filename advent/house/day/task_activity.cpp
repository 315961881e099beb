/*
 * Runs the part of a day in which the child plays. Taps and drags are passed to the room, whose
 * steps come back through HandleStepped and are answered with sounds, sparkles, speech and hints.
 * OnEnabled builds the helpers and then subscribes; OnDisabled takes both down again. The solving
 * step calls Solve, which sets _isSolved so that further play is ignored, and starts Celebrate,
 * which stores the day, waits for the payoff and goes on to the reward.
 */
#include "advent/house/day/task_activity.h"

#include "advent/activity/rules/activity_feedback.h"
#include "advent/house/day/house_hints.h"
#include "advent/house/day/solve/payoff.h"
#include "advent/house/day/solve/solve_plan.h"
#include "advent/house/day/solve/success_line.h"
#include "advent/house/day/task_answer.h"
#include "advent/house/day/task_voice.h"
#include "advent/house/tree/tree_decorate.h"
#include "advent/presentation/hud/help_button.h"
#include "advent/presentation/touch/drag_handler.h"
#include "advent/presentation/touch/draggable.h"
#include "advent/presentation/touch/tappable.h"
#include "advent/rooms/activity_room.h"
#include "advent/rooms/items/decoration.h"
#include "advent/rooms/items/house_item.h"
#include "advent/season/game_data.h"
#include "advent/season/log.h"
#include "advent/season/vo_pool.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;
using Verdict = AdventActivityVerdict;

static const Registered<AdventHouse_TaskActivity> registered;

// Defaulted here, where the headers of the helpers that it owns are included, so that they can be
// destroyed.
AdventHouse_TaskActivity::AdventHouse_TaskActivity() = default;
AdventHouse_TaskActivity::~AdventHouse_TaskActivity() = default;

void AdventHouse_TaskActivity::Describe(Fields& field) {
    AdventHouse_StateBase::Describe(field);
    FIELDS(field, _sfxTapSoft, _sfxPiece, _sfxSuccess, _sfxDing, _touchSparklePrefab, _handHeightOfView);
}

void AdventHouse_TaskActivity::OnEnabled() {
    // Reset on each enabling; an _isStored left from an earlier one would keep Store from saving
    // this day.
    _isSolved = _isStored = false;
    _lifted.clear();
    _room = _logic->CurrentActivity();
    if (!_room) {
        Log::Warning(this,
                     "[Advent] House TaskActivity: day {0} has no activity room (LoadData spawned none), so it cannot "
                     "be played; free roam",
                     _logic->Entry().Day);
        // Put off to the next frame, so that the state isn't left while it is still being entered.
        // No hints are made on this way, which is how OnDisabled knows that there is nothing to
        // take down.
        AdventHouse_StateBase::NextFrame([this] { _logic->GoToFreeRoam(); });
        return;
    }
    _voice = std::make_unique<AdventTaskVoice>(_logic->AudioBus(), *_logic->Overlay().PromptPlayer,
                                               _logic->GameData().Config());
    _hints = std::make_unique<AdventHouseHints>(*_logic, *_room, _handHeightOfView);
    _successLine = MakeSuccessLine();
    // Stays 0 until Celebrate sets it, so that the reward doesn't reckon with the line of an
    // earlier day.
    _logic->SuccessLineEndSeconds = 0;
    LoadRewardLines();
    _tree = Get<AdventHouseTreeDecorate>();

    // Subscribes only now that the voice, hints, success line and tree are there, because the
    // handlers use them without a check.
    BeginListening();
    ShowHud(AdventHouseStep::TaskActivity);
    BeginRegionControl(AdventHouseZoomRule::ActivityUserCamera(_room->Family()));
    BeginBackToCalendar();
    RestartHints();
    _tree->Begin(*_logic);
}

void AdventHouse_TaskActivity::OnDisabled() {
    if (!_hints) return;  // there was no room
    // Saves the day if the state is left in the frame between Solve and the rest of Celebrate;
    // otherwise it has been stored already and this does nothing.
    if (_isSolved) Store();
    _tree->End();
    // Done while the events are still listened to, so that a cancelled drag reaches
    // HandleReturned.
    CancelHeldItem();
    _listening.End();
    EndHouseEvents();
    _hints->Hide();
    BlockTaps(false);
    EndBackToCalendar();
    EndRegionControl();
    StopVo();
    // Goes before the success line, to which it holds a plain reference.
    _payoff.reset();
    _successLine.reset();
    _hints.reset();
    _voice.reset();
}

void AdventHouse_TaskActivity::BeginListening() {
    // One object holds these subscriptions, so that OnDisabled can end them with a single call.
    const auto listen = [this](auto& event, auto method) { _listening.To(event, this, method); };
    using Self = AdventHouse_TaskActivity;
    listen(_room->Stepped, &Self::HandleStepped);
    listen(_room->PromptRequested, &Self::HandlePromptRequested);
    listen(_room->ContentRequested, &Self::HandleContentRequested);
    listen(_room->SfxRequested, &Self::HandleSfxRequested);
    if (const auto& drags = _logic->Stage().dragHandler) {
        listen(drags->DragStarted, &Self::HandleDragStarted);
        listen(drags->Dropped, &Self::HandleDropped);
        listen(drags->Missed, &Self::HandleMissed);
        listen(drags->Refused, &Self::HandleRefused);
        listen(drags->TappedWithoutDrag, &Self::HandleTappedWithoutDrag);
        listen(drags->Cancelled, &Self::HandleReturned);
    }
    if (const auto& background = _logic->Building().EmptyTappable) {
        listen(background->Clicked, &Self::HandleBackgroundTapped);
    } else {
        Log::Warning(this,
                     "[Advent] House TaskActivity: no [House]/Bounds tappable, so a background tap is not answered");
    }
    BeginHouseEvents();
    if (const auto& help = _logic->Overlay().HelpButton) listen(help->Pressed, &Self::HandleHelpPressed);
    listen(_tree->Placed, &Self::HandleBaublePlaced);
    listen(_tree->Missed, &Self::HandleBaubleMissed);
    listen(_tree->DonePressed, &Self::HandleDonePressed);
}

// While the child thinks

void AdventHouse_TaskActivity::OnUpdate() {
    if (_hints && !_isSolved) _hints->Tick(Now(), _voice->IsHelping());
}

void AdventHouse_TaskActivity::RestartHints() {
    if (_hints && !_isSolved) _hints->ResetIdle(Now());
}

void AdventHouse_TaskActivity::OnFocus(bool hasFocus) {
    // The idle time starts anew, so that time spent away doesn't bring on a hint.
    if (hasFocus) RestartHints();
}

void AdventHouse_TaskActivity::OnScreenSizeChanged() {
    CancelHeldItem();
    RestartHints();
}

void AdventHouse_TaskActivity::HandleHelpPressed() {
    if (!_isSolved) _hints->HelpPressed(Now());
}

// What the room says

void AdventHouse_TaskActivity::HandleStepped(const AdventActivityStep& step) {
    if (_isSolved) return;
    RestartHints();
    // Asked before the answer is given: AnswerTo leaves out the content line when an encouragement
    // follows, so that the two don't compete.
    const bool isEncouraged = _voice->WillEncourage(step);
    AnswerTo(step, isEncouraged);
    if (isEncouraged) _voice->Encourage();
    if (step.Verdict == Verdict::Reset) _voice->Support(_room->SupportLineFor(step));
    if (step.CountsAsMiss && AdventActivityFeedback::EarlySparkle(step.State.Misses)) _hints->PlaySparkle();
    // Comes last, so that the solving step still gets its own sound and sparkle before the hints
    // are hidden and taps blocked.
    if (step.Verdict == Verdict::Solved) Solve();
}

void AdventHouse_TaskActivity::AnswerTo(const AdventActivityStep& step, bool isEncouraged) {
    const AdventTaskAnswer answer = AdventTaskAnswer::To(step, *_room->Model());
    switch (answer.Hears) {
        case AdventTaskAnswer::Sound::Silence: break;
        case AdventTaskAnswer::Sound::TapSoft: PlaySfx(_sfxTapSoft, "the tap-soft SFX"); break;
        case AdventTaskAnswer::Sound::Piece: PlaySfx(_sfxPiece, "the piece SFX"); break;
        case AdventTaskAnswer::Sound::Ding: PlaySfx(_sfxDing, "the ding"); break;
    }
    if (answer.Sees != AdventTaskAnswer::Sparkle::Nowhere) {
        const bool isAtFinger = answer.Sees == AdventTaskAnswer::Sparkle::AtFinger;
        PlayTouchSparkle(_touchSparklePrefab.Get(), isAtFinger ? _backgroundTapAt : PointOf(step.ElementId));
    }
    // When the element's line was already said as it was lifted, an answer of ContentOnce stays
    // quiet about the same element.
    const bool hasSaidIt = answer.Says == AdventTaskAnswer::Line::ContentOnce &&
                           AdventActivityFeedback::RepeatsLiftLine(step.ElementId, _lifted);
    if (answer.Says != AdventTaskAnswer::Line::Nothing && !hasSaidIt && !isEncouraged) {
        _voice->SayContent(_room->ContentLineOf(step.ElementId));
    }
}

void AdventHouse_TaskActivity::HandlePromptRequested() {
    if (!_isSolved) _logic->Overlay().HelpButton->TryPlayPrompt("the room");
}

void AdventHouse_TaskActivity::HandleContentRequested(const VoiceLine& line) {
    if (!_isSolved) _voice->SayContent(line);
}

void AdventHouse_TaskActivity::HandleSfxRequested(const VoiceLine& sound) { _logic->AudioBus()->DispatchPlay(sound); }

void AdventHouse_TaskActivity::HandleBackgroundTapped(AdventTappable&, Vec2 point) {
    if (_isSolved) return;
    // Kept before the room is told, since a step that it raises in return may put its sparkle at
    // this point.
    _backgroundTapAt = point;
    _room->Background();
}

Vec2 AdventHouse_TaskActivity::PointOf(const std::string& elementId) const {
    // Prefers the body's hint position, then the goal point of that id, and last the position of
    // the room itself, so there is a point for any id.
    if (const AdventHouseItem* body = _room->BodyOf(elementId)) return body->HintPosition();
    return _room->TryGoalPoint(elementId).value_or(Vec2(_room->Object().Position()));
}

// What is carried

void AdventHouse_TaskActivity::HandleDragStarted(AdventDraggable& item) {
    const AdventActivityElement* element = _room->ElementOf(item);
    if (_isSolved || !element) return;
    RestartHints();
    if (AdventHouseItem* body = element->Body()) body->SetIdle(false);
    // Remembers the id only if the voice took the line; if it didn't, the line may still be said
    // on a tap or a drop.
    _lifted = _voice->SayContent(element->ContentLine()) ? element->Id() : "";
}

// Back where it came from it hops again, if it did.
void AdventHouse_TaskActivity::Rest(const AdventActivityElement& element) const {
    AdventHouseItem* body = element.Body();
    if (!_isSolved && body && body->IsInteractive()) body->SetIdle(element.Hops());
}

void AdventHouse_TaskActivity::HandleReturned(AdventDraggable& item) {
    _lifted.clear();
    if (const AdventActivityElement* element = _room->ElementOf(item)) Rest(*element);
}

void AdventHouse_TaskActivity::HandleMissed(AdventDraggable& item) {
    if (_isSolved) return;
    // Puts the item to rest and clears _lifted before the room hears of it, so that a step raised
    // by Away isn't silenced by the old lift.
    HandleReturned(item);
    _room->Away(item);
}

// It may go its way by itself; else it at least says what it is.
void AdventHouse_TaskActivity::HandleTappedWithoutDrag(AdventDraggable& item) {
    const AdventActivityElement* element = _room->ElementOf(item);
    if (_isSolved || !element) return;
    Rest(*element);
    if (_room->TapThrough(element->Id())) return;
    const bool isOnItsWay = _room->TapMoveOnStillPress(element->Id());
    // Reads and clears the lift in one go, and does so before the return below, so that it is
    // cleared for an item on its way too.
    const bool hasSaidIt = std::exchange(_lifted, "") == element->Id();
    if (isOnItsWay) return;
    if (AdventHouseItem* body = element->Body()) body->PlayWobble();
    // An element without a line of its own has the prompt played instead.
    if (!AdventAudio::IsSet(element->ContentLine())) return HandlePromptRequested();
    if (!hasSaidIt) _voice->SayContent(element->ContentLine());
}

void AdventHouse_TaskActivity::CancelHeldItem() {
    if (const auto& drags = _logic->Stage().dragHandler) drags->CancelAll();
}

// The tree

void AdventHouse_TaskActivity::HandleBaublePlaced(AdventDecoration& bauble) {
    if (_isSolved) return;
    RestartHints();
    PlaySfx(_sfxPiece, "the piece SFX");
    PlayTouchSparkle(_touchSparklePrefab.Get(), bauble.RestWorldRect().Center());
}

void AdventHouse_TaskActivity::HandleBaubleMissed() {
    if (!_isSolved) PlaySfx(_sfxTapSoft, "the tap-soft SFX");
}

void AdventHouse_TaskActivity::HandleDonePressed() {
    if (!_isSolved) _room->Done();
}

// The end

std::unique_ptr<AdventSuccessLine> AdventHouse_TaskActivity::MakeSuccessLine() const {
    const int day = _logic->Entry().Day;
    std::vector<AdventSuccessLine::Cue> cues;
    if (const AdventDayEntry* entry = _logic->DayEntry()) {
        const AdventCalendarConfig* config = _logic->GameData().Config();
        VoiceLine closing = entry->Success() ? *entry->Success() : VoiceLine();
        // The pool is drawn from only when the day has no valid line of its own. Without a day
        // entry the cues stay empty, and the payoff plays alone.
        if (!closing.IsValid() && config) closing = AdventVoPool::Next(AdventVoPool::PRAISE, config->VoPraisePool());
        if (!closing.IsValid()) {
            Log::Warning(
                this, "[Advent] Day {0}: no own success line and no praise pool line to close the success line", day);
        }
        cues = AdventSuccessLinePlan::Cues(entry->SuccessSpeech(), closing, entry->PraiseAtSeconds());
    }
    return std::make_unique<AdventSuccessLine>(_logic->AudioBus(), day, std::move(cues));
}

// Which one will be said is drawn only then.
void AdventHouse_TaskActivity::LoadRewardLines() {
    const AdventDayEntry* entry = _logic->DayEntry();
    const AdventCalendarConfig* config = _logic->GameData().Config();
    // Cleared before the checks, so that a day without a reward doesn't keep the lines of an
    // earlier one.
    _logic->RewardLines.clear();
    if (!entry || !entry->Reward() || !config) return;
    for (const VoiceLine& line : AdventVoPool::Playable(config->VoRewardPool())) {
        _logic->RewardLines.push_back(AdventAudioWarmup::Start(
            line, Format("day {0}'s reward line {1}", _logic->Entry().Day, AdventAudio::LogName(line))));
    }
}

void AdventHouse_TaskActivity::Solve() {
    // Set first, because the calls below can raise events, such as that of a cancelled drag, whose
    // handlers must already see the day as solved: Rest then doesn't let the item hop again.
    _isSolved = true;
    _solvedAt = Now();
    _tree->Finish();
    CancelHeldItem();
    _hints->Hide();
    EndBackToCalendar();
    EndRegionControl();
    BlockTaps(true);

    const int day = _logic->Entry().Day;
    PlaySfx(_sfxSuccess, "the success SFX");
    if (_successLine->IsEmpty()) {
        Log::Warning(this, "[Advent] Day {0} has no success line: the payoff plays alone", day);
    } else if (AdventHouseSolvePlan::SuccessLineWaits(_room->SuccessLineAtSeconds())) {
        StopVo();
    } else {
        _successLine->Start();
    }
    // With info logs compiled out, the text of the success line isn't put together at all.
    if constexpr (AdventLog::InfoCompiled) {
        AdventLog::Info(this, "[Advent] Day {0} solved; success line: {1}; loaded ahead: {2}", day,
                        _successLine->ToString(), _successLine->IsWarm());
    }
    Start(Celebrate());
}

Task<> AdventHouse_TaskActivity::Celebrate() {
    // Lets the frame of the solve pass before saving, so that the work of storing doesn't fall
    // into the one that starts the sound.
    co_await NextFrame();
    Store();
    _payoff = std::make_unique<AdventPayoff>(*_room, *_successLine, _logic->Entry().Day, _solvedAt);
    co_await _payoff->Play();
    // Has to be handed on before GoToReward, as leaving this state destroys the payoff.
    _logic->SuccessLineEndSeconds = _payoff->SuccessLineEndSeconds();
    _logic->GoToReward();
}

void AdventHouse_TaskActivity::Store() {
    // Celebrate and OnDisabled both call this; only the first call after an enabling stores
    // anything.
    if (std::exchange(_isStored, true)) return;
    _logic->StoreSolvedDay(_solvedAt);
    const auto& placements = _tree->FinishedPlacements();
    // The solve is stored in any case, the baubles only if SavesOnDone agrees for this day and
    // these placements; the placements aren't dereferenced before that.
    if (AdventTreeSave::SavesOnDone(_logic->Entry().Day, placements)) _logic->StoreTreeBaubles(*placements);
}

}  // namespace TC::World::Game::AdventCalendar
