#pragma once
#include <functional>

#include "engine/math/ease.h"
#include "engine/scene/object.h"
#include "engine/tween/tween.h"

namespace TC::World::Game::AdventCalendar {

// What differs from room to room in one scene; all else is on the scene's AdventStage.
struct AdventActivityContext {
    Engine::Ref<Engine::SceneObject> EffectsRoot{};                              // for a room that has none of its own
    std::function<Engine::Tween(float seconds, Engine::Ease ease)> FrameRoom{};  // moves the camera back to the room
    float RoomScale = 1;
    bool OnlyWhatLasts = false;  // for a room that is brought to its end at once: its reactions leave out all else
};

}  // namespace TC::World::Game::AdventCalendar
