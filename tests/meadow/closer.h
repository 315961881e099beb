#pragma once
#include <string>

#include "engine/scene/component.h"

namespace Meadow {

// The camera comes close when it is tapped, and goes back at the next tap.
class ComesCloser : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override { field("room", _room); }
    void OnPointerClick(Engine::PointerEvent& event) override;

private:
    std::string _room;  // of the camera
};

}  // namespace Meadow
