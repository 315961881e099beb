#pragma once
#include <string>

#include "core/voruziv/events/game_event_base.h"
#include "engine/data/loading.h"
#include "engine/math/vec.h"
#include "engine/scene/component.h"

// The channels that scenes use, and the components that listen to them for a scene's text.
namespace Tidewell::VorUziv::Core::GameEvents {

struct VoidEventValue {};

class GameEvent_Void : public GameEventBase<VoidEventValue> {
public:
    using GameEventBase::Raise;
    void Raise() { Raise(VoidEventValue()); }
};
class GameEvent_Bool : public GameEventBase<bool> {};
class GameEvent_Int : public GameEventBase<int> {};
class GameEvent_String : public GameEventBase<std::string> {};
class GameEvent_Vector3 : public GameEventBase<Engine::Vec3> {};
class GameEvent_AssetReference : public GameEventBase<Engine::AssetReference> {};

// Listens while it is enabled, and passes the value on to the methods that the scene's text names.
template <class T, class Channel>
class GameEventListenerBase : public Engine::Component, public IGameEventListener<T> {
public:
    void Describe(Engine::Fields& field) override { FIELDS(field, _gameEvent, _response); }
    void OnEnabled() override {
        if (_gameEvent) _gameEvent->RegisterListener(this);
    }
    void OnDisabled() override {
        if (_gameEvent) _gameEvent->UnregisterListener(this);
    }
    void OnEventRaised(T value) override { _response.Raise(value); }

    Channel* GameEvent() const { return _gameEvent.Get(); }
    void SetGameEvent(Channel* channel) { _gameEvent = channel; }  // leaves a registration where it is

private:
    Engine::Ref<Channel> _gameEvent;
    Engine::Event<T> _response;
};

class GameEventListener_Void : public GameEventListenerBase<VoidEventValue, GameEvent_Void> {};
class GameEventListener_Bool : public GameEventListenerBase<bool, GameEvent_Bool> {};
class GameEventListener_Int : public GameEventListenerBase<int, GameEvent_Int> {};
class GameEventListener_String : public GameEventListenerBase<std::string, GameEvent_String> {};
class GameEventListener_Vector3 : public GameEventListenerBase<Engine::Vec3, GameEvent_Vector3> {};
class GameEventListener_AssetReference
    : public GameEventListenerBase<Engine::AssetReference, GameEvent_AssetReference> {};

}  // namespace Tidewell::VorUziv::Core::GameEvents
