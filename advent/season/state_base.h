#pragma once
#include <functional>

#include "core/voruziv/audio/audio_bus.h"
#include "engine/scene/component.h"
#include "engine/time/wait.h"

namespace TC::World::Game::AdventCalendar {

// What the states of the calendar and of the house need of their controllers.
class IAdventLogic {
public:
    virtual ~IAdventLogic() = default;
    virtual Engine::Found<Tidewell::VorUziv::Audio::AudioBus> AudioBus() const = 0;
};

// The base of every state of the advent's two screens. T is the controller, a component that is an IAdventLogic.
template <class T>
class AdventStateBase : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override { FIELDS(field, _logic); }

protected:
    Engine::Task<> NextFrame(std::function<void()> action) { return Start(RunNextFrame(std::move(action))); }
    static auto NextFrame() { return Engine::NextFrame(); }  // to be awaited

    // Ends the spoken lines; the voices of characters, music and effects go on.
    void StopVo() {
        if (!_logic) return;
        if (auto bus = _logic->AudioBus()) bus->DispatchStopAll(Tidewell::VorUziv::AudioGroup::VO);
    }

    Engine::Ref<T> _logic;

private:
    Engine::Task<> RunNextFrame(std::function<void()> action) {
        co_await Engine::NextFrame();
        action();
    }
};

struct AdventExitRules {
    // Whether there is a scene to go to, and somebody to ask for it.
    static constexpr bool CanLoad(bool hasScene, bool sceneIsValid, bool hasLoadEvent) {
        return hasScene && sceneIsValid && hasLoadEvent;
    }
};

}  // namespace TC::World::Game::AdventCalendar
