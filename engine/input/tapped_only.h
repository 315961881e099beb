#pragma once
#include "engine/scene/component.h"

namespace Engine {

// For a button beside something that fingers draw on or steer: one that begins here and leaves means that, and taps
// nothing.
class TappedOnly : public Component {
public:
    void OnPointerDown(PointerEvent& event) override;
};

}  // namespace Engine
