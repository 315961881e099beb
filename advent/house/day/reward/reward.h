#pragma once
#include <optional>

#include "advent/house/day/reward/reward_source.h"
#include "advent/house/house_state.h"
#include "advent/season/speech.h"

namespace TC::World::Game::AdventCalendar {

class AdventRewardReveal;

// Shows the child the bauble that it has won, with a kind word, and leads back to the calendar, or to the finale once
// all days are done. Nothing can be touched meanwhile. A day that is played again gives nothing more.
class AdventHouse_Reward : public AdventHouse_StateBase {
public:
    void Describe(Engine::Fields& field) override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void Begin();
    AdventDayStore StoredDay();  // stored now if nobody has done it yet
    Engine::Task<> GiveReward(const AdventItem* reward);

    void Reveal(const AdventItem& reward);
    void PutAway();
    void FinishStore();
    Engine::Task<> SayLines();
    void FitTheCapTo(const Tidewell::VorUziv::Audio::AudioChannel* channel);

    void Leave();
    Engine::Task<> LeaveWithoutReward(std::string why);
    Engine::Task<> LeaveRewardless();
    void GoTo(AdventRewardExit exit);
    float Elapsed() const { return Now() - _startedAt; }

    AdventAudioReference _sfxItemFound, _sfxItemFly;
    Engine::Ref<Engine::Template> _revealPrefab;
    float _revealHoldSeconds = 0.3f;

    // Of one entry. Times are seconds since its start.
    AdventRewardSource _source;
    AdventDayStore _dayStore;
    float _startedAt = 0;  // unscaled
    float _capSeconds = 0;
    float _leaveCapSeconds = 0;  // from the solve on
    std::optional<float> _lastLineAt;
    bool _hasChainEnded = false, _hasStoreEnded = false;
    AdventSpeech _speech;
    Engine::Ref<AdventRewardReveal> _reveal;
};

}  // namespace TC::World::Game::AdventCalendar
