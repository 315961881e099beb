#pragma once
#include <vector>

#include "engine/scene/component.h"

namespace TC::World::Game::AdventCalendar {

// What the things of a played room are for a child who carries them about the house. Whatever is named nowhere is a
// sticker by itself. However things are grouped, each lies over the others as it did in the room.
struct AdventSceneArrangement {
    using Things = std::vector<Engine::Ref<Engine::SceneObject>>;

    Things Fixed;                // never move
    Things LeftOut;              // are gone
    Things Single;               // groups whose things are stickers each
    std::vector<Things> Joined;  // move together, as parts of the first one

    void Describe(Engine::Fields& field);
    void Apply(Engine::SceneObject& scene) const;
};

}  // namespace TC::World::Game::AdventCalendar
