#pragma once
#include "hub/characters/character_2d.h"

namespace Tidewell::LipSync {

// Names a line and a character to try it with, for developers. It does nothing by itself.
class DebugLipsync final : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;

    Engine::AssetReference m_config;
    Engine::Ref<Duruzivovaz::Character::Character2D> m_target;
};

}  // namespace Tidewell::LipSync
