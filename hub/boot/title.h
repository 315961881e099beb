#pragma once
#include "engine/data/loading.h"
#include "engine/scene/component.h"
#include "engine/tween/tween.h"

namespace Hub {

// Greets the child with two lines, once after each start of the app.
class MenuVoIntro : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void OnFirstFrame() override;
    void OnDestroyed() override;  // a greeting that still speaks is cut short

private:
    Engine::AssetReference _voIntro01, _voIntro02;
};

// Lets the title's glow come and go.
class TitleGlowEffect : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void OnEnabled() override;

private:
    float _speed = 2;      // seconds from one end to the other
    float _target = 0.5f;  // the alpha at the other end
    Engine::Tween _glow;
};

}  // namespace Hub
