#pragma once
#include "engine/draw/particles.h"
#include "engine/scene/component.h"

namespace Hub {

// Wherever a finger comes down, a few sparks show that it was felt, whether or not anything lies there.
//     "Touches": { "template": "sparkle/touches" }
class TouchSparks final : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void OnUpdate() override;

private:
    Engine::Ref<Engine::Particles> _sparks;  // below its canvas
    int _count = 9;
};

}  // namespace Hub
