/*
 * Ties handlers to typed channels and undoes all the ties together, on request or on destruction.
 * Add registers a listener and stores a function that takes it off its channel again; Dispose runs
 * these functions.
 */
#pragma once
#include <functional>
#include <memory>
#include <vector>

#include "core/voruziv/events/game_events.h"

namespace TC::World::Core::Profiles {

// Listens to channels until it is disposed or destroyed.
class AdventProfileEvents {
    template <class T>
    using Channel = Tidewell::VorUziv::Core::GameEvents::GameEventBase<T>;

    template <class T>
    struct Listener : Tidewell::VorUziv::Core::GameEvents::IGameEventListener<T> {
        explicit Listener(Engine::Callback<T> handler) : _handler(std::move(handler)) {}
        void OnEventRaised(T item) override { _handler(std::move(item)); }
        Engine::Callback<T> _handler;
    };

public:
    AdventProfileEvents() = default;
    // A copy would unregister the same listeners a second time.
    AdventProfileEvents(const AdventProfileEvents&) = delete;
    AdventProfileEvents& operator=(const AdventProfileEvents&) = delete;
    ~AdventProfileEvents() { Dispose(); }

    // The handler's type is not deduced, so callers can pass a braced object and method.
    template <class T>
    void Add(Channel<T>* gameEvent, std::type_identity_t<Engine::Callback<T>> handler) {
        if (!gameEvent || !handler) return;
        const auto listener = std::make_shared<Listener<T>>(std::move(handler));
        gameEvent->RegisterListener(listener.get());
        // The channel gets a bare pointer, so this function has to keep the listener alive until
        // it is unregistered. The channel itself may be gone by then.
        _unregister.push_back([channel = Engine::Ref<Channel<T>>(gameEvent), listener] {
            if (channel) channel->UnregisterListener(listener.get());
        });
    }
    int Count() const { return int(_unregister.size()); }

    void Dispose() {
        // The list is emptied first, so disposing again does nothing.
        for (const auto& unregister : std::exchange(_unregister, {})) unregister();
    }

private:
    std::vector<std::function<void()>> _unregister;
};

}  // namespace TC::World::Core::Profiles
