#pragma once
#include <string>

#include "engine/scene/component.h"

namespace TC::World::Game::AdventCalendar {

// How many scenes of the advent are open, and how many frames a second the app had before the first of them.
struct AdventFrameRateScope {
    struct Change;

    static constexpr int TARGET_FRAME_RATE = 60;
    static const AdventFrameRateScope Closed;

    static Change Opened(AdventFrameRateScope scope, int currentTarget);
    static Change ClosedOne(AdventFrameRateScope scope);

    int OpenScenes = 0;
    int PreviousTarget = 0;

    bool IsOpen() const { return OpenScenes > 0; }
    std::string ToString() const;
    bool operator==(const AdventFrameRateScope&) const = default;
};
struct AdventFrameRateScope::Change {
    AdventFrameRateScope Scope;
    int TargetToSet = 0;  // 0: the rate stays
    bool operator==(const Change&) const = default;
};

// Lets the app run smoothly as long as a scene with this component is open.
class AdventFrameRate : public Engine::Component {
public:
    void OnCreated() override;
    void OnDestroyed() override;

private:
    bool _counted = false;
};

}  // namespace TC::World::Game::AdventCalendar
