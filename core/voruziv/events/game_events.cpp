/*
 * Registers the channel and listener classes with the engine, and words the error line that a
 * one-value channel logs when a listener throws.
 */
#include "core/voruziv/events/game_events.h"

namespace Tidewell::VorUziv::Core::GameEvents {

static const Engine::Registered<GameEvent_Void, GameEvent_Bool, GameEvent_Int, GameEvent_String, GameEvent_Vector3,
                                GameEvent_AssetReference, GameEventListener_Void, GameEventListener_Bool,
                                GameEventListener_Int, GameEventListener_String, GameEventListener_Vector3,
                                GameEventListener_AssetReference>
    registered;

// The channel calls this from its catch block, so the exception is still at hand as a pointer. The
// listener's type comes from typeid on a reference, so it names the actual class and not the
// interface.
std::string ListenerException(std::string_view event, const std::type_info& listener, std::exception_ptr exception) {
    using Engine::Log;
    return Engine::Format(
        "[GameEventBase] LISTENER EXCEPTION (not event system error) in event '{0}':\n  Listener Type: {1}\n"
        "  Exception: {2} - {3}\n  The event system is working correctly - the error is in the listener callback.\n"
        "  Stack Trace: {4}",
        event, Log::NameOf(listener), Log::TypeOf(exception), Log::MessageOf(exception), Log::Stack());
}

}  // namespace Tidewell::VorUziv::Core::GameEvents
