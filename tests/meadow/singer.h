#pragma once
#include "engine/scene/component.h"
#include "engine/sound/sound_clip.h"

namespace Engine {
class Figure;
class SoundSource;
}  // namespace Engine

namespace Meadow {

// A letter character. It looks at the finger; tapped, it hops and says its sound.
class Singer : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void OnCreated() override;
    void OnUpdate() override;
    void OnPointerDown(Engine::PointerEvent& event) override;

private:
    Engine::Task<> Say(Engine::Ref<Engine::SoundClip> line);

    std::vector<Engine::Ref<Engine::SoundClip>> _lines;  // in turn
    std::size_t _next = 0;
    Engine::Ref<Engine::Figure> _figure;
    Engine::Ref<Engine::SoundSource> _voice;
    Engine::Task<> _saying;
    double _lookedUntil = 0;
};

}  // namespace Meadow
