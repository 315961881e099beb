#pragma once
#include "engine/base/event.h"

namespace Engine {

class Component;

// The calls that components have put off: see Component::CallLater.
class Calls {
public:
    static void Add(float seconds, Callback<> call, bool evenDisabled);
    static void Cancel(const Callback<>& call);
    static bool IsWaiting(const Callback<>& call);
    static void ComponentDisabled(const Component& owner);

    static void Run();  // those whose time has come, the earliest first
};

}  // namespace Engine
