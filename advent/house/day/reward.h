#pragma once
#include "advent/house/house_state.h"
#include "advent/season/vo_line_gate.h"
#include "engine/ui/image.h"

namespace TC::World::Game::AdventCalendar {

class AdventRewardReveal;

// Shows the child what it has won. Nothing can be touched meanwhile. A day that is played again gives nothing more.
class AdventHouse_Reward : public AdventHouse_StateBase {
public:
    void Describe(Engine::Fields& field) override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    Engine::Task<> Play();
    Engine::Task<> RevealReward(const AdventItem& reward);
    void SayRewardLine();
    void Leave();

    AdventAudioReference _sfxItemFound, _sfxItemFly;
    Engine::Ref<Engine::Template> _revealPrefab;
    float _revealHoldSeconds = 0.3f;

    Engine::Ref<AdventRewardReveal> _reveal;
    AdventVoLineGate _line = AdventVoLineGate::Idle();
};

}  // namespace TC::World::Game::AdventCalendar
