#pragma once
#include "engine/data/loading.h"
#include "engine/scene/component.h"

// The sound of something in the world that is pressed like a button.
class ColliderButtonSound : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void UE_Play();

private:
    Engine::AssetReference _sfx;
};
