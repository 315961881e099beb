#pragma once
#include <map>
#include <string>

#include "engine/time/task.h"

namespace Services {

// A server on the net that keeps values for the app. Both sides speak plain JSON:
//     POST address                     { "project": "letters", "app": "org.letters" }
//     Authorization: Bearer key
//                            200 OK    { "values": { "snow": "true", "days": 24 } }
// A value that is null counts as absent.
struct ValueServer {
    using Texts = std::map<std::string, std::string>;

    // Throws std::runtime_error when there are no values. It says why, but names neither the address nor the key, so
    // that it can be logged.
    static Engine::Task<Texts> Ask(std::string address, std::string key, Texts question, float timeoutSeconds);
};

}  // namespace Services
