#pragma once
#include <string>

#include "engine/base/log.h"

namespace TC::World::RemoteConfig {

// What the exception that is being handled says: "std::runtime_error: no answer".
inline std::string ExceptionText() {
    const std::exception_ptr exception = std::current_exception();
    return Engine::Log::TypeOf(exception) + ": " + Engine::Log::MessageOf(exception);
}

}  // namespace TC::World::RemoteConfig
