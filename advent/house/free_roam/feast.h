#pragma once
#include <vector>

#include "advent/season/audio.h"
#include "engine/math/box.h"
#include "engine/scene/component.h"
#include "engine/scene/template.h"

namespace TC::World::Game::AdventCalendar {

// The feast in the house, which stands below this object. It lies in the dusk; then one room after another lights up,
// and whoever is at home there jumps for joy until the feast is over.
class AdventHouseFeast : public Engine::Component {
public:
    void LightUp(const Engine::Box& litRoom, float seconds);  // from the one that is lit already outwards
    void Fireworks(const Engine::Box& sky);
    void End();

    void Describe(Engine::Fields& field) override;

private:
    struct Room {
        Engine::Box area;
        float distance = 0;
        Engine::Ref<Engine::SceneObject> dusk;
    };

    Engine::Task<> Wake(float seconds);
    void Light(const Room& room);
    void Cheer(const Engine::Box& room);
    Engine::Task<> Launch(Engine::Box sky);
    void Play(const AdventAudioReference& sound);

    Engine::Ref<Engine::Template> _dusk, _sparks, _rocket;
    Engine::Ref<Engine::SceneObject> _effectsRoot;
    AdventAudioReference _sfxLight, _sfxRocket;
    float _rocketEverySeconds = 0.7f;

    std::vector<Room> _dark;  // the nearest first
};

}  // namespace TC::World::Game::AdventCalendar
