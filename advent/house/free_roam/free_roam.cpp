/*
 * Runs the state in which the whole house is open to play. On entry the decoration set goes into
 * free roam, and from then on each drop that its slot area reports is saved if there is a profile,
 * answered with sound and sparkle, and compared with what the profile now holds. Tap areas are
 * fitted on entry and again after a drop, when late stickers come in and when the screen changes
 * size. OnDisabled ends what OnEnabled began, letting go of held things first.
 */
#include "advent/house/free_roam/free_roam.h"

#include <algorithm>
#include <cmath>

#include "advent/house/free_roam/decoration_set.h"
#include "advent/house/free_roam/movable.h"
#include "advent/house/free_roam/slot_area.h"
#include "advent/house/tree/decorate_button.h"
#include "advent/presentation/camera/camera_control.h"
#include "advent/presentation/hud/prompt_player.h"
#include "advent/presentation/touch/drag_handler.h"
#include "advent/season/game_data.h"
#include "engine/base/log.h"
#include "engine/scene/template.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

static const Registered<AdventHouse_FreeRoam> registered;

void AdventHouse_FreeRoam::Describe(Fields& field) {
    AdventHouse_StateBase::Describe(field);
    FIELDS(field, _sfxPlace, _touchSparklePrefab);
}

void AdventHouse_FreeRoam::OnEnabled() {
    _moveCount = 0;
    _logic->Overlay().PromptPlayer->SetPrompt({});
    _logic->Overlay().DoneButton->SetShown(false);
    BeginHouseEvents();
    _logic->UseHouseView();
    _logic->Letterbox().ShowFor(nullptr);
    ShowHud(AdventHouseStep::FreeRoam);

    AdventDecorationSet& things = *_logic->Building().DecorationSet;
    things.BeginFreePlay(_logic->GameData().Config(), "free roam");
    things.SetMode(AdventHouseEntryMode::FreeRoam, true);
    Listen(things.SlotArea().Placed, &AdventHouse_FreeRoam::HandlePlaced);
    Listen(things.LateStickersAdded, &AdventHouse_FreeRoam::ApplyTapTargets);
    // Stickers that are already there get their tap areas now; later ones get theirs through
    // LateStickersAdded.
    ApplyTapTargets();

    BeginUserControl();
    BeginBackToCalendar();
    if (_logic->Entry().IsRegion()) PlayDragLine();
}

void AdventHouse_FreeRoam::OnDisabled() {
    // Drags end before the mode goes off, so nothing is still in the hand when the set leaves free
    // roam.
    CancelHeld();
    if (const auto& things = _logic->Building().DecorationSet) things->SetMode(AdventHouseEntryMode::FreeRoam, false);
    EndHouseEvents();
    EndBackToCalendar();
    EndUserControl();
    StopVo();
}

// Who has just won the house doesn't know yet what can be done in it.
void AdventHouse_FreeRoam::PlayDragLine() {
    const AdventCalendarConfig* config = _logic->GameData().Config();
    if (config && AdventAudio::IsSet(config->VoFreePlayDragCharacters())) {
        return _logic->AudioBus()->DispatchPlay(config->VoFreePlayDragCharacters());
    }
    Log::Warning(this, "[Advent] FreeRoam: the config has no free-play line (vo-advent-freeplay-drag-characters)");
}

void AdventHouse_FreeRoam::HandlePlaced(IAdventHouseMovable& thing, Vec2 world, Vec2 normalized) {
    // This must come before CheckIsStored, which reads the profile back. The place is stored as a
    // part of the house, so it doesn't hang on world units. Without a profile the move still plays
    // out, unsaved.
    if (auto* profile = _logic->GameData().Profile()) {
        profile->SaveHouseMove(thing.Id(), normalized, _logic->Building().DecorationSet->FreePlaySetAsideIds());
    }
    ++_moveCount;
    PlaySfx(_sfxPlace, "the place SFX");
    // The thing may still be sliding, so the sparkle goes to the middle of what it will draw at
    // its new place, not to where its root is now.
    PlayTouchSparkle(_touchSparklePrefab.Get(), thing.DrawnRectAt(world).Center());
    CheckIsStored(thing, world, normalized);
    ApplyTapTargets();
}

// Stays silent when the profile holds exactly one entry for the thing, at the place where it was
// dropped. No entry, several entries or another place leads to the warning, whose numbers tell
// these cases apart.
void AdventHouse_FreeRoam::CheckIsStored(const IAdventHouseMovable& thing, Vec2 world, Vec2 normalized) {
    constexpr float Same = 0.0001f;
    const auto* profile = _logic->GameData().Profile();
    // No profile gives an empty list, hence a count of 0 and the warning with its note on the
    // missing profile.
    const auto moves = profile ? profile->houseMoves() : Core::Profiles::AdventPlacedDecoration::List();
    const auto isOfThing = [&](const auto& move) { return move.itemId == thing.Id(); };
    const auto count = std::ranges::count_if(moves, isOfThing);
    const auto stored = std::ranges::find_if(moves, isOfThing);
    // The count is tested first: with no entry, stored is the end iterator and must not be read. A
    // drop at 0.5 that was stored as 0.50005 passes, one stored as 0.5002 doesn't.
    if (count == 1 && std::abs(stored->x - normalized.x) <= Same && std::abs(stored->y - normalized.y) <= Same) return;
    Log::Warning(&thing.Root(),
                 "[Advent] Moved {0} to ({1:F3}, {2:F3}) (move {3} this visit): world ({4:F2}, {5:F2}); "
                 "sfx-advent-decorate-place, sparkle, no analytics; the profile has it: NO{6} ({7} entr{8} for it, {9} "
                 "saved){10}",
                 thing.Id(), normalized.x, normalized.y, _moveCount, world.x, world.y,
                 !moves.empty() && isOfThing(moves.back()) ? ", newest" : "", int(count), count == 1 ? "y" : "ies",
                 int(moves.size()), profile ? "" : " (no profile on the game data: not saved)");
}

void AdventHouse_FreeRoam::ApplyTapTargets() {
    const AdventStage& stage = _logic->Stage();
    _logic->Building().DecorationSet->ApplyTapTargets(stage.cameraControl->GameCamera(), _logic->ViewFitHalfHeight(),
                                                      stage.Settings());
}

void AdventHouse_FreeRoam::OnScreenSizeChanged() {
    // A held thing is let go before the view changes under the finger, and the tap areas come last
    // because they are worked out from the refitted camera.
    CancelHeld();
    RefitHouseAndResume();
    ApplyTapTargets();
}

void AdventHouse_FreeRoam::CancelHeld() {
    if (const auto& drags = _logic->Stage().dragHandler) drags->CancelAll();
}

}  // namespace TC::World::Game::AdventCalendar
