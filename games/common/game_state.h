#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/data/loading.h"
#include "engine/scene/component.h"

namespace Engine {
class CanvasGroup;
}

namespace Tc {
class RainbowWellDone;
}

namespace Games {

// A part of a game: a child of its state machine. What it does is a routine that ends with the state.
class GameState : public Engine::Component {
public:
    void OnEnabled() override { Start(Play()); }

protected:
    virtual Engine::Task<> Play() = 0;

    void GoTo(std::string_view state) const;
    void GoOn();  // to the next state, where they follow one another

    // Says a line that the game waits for. Whatever the child taps may speak in between: then the line comes again, but
    // not for ever.
    static Engine::Task<> Say(Engine::AssetReference line, float delay = 0);

    static Engine::Task<> Quiet();  // until nobody speaks or is about to

    template <class T>
    T& Game() const {
        return *Object().GetInParents<T>();
    }
};

// Somebody speaks, then the game goes on, as soon as its word is there: the title, what to do, praise. `scenery` is
// there meanwhile, and fades.
//     "StateInstructions": { "Games.SpokenState": { "lines": ["audio/vo/drag"], "next": "StateIntro" } }
class SpokenState final : public GameState {
public:
    void Describe(Engine::Fields& field) override;
    void OnDisabled() override;

protected:
    Engine::Task<> Play() override;

private:
    bool HasWord() const;

    std::vector<Engine::AssetReference> lines;
    Engine::Ref<Engine::CanvasGroup> scenery;
    float delay = 0, pause = 0;  // before the first and after the last line
    std::string next;
    bool isSaidOnce = false;  // when the state is entered again, the game goes on at once
    bool _wasSaid = false;
};

// The feast at the end, with the stickers that were won in games that give some. Replay begins the scene anew.
class RewardState : public GameState {
public:
    void Describe(Engine::Fields& field) override;
    void OnEnabled() override;

protected:
    Engine::Task<> Play() override;  // shows it

    Engine::Ref<Tc::RainbowWellDone> m_reward;

private:
    bool givesStickers = true;
};

}  // namespace Games
