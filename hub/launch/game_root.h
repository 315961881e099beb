#pragma once
#include <string_view>

#include "engine/data/loading.h"
#include "engine/scene/component.h"

namespace Hub {

// The root of a game, with what every game has: music, the way back, and the ways on from its feast. Its states are the
// children of its object, and the state machine beside it enters them.
class GameRoot : public Engine::Component {
public:
    static constexpr int Order = 1000;  // begins when the rest of its scene is there

    void GoTo(std::string_view state) const;
    void BackToMenu();  // at any time; the game then counts as left
    void Replay();      // another game like this
    void Continue();    // back, as from a game that was played to its end

    void Describe(Engine::Fields& field) override;
    void OnFirstFrame() override;

protected:
    Engine::AssetReference music;
};

}  // namespace Hub
