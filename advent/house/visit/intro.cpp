/*
 * Plays the opening of a visit as one coroutine: wait for the frame, clear the white, let the
 * room's intro run if it has one, then hand over to the activity or to free roam. OnDisabled ends
 * whatever still runs when the state is left early, and _handedOver tells it whether the voice may
 * go on.
 */
#include "advent/house/visit/intro.h"

#include "advent/house/finished/activity_display_set.h"
#include "advent/house/visit/room_entry.h"
#include "advent/presentation/frame/house_grid.h"
#include "advent/presentation/hud/hud.h"
#include "advent/presentation/hud/prompt_player.h"
#include "advent/presentation/white_fade.h"
#include "engine/base/log.h"
#include "engine/time/clock.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

static const Registered<AdventHouse_Intro> registered;

void AdventHouse_Intro::Describe(Fields& field) {
    AdventHouse_StateBase::Describe(field);
    FIELDS(field, _fadeOutSeconds);
}

void AdventHouse_Intro::OnEnabled() {
    // Reset each time, since the state can be entered again.
    _handedOver = false;
    _logic->Overlay().Hud->Hide(true);
    Start(Play());
}

Task<> AdventHouse_Intro::Play() {
    AdventHouseRoomEntry& entry = _logic->RoomEntry();
    const bool comesCloser = entry.HasIntro();
    // Without an intro the prompt is set while all is still white; with one it waits until the
    // camera has come closer.
    if (!comesCloser) SetPrompt();
    co_await WaitForFrame();
    // Turned on just before the white clears, so displays that arrive later fade in; building a
    // region turns it off.
    _logic->Building().ActivityDisplays->FadeInArrivals = true;
    const Tween fade = _logic->Overlay().WhiteFade->FadeOut(_logic->FadeSeconds(_fadeOutSeconds));
    while (fade.IsAlive()) co_await NextFrame();
    if (comesCloser) {
        ShowHud(AdventHouseStep::Intro);
        // The way back is already open during the intro, so this coroutine may not reach HandOver.
        BeginBackToCalendar();
        co_await entry.PlayIntro();
        SetPrompt();
    }
    HandOver();
}

// All stays white until the house around the room can be seen, but not for long.
Task<> AdventHouse_Intro::WaitForFrame() {
    const AdventHouseLetterbox& frame = _logic->Letterbox();
    // Remembered from the start, so a frame that never had a blur to wait for gives no warning.
    const bool isAwaited = frame.IsBlurShown();
    const double start = Clock::Real();
    // Measured in real time, so the wait also ends when the game's time stands still.
    while (AdventLetterboxBlurPlan::HoldsReveal(frame.IsBlurShown(), frame.IsRevealReady(), Clock::Real() - start,
                                                frame.RevealWaitSeconds())) {
        co_await NextFrame();
    }
    if (!isAwaited || frame.IsRevealReady()) co_return;
    Log::Warning(this,
                 "[Advent] House Intro: day {0}'s blurred letterbox was not ready after {1:F0} ms (the Reveal Wait, "
                 "{2:F1} s, timed out; blur not captured, shaders ready): the white clears now and the frame draws "
                 "nothing until its blur is captured",
                 _logic->Entry().Day, 1000 * (Clock::Real() - start), frame.RevealWaitSeconds());
}

void AdventHouse_Intro::SetPrompt() {
    const AdventDayEntry* day = _logic->DayEntry();
    const AdventAudioReference prompt = AdventHousePrompt::Choose(day);
    _logic->Overlay().PromptPlayer->SetPrompt(prompt);
    // A visit without a day has nothing to say, so only a day without a prompt is worth a warning.
    if (!day || AdventAudio::IsSet(prompt)) return;
    Log::Warning(this, "[Advent] Day {0} has no prompt (there is no generic line): the help button stays hidden",
                 day->dayNumber);
}

// The prompt goes on into the next state.
void AdventHouse_Intro::HandOver() {
    AdventPromptPlayer& prompt = *_logic->Overlay().PromptPlayer;
    if (AdventHouseHandOff::IntroPlaysPrompt(_logic->Entry().Mode, prompt.HasPrompt())) prompt.PlayPrompt();
    // Must be set before the state changes, because OnDisabled would otherwise stop the prompt
    // that was just started.
    _handedOver = true;
    if (_logic->DayEntry()) _logic->GoToTaskActivity();
    else _logic->GoToFreeRoam();
}

void AdventHouse_Intro::OnDisabled() {
    // Also runs after a normal handover, when the intro is already over.
    EndBackToCalendar();
    _logic->RoomEntry().StopIntro();
    if (!_handedOver) StopVo();
}

}  // namespace TC::World::Game::AdventCalendar
