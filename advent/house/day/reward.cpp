/*
 * Runs the reward step of a solved day as one coroutine: Play stores the day, awaits RevealReward
 * if the store gives a reward, then moves on to the finale or the calendar. RevealReward waits for
 * the lead-in, shows the bauble, starts a spoken line and holds until StoreDue lets the bauble go.
 * OnEnabled blocks taps and OnDisabled frees them again, so both belong together.
 */
#include "advent/house/day/reward.h"

#include "advent/activity/show/reaction_plan.h"
#include "advent/house/day/reward_plan.h"
#include "advent/house/day/reward_reveal.h"
#include "advent/presentation/touch/interaction_settings.h"
#include "advent/presentation/touch/tap_blocker.h"
#include "advent/rooms/activity_room.h"
#include "advent/season/game_data.h"
#include "engine/math/random.h"
#include "engine/ui/rect.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

static const Registered<AdventHouse_Reward> registered;

void AdventHouse_Reward::Describe(Fields& field) {
    AdventHouse_StateBase::Describe(field);
    field("_sfxItemFound", _sfxItemFound);
    field("_sfxItemFly", _sfxItemFly);
    field("_revealPrefab", _revealPrefab);
    field("_revealHoldSeconds", _revealHoldSeconds);
}

void AdventHouse_Reward::OnEnabled() {
    DisableUserControl();
    ShowHud(AdventHouseStep::Reward);
    _logic->Overlay().TapBlocker->SetBlocking(true);
    _line = AdventVoLineGate::Idle();
    Start(Play());
}

Task<> AdventHouse_Reward::Play() {
    // Stored before anything is shown, so that leaving halfway through the reveal doesn't skip it.
    const AdventDayStore& store = _logic->StoreSolvedDay(Now());
    if (_logic->CurrentActivity()) _logic->CurrentActivity()->Lock();
    if (store.GivesReward()) {
        const Task<> reveal = RevealReward(*_logic->DayEntry()->Reward());
        co_await reveal;
    } else {
        // Even with nothing to show a frame passes, so the state isn't left in the frame that it
        // was entered.
        co_await Engine::NextFrame();
    }
    Leave();
}

Task<> AdventHouse_Reward::RevealReward(const AdventItem& reward) {
    using namespace AdventHouseRewardPlan;
    const AdventInteractionSettings& settings = _logic->Stage().Settings();
    const float start = Now(), leadIn = settings.RewardLeadInSeconds, extraHold = settings.RewardExtraHoldSeconds;
    const float payoffExtra = _logic->CurrentActivity()->ExtraCapSeconds() +
                              AdventReactionPlan::AudioCapExtraSeconds(_logic->SuccessLineEndSeconds);
    // The time already gone since the solve is passed in, while the waiting loop below counts from
    // start.
    const float cap =
        RewardCapSeconds(start - _logic->LastStore().SolvedAt, CapSeconds(leadIn, extraHold, payoffExtra), leadIn);
    co_await UnscaledSeconds(leadIn);

    const float revealAt = Now() - start;
    SceneObject& made = SceneObject::Create(*_revealPrefab, &_logic->Overlay().FxLayer->Object());
    _reveal = made.Get<AdventRewardReveal>();
    _reveal->Show(reward.Bauble(), _logic->Overlay().FxLayer->Size().y);
    PlaySfx(_sfxItemFound, "sfx-advent-item-found");
    co_await Engine::NextFrame();
    SayRewardLine();

    const float storeAt = StoreAt(revealAt, Now() - start, _revealHoldSeconds, extraHold);
    while (!StoreDue(Now() - start, storeAt, cap)) co_await Engine::NextFrame();
    PlaySfx(_sfxItemFly, "sfx-advent-item-fly");
    // Both must be over: a line that outlasts the shrinking keeps the state open until it ends.
    const Tween gone = _reveal->Store();
    while (gone.IsAlive() || _line.IsPlaying(Now())) co_await Engine::NextFrame();
}

void AdventHouse_Reward::SayRewardLine() {
    const auto& lines = _logic->GameData().Config()->VoRewardPool();
    if (lines.empty()) return;
    _line = _line.Started(Now());
    // The request number is captured by value, so a late callback still reports the line that it
    // was started for.
    const auto finish = [this, request = _line.Request()](Tidewell::VorUziv::AudioStatus) {
        _line = _line.Finished(request);
    };
    _logic->AudioBus()->DispatchPlay(lines[std::size_t(Random::Shared().Range(0, int(lines.size())))], 0,
                                     Callback<Tidewell::VorUziv::AudioStatus>(this, finish));
}

void AdventHouse_Reward::Leave() {
    if (AdventReplayRule::Exit(_logic->LastStore()) == AdventRewardExit::Finale) _logic->GoToFinale();
    else _logic->GoToReturnToCalendar();
}

void AdventHouse_Reward::OnDisabled() {
    // It hangs under the overlay's layer and not under this state, so it is removed by hand.
    if (_reveal) Destroy(&_reveal->Object());
    _logic->Overlay().TapBlocker->SetBlocking(false);
    StopVo();
}

}  // namespace TC::World::Game::AdventCalendar
