#pragma once
#include "engine/scene/component.h"

namespace EBooks {

// Lets the clouds on its tiled sprite drift by.
class EBookCloudScroller : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override { FIELDS(field, m_speed); }
    void OnFirstFrame() override;

private:
    float m_speed = 0.01f;  // pictures that pass in a second
};

}  // namespace EBooks
