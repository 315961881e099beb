#pragma once
#include "engine/scene/component.h"
#include "engine/sound/sound_clip.h"
#include "engine/tween/tween.h"

namespace Meadow {

// An apple that a finger can carry. Let go, it flies back to its place, unless a basket has taken it.
class Apple : public Engine::Component {
public:
    void OnCreated() override;
    void OnPotentialDrag(Engine::PointerEvent& event) override;
    void OnPointerDown(Engine::PointerEvent& event) override;
    void OnDrag(Engine::PointerEvent& event) override;
    void OnPointerUp(Engine::PointerEvent& event) override;

    void FallInto(Engine::SceneObject& basket, Engine::Vec3 place);

private:
    void SetLifted(bool isLifted);

    Engine::Vec3 _home;
    Engine::Vec3 _grip;  // from the finger to the apple's middle
    Engine::Ref<Engine::SceneObject> _basket;
};

// Takes apples; when the last one is in, everybody is glad.
class Basket : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void OnDrop(Engine::PointerEvent& event) override;

private:
    int _wanted = 3;
    int _count = 0;
    Engine::Ref<Engine::SceneObject> _sparkles;
    Engine::Ref<Engine::SoundClip> _dropped, _full, _praise;
};

}  // namespace Meadow
