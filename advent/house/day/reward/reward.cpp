/*
 * Gives the solved day's bauble: Begin picks one of three coroutines, and each ends in GoTo. On
 * the full way GiveReward shows the bauble and starts SayLines beside it. The two meet through
 * _lastLineAt, which lets the bauble go, and through _hasStoreEnded and _hasChainEnded, which must
 * both be set before the state is left. _capSeconds limits the wait from this state's start,
 * _leaveCapSeconds the time from the solve.
 */
#include "advent/house/day/reward/reward.h"

#include "advent/activity/show/reaction_plan.h"
#include "advent/house/day/reward/reward_reveal.h"
#include "advent/presentation/touch/interaction_settings.h"
#include "advent/rooms/activity_room.h"
#include "advent/season/game_data.h"
#include "advent/season/vo_pool.h"
#include "core/voruziv/audio/audio_channel.h"
#include "engine/ui/rect.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;
using namespace AdventHouseRewardPlan;
using Tidewell::VorUziv::Audio::AudioChannel;

static const Registered<AdventHouse_Reward> registered;

void AdventHouse_Reward::Describe(Fields& field) {
    AdventHouse_StateBase::Describe(field);
    FIELDS(field, _sfxItemFound, _sfxItemFly, _revealPrefab, _revealHoldSeconds);
}

void AdventHouse_Reward::OnEnabled() {
    // Reset on each entry: flags left true from a day before would end GiveReward's last wait too
    // soon, and an old _lastLineAt would let the bauble go before its line.
    _source = AdventRewardSource::None;
    _dayStore = AdventDayStore::None;
    _startedAt = Now();
    _capSeconds = _leaveCapSeconds = CAP_SECONDS;
    _lastLineAt.reset();
    _hasChainEnded = _hasStoreEnded = false;
    DisableUserControl();
    ShowHud(AdventHouseStep::Reward);
    BlockTaps(true);
    Begin();
}

void AdventHouse_Reward::OnDisabled() {
    if (_reveal) Destroy(&_reveal->Object());
    BlockTaps(false);
    if (_source.IsValid() && !_hasStoreEnded && !_dayStore.IsStored()) {
        Log::Warning(this,
                     "[Advent] House Reward left after {0:F2} s, before the store animation landed; day {1} was not "
                     "stored",
                     Elapsed(), _logic->Entry().Day);
    }
    StopVo();
    _logic->RewardLines.clear();
}

// What there is to give, or why nothing is.
void AdventHouse_Reward::Begin() {
    const int day = _logic->Entry().Day;
    const AdventDayEntry* entry = _logic->DayEntry();
    const AdventItem* reward = entry ? entry->Reward() : nullptr;
    if (entry) _source = AdventRewardSource::FromActivity(_logic->CurrentActivity());

    // Comes before the check for a missing reward, which logs a warning; a day that is meant to
    // have none passes quietly.
    if (entry && IsRewardless(reward, _logic->LastStore(), day)) {
        Start(LeaveRewardless());
    } else if (!entry || !reward || !_source.IsValid()) {
        Start(LeaveWithoutReward(!entry    ? "without a day"
                                 : !reward ? "without a reward"
                                           : "without its activity room"));
    } else if (_dayStore = StoredDay(); !_dayStore.IsStored()) {
        Start(LeaveWithoutReward(Format("with reward {0}, which has no id", reward->Name())));
    } else {
        Start(GiveReward(reward));
    }
}

// A store of the same day is returned as it is, so its SolvedAt stays that of the solve. Begin
// calls this only once entry, reward and source are there; LeaveRewardless calls it as well, so a
// day without a reward is stored too.
AdventDayStore AdventHouse_Reward::StoredDay() {
    const int day = _logic->Entry().Day;
    if (_logic->LastStore().IsOf(day)) return _logic->LastStore();
    Log::Warning(
        this, "[Advent] House Reward on day {0}: the day was not stored at the solve (LastStore {1}); storing it now",
        day, _logic->LastStore().Day);
    return _logic->StoreSolvedDay(Now());
}

