#pragma once
#include "engine/scene/component.h"
#include "engine/scene/template.h"
#include "engine/sound/sound_clip.h"

namespace Meadow {

// Throws an acorn onto the swing whenever it is tapped.
class ThrowsAcorns : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void OnPointerDown(Engine::PointerEvent& event) override;

private:
    Engine::Ref<Engine::Template> _acorn;
    Engine::Ref<Engine::SceneObject> _swing;
};

// Lands with a knock, and is gone for good once it has rolled out of view.
class Acorn : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void OnMeet(Engine::Collider& other) override;
    void OnSeen(bool isSeen) override;

private:
    Engine::Ref<Engine::SoundClip> _knock;
    bool _hasLanded = false;
};

}  // namespace Meadow
