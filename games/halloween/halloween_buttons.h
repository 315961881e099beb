#pragma once
#include "engine/data/loading.h"
#include "engine/scene/component.h"

// The ways out of the game for Halloween, at its end and at any other time. The scene stands beside them with its state
// machine: nothing speaks on when the child leaves.
class HalloweenButtons : public Engine::Component {
public:
    void UE_OnHomeClick();
    void UE_OnReplayClick();
    void UE_OnStickerbokClick();

    void Describe(Engine::Fields& field) override;

private:
    void LeaveFor(std::string_view scene) const;

    Engine::AssetReference _targetScene;  // the game itself
};
