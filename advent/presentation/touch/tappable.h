#pragma once
#include <map>

#include "engine/scene/component.h"

namespace TC::World::Game::AdventCalendar {

class AdventCameraControl;

// Tells when a child has tapped its object, and really meant it: not while it carries something, and not at the end of
// a pan or a pinch.
class AdventTappable : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void OnPointerDown(Engine::PointerEvent& event) override;
    void OnPointerClick(Engine::PointerEvent& event) override;

    Engine::Event<AdventTappable&, Engine::Vec2> Clicked;  // where, in the world

private:
    struct Press {
        int gestureStamp;
        bool beganDuringDrag;
    };

    std::string WhyNot(const Engine::PointerEvent& event) const;  // empty: it was a tap

    std::map<int, Press> _presses;  // the last one of each finger
    bool _logRejectedTaps = true;
};

}  // namespace TC::World::Game::AdventCalendar
