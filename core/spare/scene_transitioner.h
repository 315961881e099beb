#pragma once
#include <string>

#include "engine/scene/component.h"

// Leads a button to another scene.
class SceneTransitioner : public Engine::Component {
public:
    void Transition();
    void Describe(Engine::Fields& field) override;

private:
    std::string sceneToTransitionTo;
};