Task<> AdventHouse_Reward::GiveReward(const AdventItem* reward) {
    const bool isFirst = _dayStore.GivesReward();
    const AdventInteractionSettings& settings = _logic->Stage().Settings();
    const float leadIn = PaceSeconds(isFirst, settings.RewardLeadInSeconds);
    const float extraHold = PaceSeconds(isFirst, settings.RewardExtraHoldSeconds);
    const float payoffExtra = _logic->CurrentActivity()->ExtraCapSeconds() +
                              AdventReactionPlan::AudioCapExtraSeconds(_logic->SuccessLineEndSeconds);
    _leaveCapSeconds = CapSeconds(leadIn, extraHold, payoffExtra);
    // With a lead-in of 0.75 s, an extra hold of 2.5 s and no payoff extra, the leave cap is 0.75
    // + 5 + 2.5 = 8.25 s; if the solve was 2 s before, 6.25 s are left here. However late it is,
    // lead-in, pop-up and shrinking keep their time.
    _capSeconds = RewardCapSeconds(_startedAt - _dayStore.SolvedAt, _leaveCapSeconds, leadIn);

    if (leadIn > 0) _source.Collect();
    while (Elapsed() < leadIn) co_await NextFrame();
    const float revealAt = Elapsed();
    _source.Collect();  // whatever has come to life meanwhile
    if (isFirst) Reveal(*reward);
    co_await NextFrame();

    // Not awaited, so that the line runs while the loop below times the bauble.
    Start(SayLines());
    if (isFirst) {
        // Worked out anew in each frame, as SayLines sets _lastLineAt meanwhile. Revealed at 0.75
        // s with a hold of 0.3 s, an extra hold of 2.5 s and a line begun by 1.55 s, the bauble
        // goes at 4.05 s. Until _lastLineAt is set this is infinite, and only the cap can send the
        // bauble away.
        const auto storeAt = [&] { return StoreAt(revealAt, _lastLineAt, _revealHoldSeconds, extraHold); };
        while (!StoreDue(Elapsed(), storeAt(), _capSeconds)) co_await NextFrame();
        PutAway();
    } else {
        _hasStoreEnded = true;
    }
    while (!Leaves(_hasStoreEnded, _hasChainEnded)) co_await NextFrame();
    Leave();
}

// The bauble

void AdventHouse_Reward::Reveal(const AdventItem& reward) {
    // _reveal stays empty then; the pacing goes on as usual and PutAway finishes without a tween.
    if (!reward.Bauble().HasPicture()) {
        Log::Warning(this, "[Advent] Reward {0} has no bauble art: nothing is revealed", reward.Id());
        return;
    }
    Rect& layer = *_logic->Overlay().FxLayer;
    _reveal = SceneObject::Create(*_revealPrefab, &layer.Object()).Get<AdventRewardReveal>();
    _reveal->Show(reward.Bauble(), layer.Size().y);
    PlaySfx(_sfxItemFound, "sfx-advent-item-found");
}

// It shrinks away where it hangs.
void AdventHouse_Reward::PutAway() {
    if (!_reveal) return FinishStore();
    PlaySfx(_sfxItemFly, "sfx-advent-item-fly");
    // Store expects a point in the space of the layer, so the reveal's own centre goes through
    // world space into it.
    const Vec3 middle = _reveal->Object().ToWorld(Vec3(_reveal->Get<Rect>()->Area().Center()));
    _reveal->Store(Vec2(_logic->Overlay().FxLayer->Object().ToLocal(middle)))
        .Then(this, &AdventHouse_Reward::FinishStore);
}

// Called when the shrinking ends, or straight from PutAway when nothing was revealed; GiveReward's
// last loop waits for the flag.
void AdventHouse_Reward::FinishStore() {
    if (_reveal) Destroy(&_reveal->Object());
    _hasStoreEnded = true;
}

// What is said with it

