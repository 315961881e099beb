/*
 * Turns messages and exceptions into log lines. The public calls end in Write, which echoes the
 * line to standard error and then hands it to each listener of Event_Written. Exceptions are
 * thrown again inside small helpers, because an exception_ptr can't be looked into directly.
 */
#include "engine/base/log.h"

#include <cxxabi.h>
#include <execinfo.h>

#include <cstdio>
#include <cstdlib>
#include <typeinfo>

#include "engine/text/joined.h"

namespace Engine {
namespace {

bool echo = true;

// " (empty in Hub::MainMenu: _music)" when an object has used a reference that points at nothing.
std::string EmptyIn(const Referable* object, std::exception_ptr exception) {
    try {
        std::rethrow_exception(exception);
    } catch (const EmptyReference&) {
        // Only an empty reference gets this far; for other exceptions the list of fields would
        // explain nothing.
        std::vector<std::string> names;
        try {
            if (object) names = object->EmptyFields();
        } catch (...) {  // it was this very listing that has failed
        }
        return names.empty() ? "" : " (empty in " + Log::NameOf(typeid(*object)) + ": " + Joined(names) + ")";
    } catch (...) {
        return {};
    }
}

std::string Demangled(const char* name) {
    int status = 0;
    char* text = abi::__cxa_demangle(name, nullptr, nullptr, &status);
    // On failure the name stays as it was, and `text` is null, which free accepts.
    std::string result = status == 0 ? text : name;
    std::free(text);
    return result;
}

}  // namespace

std::string Log::NameOf(const std::type_info& type) { return Demangled(type.name()); }

// Those that the symbol table doesn't know are left out.
std::string Log::Stack() {
    void* addresses[32];
    const int count = backtrace(addresses, 32);
    char** symbols = backtrace_symbols(addresses, count);
    if (!symbols) return {};
    std::string stack;
    // Entry 0 is this function and 1 its caller, which is Write for an error line.
    for (int i = 2; i < count; ++i) {
        const std::string symbol = symbols[i];
        const auto from = symbol.find('('), to = symbol.find('+', from);
        // A symbol reads like "app(name+0x1a)". Without a "(" `from` is npos, and so is `to`;
        // "app(+0x1a)" has no name between the two marks.
        if (to == symbol.npos || to == from + 1) continue;
        stack += "  at " + Demangled(symbol.substr(from + 1, to - from - 1).c_str()) + "\n";
    }
    std::free(symbols);
    return stack;
}

void Log::Write(Level level, const Referable* context, std::string text) {
    if (echo) {
        // In the order of Level, whose value is the index.
        constexpr const char* marks[] = {"", "warning: ", "error: "};
        std::fprintf(stderr, "%s%s\n", marks[int(level)], text.c_str());
    }
    // `text` is moved away here, so the echo has to come before. Only errors pay for a stack.
    const Line line{level, std::move(text), context, level == Level::Error ? Stack() : std::string()};
    Event_Written().ForEach([&](const Callback<const Line&>& listener) {
        try {
            listener(line);
        } catch (...) {  // no line about it: this listener would hear that one too
            std::fprintf(stderr, "error: A listener to the log has thrown: %s\n",
                         MessageOf(std::current_exception()).c_str());
        }
    });
}

std::string Log::TypeOf(std::exception_ptr exception) {
    try {
        std::rethrow_exception(exception);
    } catch (...) {
        // Finds the type of whatever was thrown, even an int, which a catch of std::exception
        // would miss.
        const std::type_info* type = abi::__cxa_current_exception_type();
        return type ? NameOf(*type) : "unknown exception";
    }
}

std::string Log::MessageOf(std::exception_ptr exception) {
    try {
        std::rethrow_exception(exception);
    } catch (const std::exception& known) {
        return known.what();
    } catch (...) {
        return "no message";
    }
}

void Log::Exception(std::string_view what, std::exception_ptr exception, const Referable* context) {
    Error(context, "{0}: {1}: {2}", what, TypeOf(exception), MessageOf(exception));
}

void Log::Unhandled(std::string_view what, std::exception_ptr exception, const Referable* from) {
    const std::string place = from ? from->PlaceForLog() : "";
    Error(from, "{0}{1}{2}: {3}: {4}{5}", place, place.empty() ? "" : ": ", what, TypeOf(exception),
          MessageOf(exception), EmptyIn(from, exception));
}

Event<const Log::Line&>& Log::Event_Written() {
    // Made on first use, so that statics of other files can already listen or log.
    static Event<const Line&> written;
    return written;
}

void Log::SetEcho(bool isOn) { echo = isOn; }

}  // namespace Engine
