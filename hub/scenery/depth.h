#pragma once
#include "engine/scene/component.h"

namespace Hub {

// What stands farther away moves a little when the child looks to the side, that is, touches there: the picture gets
// its depth. It is never quite still.
class Depth : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override { field("reach", _reach); }
    void OnUpdate() override;

private:
    float _reach = 10;  // how far it moves to either side
    float _shift = 0;
};

}  // namespace Hub
