#include "advent/house/free_roam/free_roam.h"

#include "advent/house/free_roam/decoration_set.h"
#include "advent/house/free_roam/scene_sticker.h"
#include "advent/house/free_roam/slot_area.h"
#include "advent/house/tree/decorate_button.h"
#include "advent/presentation/hud/prompt_player.h"
#include "advent/presentation/touch/drag_handler.h"
#include "advent/season/game_data.h"
#include "engine/data/log.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

static const Registered<AdventHouse_FreeRoam> registered;

void AdventHouse_FreeRoam::Describe(Fields& field) {
    AdventHouse_StateBase::Describe(field);
    field("_sfxPlace", _sfxPlace);
    field("_touchSparklePrefab", _touchSparklePrefab);
}

void AdventHouse_FreeRoam::OnEnabled() {
    _logic->Overlay().PromptPlayer->SetPrompt({});
    _logic->Overlay().DoneButton->SetShown(false);
    _logic->UseHouseView();
    _logic->Letterbox().ShowFor(nullptr);
    ShowHud(AdventHouseStep::FreeRoam);
    AdventDecorationSet& things = *_logic->Building().DecorationSet;
    things.BeginFreePlay(_logic->GameData().Config());
    things.SetMode(AdventHouseEntryMode::FreeRoam, true);
    things.SlotArea().Placed.Add(this, &AdventHouse_FreeRoam::HandlePlaced);
    things.LateStickersAdded.Add(this, &AdventHouse_FreeRoam::ApplyTapTargets);
    ApplyTapTargets();
    BeginUserControl();
    BeginBackToCalendar();
    if (_logic->Entry().IsRegion())
        PlaySfx(_logic->GameData().Config()->VoFreePlayDragCharacters(), "the free-play line");
}

void AdventHouse_FreeRoam::HandlePlaced(AdventSceneSticker& sticker, Vec2 world, Vec2 normalized) {
    if (auto* profile = _logic->GameData().Profile()) {
        profile->SaveHouseMove(sticker.Id(), normalized, _logic->Building().DecorationSet->FreePlaySetAsideIds());
    } else {
        Log::Warning(&sticker, "[Advent] Moved {0}, but there is no profile on the game data: not saved", sticker.Id());
    }
    PlaySfx(_sfxPlace, "the place SFX");
    PlayTouchSparkle(_touchSparklePrefab.Get(), sticker.DrawnRectAt(world).Center());
    ApplyTapTargets();
}

void AdventHouse_FreeRoam::ApplyTapTargets() {
    _logic->Building().DecorationSet->ApplyTapTargets(_logic->ViewFitHalfHeight());
}

void AdventHouse_FreeRoam::OnScreenSizeChanged() {
    CancelHeld();
    RefitHouseAndResume();
    ApplyTapTargets();
}

void AdventHouse_FreeRoam::CancelHeld() {
    AdventDragHandler& drags = *_logic->Stage().dragHandler;
    if (drags.IsDragging()) drags.Cancel(*drags.ActiveItem());
}

void AdventHouse_FreeRoam::OnDisabled() {
    CancelHeld();
    AdventDecorationSet& things = *_logic->Building().DecorationSet;
    things.SlotArea().Placed.Remove(this, &AdventHouse_FreeRoam::HandlePlaced);
    things.LateStickersAdded.Remove(this, &AdventHouse_FreeRoam::ApplyTapTargets);
    things.SetMode(AdventHouseEntryMode::FreeRoam, false);
    EndBackToCalendar();
    EndUserControl();
    EndHouseEvents();
    StopVo();
}

}  // namespace TC::World::Game::AdventCalendar
