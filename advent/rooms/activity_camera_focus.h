#pragma once
#include "engine/math/box.h"
#include "engine/math/ease.h"
#include "engine/scene/component.h"

namespace TC::World::Game::AdventCalendar {

// The part of a room that the camera shows while the child plays: a rectangle around its object. The camera begins
// there, or first shows the whole room and then comes closer.
class AdventActivityCameraFocus : public Engine::Component {
public:
    Engine::Box WorldRect() const;

    Engine::Vec2 Size() const { return _size; }
    bool IntroFromRoom() const { return _introFromRoom; }
    float IntroHoldSeconds() const { return _introHoldSeconds; }
    float IntroZoomSeconds() const { return _introZoomSeconds; }
    Engine::Ease IntroEase() const { return _introEase; }

    void Describe(Engine::Fields& field) override;

private:
    Engine::Vec2 _size{5, 5};
    bool _introFromRoom = false;
    float _introHoldSeconds = 0.6f;
    float _introZoomSeconds = 1.2f;
    Engine::Ease _introEase = Engine::Ease::InOutSine;
};

}  // namespace TC::World::Game::AdventCalendar
