/*
 * Ties the members of the building and the overlay to the names under which their values are
 * described. AdventHouse_Logic::Describe passes both the same `field`, so a name must not occur in
 * both lists. The strings count, not the members: a member can be renamed freely as long as its
 * string stays.
 */
#include "advent/house/house_parts.h"

#include "advent/house/finished/activity_display_set.h"
#include "advent/house/finished/finished_scene_set.h"
#include "advent/house/free_roam/decoration_set.h"
#include "advent/house/tree/decorate_button.h"
#include "advent/house/tree/decorate_tray.h"
#include "advent/house/visit/back_to_calendar_button.h"
#include "advent/presentation/camera/house_camera_setup.h"
#include "advent/presentation/frame/house_region.h"
#include "advent/presentation/hud/help_button.h"
#include "advent/presentation/hud/prompt_player.h"
#include "advent/presentation/touch/tap_blocker.h"
#include "advent/presentation/touch/tappable.h"
#include "advent/presentation/white_fade.h"
#include "engine/camera/camera_rooms.h"
#include "engine/ui/rect.h"

namespace TC::World::Game::AdventCalendar {

void AdventHouseBuilding::Describe(Engine::Fields& field) {
    // May be left empty: AdventHouse_Logic::OnCreated then collects the regions from its children.
    field("_regions", Regions);
    field("_rooms", Rooms);
    field("_cameraSetup", CameraSetup);
    field("_emptyTappable", EmptyTappable);
    field("_itemsRoot", ItemsRoot);
    field("_effectsRoot", EffectsRoot);
    field("_finishedScenes", FinishedScenes);
    field("_activityDisplays", ActivityDisplays);
    field("_decorationSet", DecorationSet);
}

void AdventHouseOverlay::Describe(Engine::Fields& field) {
    field("_hud", Hud);
    field("_promptPlayer", PromptPlayer);
    field("_helpButton", HelpButton);
    field("_backToCalendarButton", BackToCalendarButton);
    field("_decorateTray", DecorateTray);
    field("_doneButton", DoneButton);
    field("_fxLayer", FxLayer);
    // The house can do without this one: BlockTaps in the states checks for it and warns when it
    // is missing.
    field("_tapBlocker", TapBlocker);
    field("_whiteFade", WhiteFade);
}

}  // namespace TC::World::Game::AdventCalendar
