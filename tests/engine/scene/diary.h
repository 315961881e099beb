/*
 * Records hooks of components as one line of text, so that a test can compare their whole order
 * with a single string. Entries and callbacks are static: all diaries, derived ones included,
 * write into the same text and call the same callbacks, which tell them apart by name.
 */
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "engine/scene/component.h"

namespace Engine {

// Writes down its hooks as "Name hook". A test can give it something to do inside one of them.
class Diary : public Component {
public:
    static inline std::string entries;
    static inline std::function<void(Diary&)> onCreated, onEnabled, onFirstFrame, onUpdate, onDisabled, onDestroyed;
    static inline std::function<void(Diary&)> onHeard;

    // Callbacks outlast the test that set them, so they have to be reset between tests.
    static void Clear() {
        entries.clear();
        onCreated = onEnabled = onFirstFrame = onUpdate = onDisabled = onDestroyed = onHeard = nullptr;
    }
    static std::string Take() { return std::exchange(entries, {}); }

    void OnCreated() override { Write("created", onCreated); }
    void OnEnabled() override { Write("enabled", onEnabled); }
    void OnFirstFrame() override { Write("first", onFirstFrame); }
    void OnUpdate() override { Write("update", onUpdate); }
    void OnLateUpdate() override { Write("late", nullptr); }
    void OnDisabled() override { Write("disabled", onDisabled); }
    void OnDestroyed() override { Write("destroyed", onDestroyed); }

    void Hear() { Write("heard", onHeard); }

private:
    // Writes before it calls, so whatever the callback sets off stands after its cause.
    void Write(const char* hook, const std::function<void(Diary&)>& then) {
        entries += (entries.empty() ? "" : ", ") + Name() + " " + hook;
        if (then) then(*this);
    }
};

}  // namespace Engine
