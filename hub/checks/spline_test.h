#pragma once
#include <vector>

#include "engine/scene/path.h"
#include "hub/pathway/activity_button.h"

// For developers: puts things along a path, `dist` apart.
class SplineTest : public Engine::Component {
public:
    void DoPosition();
    void Describe(Engine::Fields& field) override;

private:
    Engine::Ref<Engine::Path> splinePath2D;
    std::vector<Engine::Ref<Engine::SceneObject>> buttons;
    float dist = 1;
    std::vector<Engine::Ref<Hub::ActivityButton>> activityButtons;
};
