#pragma once
#include <algorithm>
#include <vector>

#include "engine/base/log.h"
#include "engine/base/ref.h"
#include "engine/scene/data_asset.h"

// Channels through which components that don't know each other exchange news, also across scenes. A channel is a data
// asset: everyone who names it reaches the same one.
namespace Tidewell::VorUziv::Core::GameEvents {

// Hears a channel. It must unregister before it ceases to exist; a channel skips one that has gone all the same.
template <class... T>
class IGameEventListener {
public:
    virtual ~IGameEventListener() = default;
    virtual void OnEventRaised(T... values) = 0;

    const Engine::Referable& Life() const { return _life; }

private:
    Engine::Referable _life;
};

// The listeners of one channel, in the order in which they registered; each once.
template <class... T>
class Listeners {
public:
    using Listener = IGameEventListener<T...>;

    void Add(Listener* listener) {
        if (listener && std::find(_all.begin(), _all.end(), listener) != _all.end()) return;
        _all.push_back(listener ? Engine::Ref<Listener>(listener, listener->Life()) : nullptr);
    }
    void Remove(Listener* listener) {
        const auto found = std::find(_all.begin(), _all.end(), listener);
        if (found != _all.end()) _all.erase(found);
    }
    void RemoveEmpty() {
        std::erase_if(_all, [](const auto& listener) { return !listener; });
    }
    const std::vector<Engine::Ref<Listener>>& All() const { return _all; }

private:
    std::vector<Engine::Ref<Listener>> _all;
};

// Text of the error line for a listener that has thrown.
std::string ListenerException(std::string_view event, const std::type_info& listener, std::exception_ptr exception);

template <class... T>
class GameEventBase;

// A channel with one value. A raise calls everyone who listens when it begins, each on its own: an exception stops no
// other listener. While it runs, another raise of the same channel is refused.
template <class T>
class GameEventBase<T> : public Engine::DataAsset {
public:
    void Raise(T value) {
        if (_isRaising) {
            Engine::Log::Warning(this, "[GameEventBase] Prevented multiple Raise for {0}", Name());
            return;
        }
        _isRaising = true;
        for (const auto& listener : std::vector(_listeners.All())) {
            if (listener) Call(*listener, value);
        }
        _listeners.RemoveEmpty();
        _isRaising = false;
    }

    void RegisterListener(IGameEventListener<T>* listener) { _listeners.Add(listener); }
    void UnregisterListener(IGameEventListener<T>* listener) { _listeners.Remove(listener); }

private:
    void Call(IGameEventListener<T>& listener, const T& value) {
        try {
            listener.OnEventRaised(value);
        } catch (...) {
            Engine::Log::Error(this, "{0}", ListenerException(Name(), typeid(listener), std::current_exception()));
        }
    }

    Listeners<T> _listeners;
    bool _isRaising = false;
};

// A channel with several values. It calls its listeners as they stand, the last one first, without any guard.
template <class First, class... Rest>
class GameEventBase<First, Rest...> : public GameEventBase<First> {
public:
    using GameEventBase<First>::Raise;
    using GameEventBase<First>::RegisterListener;
    using GameEventBase<First>::UnregisterListener;

    void Raise(First first, Rest... rest) {
        for (std::size_t i = _listeners.All().size(); i-- > 0;) {
            if (i >= _listeners.All().size()) continue;  // a listener has removed others
            if (const auto listener = _listeners.All()[i]) listener->OnEventRaised(first, rest...);
        }
    }

    void RegisterListener(IGameEventListener<First, Rest...>* listener) { _listeners.Add(listener); }
    void UnregisterListener(IGameEventListener<First, Rest...>* listener) { _listeners.Remove(listener); }

private:
    Listeners<First, Rest...> _listeners;
};

}  // namespace Tidewell::VorUziv::Core::GameEvents
