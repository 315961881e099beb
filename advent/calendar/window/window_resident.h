#pragma once
#include "engine/draw/particles.h"
#include "engine/draw/sprite.h"
#include "engine/time/task.h"
#include "engine/tween/tween.h"

namespace TC::World::Game::AdventCalendar {

// The eyes of whoever is at home behind a closed window. Awake they look about and blink; asleep they are shut, and the
// sleeper breathes.
class AdventWindowResident : public Engine::Component {
public:
    void SetAsleep(bool isAsleep);

    void Describe(Engine::Fields& field) override;
    void OnCreated() override { _restScale = Object().LocalScale(); }
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void Live();
    void Rest();
    Engine::Task<> Sleep();
    Engine::Task<> LookAbout();
    void Shut(bool isShut);

    Engine::Ref<Engine::Sprite> _eyes, _pupils;
    Engine::Ref<Engine::Picture> _open, _shut;
    Engine::Ref<Engine::Particles> _dreams;  // rise from a sleeper, one by one; may be missing
    float _gaze = 0.035f;                    // how far the pupils move, in units

    bool _isAsleep = true, _isLiving = false;
    Engine::Vec3 _restScale;
    Engine::Task<> _life;
    Engine::Tween _glance, _breath;
};

}  // namespace TC::World::Game::AdventCalendar
