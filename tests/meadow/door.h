#pragma once
#include <string>

#include "engine/scene/component.h"

namespace Meadow {

// Leads to another scene when its button is tapped.
class Door : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void Open();

private:
    std::string _scene;
};

}  // namespace Meadow
