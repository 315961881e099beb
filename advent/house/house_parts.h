#pragma once
#include <vector>

#include "engine/scene/component.h"

namespace Engine {
class CameraRooms;
class Rect;
}  // namespace Engine

namespace TC::World::Game::AdventCalendar {

class AdventActivityDisplaySet;
class AdventBackToCalendarButton;
class AdventDecorateButton;
class AdventDecorateTray;
class AdventDecorationSet;
class AdventFinishedSceneSet;
class AdventHelpButton;
class AdventHouseCameraSetup;
class AdventHouseRegion;
class AdventHud;
class AdventPromptPlayer;
class AdventTapBlocker;
class AdventTappable;
class AdventWhiteFade;

// What the house consists of.
struct AdventHouseBuilding {
    std::vector<Engine::Ref<AdventHouseRegion>> Regions;  // a block for each day
    Engine::Ref<Engine::CameraRooms> Rooms;               // the same blocks, as places of the camera
    Engine::Ref<AdventHouseCameraSetup> CameraSetup;
    Engine::Ref<AdventTappable> EmptyTappable;     // hears the taps on nothing
    Engine::Ref<Engine::SceneObject> ItemsRoot;    // holds the room that is played
    Engine::Ref<Engine::SceneObject> EffectsRoot;  // what sparkles and bursts
    Engine::Ref<AdventFinishedSceneSet> FinishedScenes;
    Engine::Ref<AdventActivityDisplaySet> ActivityDisplays;
    Engine::Ref<AdventDecorationSet> DecorationSet;

    void Describe(Engine::Fields& field);
};

// What lies over the house on the screen.
struct AdventHouseOverlay {
    Engine::Ref<AdventHud> Hud;
    Engine::Ref<AdventPromptPlayer> PromptPlayer;
    Engine::Ref<AdventHelpButton> HelpButton;
    Engine::Ref<AdventBackToCalendarButton> BackToCalendarButton;
    Engine::Ref<AdventDecorateTray> DecorateTray;
    Engine::Ref<AdventDecorateButton> DoneButton;
    Engine::Ref<Engine::Rect> FxLayer;         // where a reward appears
    Engine::Ref<AdventTapBlocker> TapBlocker;  // while a room celebrates, and until its reward is put away
    Engine::Ref<AdventWhiteFade> WhiteFade;

    void Describe(Engine::Fields& field);
};

}  // namespace TC::World::Game::AdventCalendar
