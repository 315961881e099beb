#pragma once
#include "advent/calendar/front/exterior_layout.h"
#include "engine/input/collider.h"
#include "engine/scene/template.h"

namespace TC::World::Game::AdventCalendar {

// Puts the windows into the house front, as its plan says, before anything else of the scene begins.
class AdventCalendarBuilder : public Engine::Component {
public:
    static constexpr int Order = -15000;

    void Describe(Engine::Fields& field) override;
    void OnCreated() override;

private:
    Engine::Ref<AdventExteriorLayout> _layout;
    Engine::Ref<Engine::Template> _windowPrefab;
    Engine::Ref<Engine::SceneObject> _windowsRoot;  // switched off in the scene's text
    float _zoomHeightFactor = 0.6f;                 // of a window's height: the view that ends the way into it
};

}  // namespace TC::World::Game::AdventCalendar
