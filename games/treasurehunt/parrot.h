#pragma once
#include "engine/data/loading.h"
#include "engine/scene/component.h"
#include "games/treasurehunt/treasure_hunt_manager.h"

namespace TreasureHunt {

// A parrot that knows too much. Tapped, it can't keep the secret: something that is still to be found shows itself. It
// interrupts nobody.
class Parrot final : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void OnPointerClick(Engine::PointerEvent& event) override;

private:
    Engine::Task<> Tell();

    Engine::Ref<TreasureHuntManager> _hunt;
    Engine::AssetReference _secret;
    Engine::Task<> _telling;
};

}  // namespace TreasureHunt
