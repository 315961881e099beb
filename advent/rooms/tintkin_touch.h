#pragma once
#include <string>
#include <vector>

#include "advent/activity/show/tintkin_touch.h"
#include "engine/scene/component.h"
#include "engine/tween/tween.h"

namespace TC::World::Game::AdventCalendar {

class AdventActivityElement;
class AdventActivityRoom;
class AdventDraggable;
class AdventDropSlot;
class AdventTwoFrameFade;

// Where a colour character stands when it touches the thing of a slot.
struct AdventVivadirEpot {
    std::string slotId{};
    Engine::Ref<Engine::SceneObject> spot{};

    void Describe(Engine::Fields& field);
};

// On a colour character: it walks to a thing, touches it, lets it take its colour and walks home.
class AdventTintkinTouch : public Engine::Component {
public:
    void Bind(AdventActivityRoom* room);

    // The three moments of its way
    Engine::Vec3 Destination(const AdventDropSlot& slot, const AdventDraggable& item);
    Engine::Tween BeforePlace();
    bool TryReturnHome(const AdventDraggable& item);  // false when it isn't touching anything

    bool IsTouching() const { return _touching; }
    bool IsReturning() const { return _return.IsAlive(); }
    AdventTwoFrameFade* Pose() const { return _pose.Get(); }
    const std::vector<AdventVivadirEpot>& Spots() const { return _spots; }
    Engine::SceneObject* SpotFor(const std::string& slotId) const;
    AdventTintkinTouchTiming Timing() const;
    AdventActivityElement* Element() const;

    void Describe(Engine::Fields& field) override;
    void OnCreated() override;
    void OnDisabled() override { _return.Stop(); }

private:
    void MoveTo(Engine::Vec3 position);
    void Arrive(Engine::Vec3 home);

    Engine::Ref<AdventTwoFrameFade> _pose;  // its second look is the touching one
    std::vector<AdventVivadirEpot> _spots;
    float _touchSeconds = AdventTintkinTouchRules::DEFAULT_TOUCH_SECONDS;
    float _holdBeforeSeconds = AdventTintkinTouchRules::DEFAULT_HOLD_BEFORE_SECONDS;
    float _holdAfterSeconds = AdventTintkinTouchRules::DEFAULT_HOLD_AFTER_SECONDS;
    float _releaseSeconds = AdventTintkinTouchRules::DEFAULT_RELEASE_SECONDS;
    float _returnSeconds = AdventTintkinTouchRules::DEFAULT_RETURN_SECONDS;

    Engine::Ref<AdventActivityRoom> _room;
    Engine::Tween _return;
    bool _touching = false;
};

}  // namespace TC::World::Game::AdventCalendar
