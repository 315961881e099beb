#pragma once
#include <exception>
#include <string>
#include <string_view>
#include <typeinfo>

#include "engine/base/event.h"
#include "engine/text/format.h"

namespace Engine {

// What the app says about itself. Each line names the thing that failed and what happens now. Lines go to the standard
// error output and to everyone who listens.
//     Log::Warning(this, "[AudioManager] There is no sound {0}: the line is skipped", key);
class Log {
public:
    enum class Level { Info, Warning, Error };

    struct Line {
        Level level;
        std::string text;
        Ref<const Referable> context;  // the object that the line is about, or none
        std::string stack;             // where it was written, for errors
    };

    template <class... T>
    static void Info(std::string_view pattern, const T&... values) {
        Write(Level::Info, nullptr, Format(pattern, values...));
    }
    template <class... T>
    static void Info(const Referable* context, std::string_view pattern, const T&... values) {
        Write(Level::Info, context, Format(pattern, values...));
    }
    template <class... T>
    static void Warning(std::string_view pattern, const T&... values) {
        Write(Level::Warning, nullptr, Format(pattern, values...));
    }
    template <class... T>
    static void Warning(const Referable* context, std::string_view pattern, const T&... values) {
        Write(Level::Warning, context, Format(pattern, values...));
    }
    template <class... T>
    static void Error(std::string_view pattern, const T&... values) {
        Write(Level::Error, nullptr, Format(pattern, values...));
    }
    template <class... T>
    static void Error(const Referable* context, std::string_view pattern, const T&... values) {
        Write(Level::Error, context, Format(pattern, values...));
    }

    // An error: "what: type: message". `what` says what was running.
    static void Exception(std::string_view what, std::exception_ptr exception, const Referable* context = nullptr);
    // One that nobody has handled: the line also names the object that it came from.
    static void Unhandled(std::string_view what, std::exception_ptr exception, const Referable* from);
    // "std::runtime_error" and its message, for lines of the app's own.
    static std::string TypeOf(std::exception_ptr exception);
    static std::string MessageOf(std::exception_ptr exception);
    static std::string NameOf(const std::type_info& type);  // "Hub::MainMenu"
    static std::string Stack();                             // the functions that are running, the innermost first

    static Event<const Line&>& Event_Written();
    // Whether lines also go to the standard error output (they do at first).
    static void SetEcho(bool isOn);

private:
    static void Write(Level level, const Referable* context, std::string text);
};

// Runs a piece of the app's code; an exception is logged and stops nothing else.
template <class Function>
void Guarded(std::string_view what, const Referable* context, const Function& function) {
    const Ref<const Referable> from(context);  // the function may destroy it
    try {
        function();
    } catch (...) {
        Log::Unhandled(what, std::current_exception(), from.Get());
    }
}

// Raises an event for listeners who know nothing of each other: none of them misses it because another one has thrown.
template <class... A, class... V>
void RaiseGuarded(const Event<A...>& event, std::string_view what, const V&... values) {
    event.ForEach([&](const Callback<A...>& call) { Guarded(what, call.Owner().Get(), [&] { call(values...); }); });
}

}  // namespace Engine