Task<> AdventHouse_Reward::SayLines() {
    const bool givesReward = _dayStore.GivesReward();
    const AdventCalendarConfig* config = _logic->GameData().Config();
    AdventAudioReference line;
    if (givesReward && config) line = AdventVoPool::Next(AdventVoPool::REWARD, config->VoRewardPool());
    if (givesReward && !AdventAudio::IsSet(line)) {
        Log::Warning(this, "[Advent] Reward on day {0}: the config's reward pool has no line to play", _dayStore.Day);
    }
    for (const AdventRewardLine kind : AdventReplayRule::Lines(givesReward, AdventAudio::IsSet(line))) {
        _lastLineAt = Elapsed();
        const float startedAt = Now();
        const auto fit = [this](AudioChannel* channel) { FitTheCapTo(channel); };
        _speech.Say(_logic->AudioBus(), line, {}, 0, {this, fit});
        while (_speech.IsSpeaking()) co_await NextFrame();
        // A lost line is only logged, so the loop still gets to _hasChainEnded, without which
        // GiveReward would never leave.
        if (!_speech.IsLost()) continue;
        Log::Warning(this, "[Advent] Reward {0} line: no callback after {1:F1} s; the chain goes on", kind,
                     Now() - startedAt);
    }
    // With nothing said, StoreAt would stay infinite and the bauble would hang there until the
    // cap.
    if (!_lastLineAt) _lastLineAt = Elapsed();
    _hasChainEnded = true;
}

// One that begins late is heard to its end all the same.
void AdventHouse_Reward::FitTheCapTo(const AudioChannel* channel) {
    // A line of 4 s that begins at 3 s under a cap of 6.25 s runs 0.75 s over, so both caps grow
    // by that: the bauble isn't sent off as early, and Leave doesn't count the extra time as too
    // late. Without a channel the length is unknown and the caps stay.
    const float extra = channel ? RewardLineExtraSeconds(Elapsed(), channel->length(), _capSeconds) : 0;
    _capSeconds += extra;
    _leaveCapSeconds += extra;
}

// The way on

void AdventHouse_Reward::GoTo(AdventRewardExit exit) {
    if (exit == AdventRewardExit::Finale) _logic->GoToFinale();
    else _logic->GoToReturnToCalendar();
}

void AdventHouse_Reward::Leave() {
    const AdventRewardExit exit = AdventReplayRule::Exit(_dayStore);
    const float sinceSolve = Now() - _dayStore.SolvedAt;
    // Being late is only logged and doesn't change the way on. With a leave cap of 8.25 s it warns
    // beyond 8.35 s.
    if (ExceedsCap(sinceSolve, _leaveCapSeconds)) {
        Log::Warning(this,
                     "[Advent] House Reward over after {0:F2} s (cap {1:F2} s), {2:F2} s since the solve (leave cap "
                     "{3:F2} s); the non-interactive stretch from the solve exceeds its {3:F2} s cap; {4}",
                     Elapsed(), _capSeconds, sinceSolve, _leaveCapSeconds, exit);
    }
    GoTo(exit);
}

Task<> AdventHouse_Reward::LeaveWithoutReward(std::string why) {
    const int day = _logic->Entry().Day;
    const AdventDayStore store = _logic->LastStore();
    const AdventRewardExit exit = ExitWithoutReward(store, day);
    // Keeps OnDisabled from adding a second warning.
    _source = AdventRewardSource::None;
    Log::Warning(this, "[Advent] House Reward on day {0} {1}: {2}; next {3}", day, why,
                 store.IsOf(day) ? "the day was stored at the solve" : "nothing is stored", exit);
    co_await NextFrame();
    GoTo(exit);
}

Task<> AdventHouse_Reward::LeaveRewardless() {
    _dayStore = StoredDay();
    // There is no bauble to put away, so the store counts as over from the start.
    _hasStoreEnded = true;
    if (_source.IsValid()) _source.Collect();
    co_await NextFrame();
    GoTo(ExitWithoutReward(_dayStore, _logic->Entry().Day));
}

}  // namespace TC::World::Game::AdventCalendar
