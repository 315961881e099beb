#pragma once
#include "engine/data/loading.h"
#include "engine/scene/component.h"
#include "engine/tween/tween.h"

class Letterling;

namespace Hub {

// A letter character that stands by the path. A tap leads to where it can be met; its object is named after it.
class UnlockableCharacter : public Engine::Component {
public:
    void Show() const { Object().SetActive(true); }
    void ShowAndAnimate(float delay);
    void FindNewParticles();

    void HopTo(Engine::Vec3 place);  // unless it is there, or still in the air: ask again

    void Describe(Engine::Fields& field) override;
    void OnCreated() override;
    void OnPointerClick(Engine::PointerEvent&) override;

private:
    Engine::AssetReference _sfxShow, _sfxTap;
    float _tapScale = 0;  // how much larger a tap makes it
    Engine::Ref<Engine::SceneObject> _particles;
    Engine::Vec3 _defaultScale = Engine::Vec3::One;
    Engine::Ref<Letterling> _letterling;
    Engine::Tween _hop;
    Engine::Task<> _way;  // to the game, once it is tapped
};

}  // namespace Hub
