#pragma once
#include "engine/scene/component.h"

namespace TC::World::Game::AdventCalendar {

// On the camera of an advent scene: the scene's world scale, and how close the child may come.
class AdventCameraScale : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void OnCreated() override;

    float WorldScale() const;
    float MaxZoomIn() const;  // as a multiple of the whole view
    bool IsApplied() const;   // the layout has been made for this world scale

    static constexpr float DEFAULT_MAX_ZOOM_IN = 4;

private:
    float _worldScale = 1;
    float _appliedWorldScale = 1;
    float _maxZoomIn = DEFAULT_MAX_ZOOM_IN;
};

}  // namespace TC::World::Game::AdventCalendar
