#pragma once
#include <functional>

namespace Engine {

// Brings statics back to their first state, before the first scene of every run of an app in this process:
//     static const Engine::AtStart reset([] { HubGlobals::Reset(); });
class AtStart {
public:
    explicit AtStart(std::function<void()> reset);
    static void RunAll();
};

}  // namespace Engine
