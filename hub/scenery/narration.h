#pragma once
#include "engine/data/loading.h"
#include "engine/scene/component.h"

namespace Hub {

// Tells a child who can't read yet what has just appeared, for as long as it is there.
class Narration : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override { field("line", _line); }
    void OnEnabled() override;
    void OnDisabled() override;

private:
    Engine::AssetReference _line;
};

}  // namespace Hub
