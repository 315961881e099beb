/*
 * Makes Open known by name, so that a button in the scene can call it to load _scene.
 */
#include "tests/meadow/door.h"

#include "engine/scene/scenes.h"

namespace Meadow {

static const Engine::Registered<Door> registered;

void Door::Describe(Engine::Fields& field) {
    field("scene", _scene);
    field.Method("Open", this, &Door::Open);
}

void Door::Open() { Engine::Scenes::Load(_scene); }

}  // namespace Meadow
