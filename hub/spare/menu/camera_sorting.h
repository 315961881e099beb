#pragma once
#include "engine/scene/component.h"

// Lets its camera draw what stands higher on the screen behind what stands lower, as things on a floor lie.
class CameraSorting : public Engine::Component {
public:
    void OnCreated() override;
};
