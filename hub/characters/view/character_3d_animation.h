#pragma once
#include <string>
#include <vector>

#include "engine/figure/animator.h"

namespace Duruzivovaz {

// Keeps the animator below its object busy: one idle follows another, and a wave or a feast comes in between when it is
// asked for. Its states have plain names ("wave"), their clips those of its kind ("double_wave").
class Character3DAnimation : public Engine::Component {
public:
    enum class Type { Single, Double, Team };
    static constexpr auto PREFIX_SINGLE = "single_", PREFIX_DOUBLE = "double_", PREFIX_TEAM = "team_";

    // After `delay` seconds; it enters the new movement at the part `offset` of it.
    void PlayIdle(float delay, float offset) { Play(_animIdle, delay, offset); }
    void PlayWave(float delay, float offset) { Play(_animWave, delay, offset); }
    void PlayCelebration(float delay, float offset) { Play(_animCelebrate, delay, offset); }

    float GetClipDuration(const std::string& anim) const;  // 1 second when there is no such clip
    std::string AddPrefix(const std::string& anim) const;

    void Describe(Engine::Fields& field) override;
    void OnCreated() override;

private:
    using States = std::vector<std::string>;

    void Play(const States& states, float delay, float offset);
    Engine::Task<> PlayOnce(std::string anim, float seconds, float delay, float offset);

    Type _characterType = Type::Single;
    States _animIdle, _animWave, _animCelebrate;  // any one of them
    Engine::Ref<Engine::Animator> _animator;
    float _fadeLength = 0.5f;  // as a part of the movement that ends
    std::string _currentAnim;
    bool _animStarted = false;
};

}  // namespace Duruzivovaz
