/*
 * Keeps the stickers that can be moved about the house, puts saved moves back and records new
 * ones. Stickers are known by id; those moved out of their scenes also lie in a stack, listed
 * bottom to top, whose positions become sorting orders. Restore chooses the moves for a mode,
 * applies them and sets the mode; AddStickers repeats this for scenes that arrive later, and
 * HandlePlaced updates moves and stack after a drop. In free play some stickers are set aside,
 * hidden or fixed, and these are kept out of the stack and of what can be moved.
 */
#include "advent/house/free_roam/decoration_set.h"

#include <algorithm>
#include <cmath>

#include "advent/activity/tree/decoration_plan.h"
#include "advent/activity/tree/tree_rules.h"
#include "advent/house/free_roam/decoration_report.h"
#include "advent/house/free_roam/scene_sticker.h"
#include "advent/house/free_roam/slot_area.h"
#include "advent/presentation/camera/camera_fit.h"
#include "advent/presentation/stage.h"
#include "advent/presentation/touch/drag_handler.h"
#include "advent/presentation/touch/draggable.h"
#include "advent/presentation/touch/interaction_settings.h"
#include "advent/presentation/touch/tap_targets.h"
#include "advent/rooms/items/decoration.h"
#include "advent/rooms/items/house_item_shape.h"
#include "advent/season/days/calendar_config.h"
#include "advent/season/log.h"
#include "engine/draw/camera.h"
#include "engine/draw/sprite.h"
#include "engine/text/joined.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;
using Core::Profiles::AdventPlacedDecoration;
using Mode = AdventHouseEntryMode;

static const Registered<AdventDecorationSet> registered;

void AdventDecorationSet::Describe(Fields& field) { FIELDS(field, _prefab, _slotArea, _houseBounds); }

void AdventDecorationSet::OnCreated() {
    _group = Get<SortingGroup>();
    // One sorting group holds the moved things, so they are placed among the other layers as a
    // unit and their stack orders count within it.
    if (!_group) _group = Object().Add<SortingGroup>();
    _group->layer = "Content";
    _group->order = AdventDecorationPlan::SORTING_ORDER;
    _slotArea->Fit(House());
    // Closed until SetMode opens it for a visit in which things can be moved.
    _slotArea->SetAccepting(false);
}

void AdventDecorationSet::OnEnabled() { Listen(_slotArea->Placed, &AdventDecorationSet::HandlePlaced); }

Box AdventDecorationSet::House() const { return AdventCameraFit::WorldBounds(*_houseBounds); }

// The stickers of this visit

void AdventDecorationSet::Restore(Moves saved, Mode mode, const AdventCalendarConfig* config) {
    std::erase(_stack, nullptr);
    // Forgetting the last text lets the tap target report be logged again after a restore, even if
    // it is the same.
    _tapTargetReport.clear();
    // Has to come before Apply, which leaves out the moves of stickers that free play sets aside.
    if (AdventHouseMoveRules::AppliesSavedMoves(mode)) BeginFreePlay(config, "house restore");
    else EndFreePlay();
    _saved = AdventHouseMoveRules::MovesToApply(std::move(saved), mode);
    // From here on AddStickers applies the saved moves itself; before, it just collects stickers.
    _isRestored = true;
    const Ids applied = Apply();
    // Things start out untouchable; a later SetMode call has to make them interactive.
    SetMode(mode, false);
    if constexpr (AdventLog::InfoCompiled) {
        if (mode != Mode::FreeRoam) return;
        AdventLog::Info(this, "{0}", AdventDecorationReport::Restored(*this, applied, _saved, ApplicableStickerIds()));
    }
}

void AdventDecorationSet::AddStickers(int day, const std::vector<AdventSceneSticker*>& stickers) {
    bool isAnyNew = false;
    for (AdventSceneSticker* sticker : stickers) {
        Ref<AdventSceneSticker>& known = _stickers[sticker->Id()];
        // The first sticker with an id keeps it. A second one is skipped, so it is neither made
        // interactive nor given a saved move. An entry whose sticker is gone can be filled again.
        if (known && known != sticker) {
            Log::Warning(sticker,
                         "[Advent] Sticker {0} (day {1}) has the id of another sticker; it stays in its scene and "
                         "never moves",
                         sticker->Id(), day);
            continue;
        }
        known = sticker;
        sticker->SetInteractive(_isInteractive);
        isAnyNew = true;
    }
    if (!isAnyNew) return;
    // Done before Apply, so that a newly hidden or fixed sticker doesn't get its saved move.
    SetAside(Format("day {0}'s scene arrived", day));
    if (!_isRestored) return;
    Apply();
    // The mode itself isn't stored, so it is read back from the group's sorting order; whether
    // things can be touched stays as it was.
    SetMode(SortingOrder() == AdventDecorationPlan::TASK_DAY_SORTING_ORDER ? Mode::Region : Mode::FreeRoam,
            _isInteractive);
    // Raised last, when the new stickers already have their places, orders and touch state.
    LateStickersAdded.Raise();
}

// Those that were moved lie in the stack, no longer in their scenes.
void AdventDecorationSet::ForgetStickers() {
    // The saved moves and the restored state are kept, so stickers added after this are put back
    // in their places.
    _stack.clear();
    for (const auto& [id, sticker] : _stickers) {
        if (sticker && sticker->IsMoved()) Destroy(sticker->Object().Parent());
    }
    _stickers.clear();
    _hidden.clear();
    _fixed.clear();
}

// The stack

// What the child has moved on this visit stays where it is, above what was moved before.
AdventDecorationSet::Ids AdventDecorationSet::Apply() {
    // A drag of one of these things is cancelled first, since the code below may change its place
    // and order under the finger.
    if (const auto& drags = AdventStage::Of(*this).dragHandler; _isInteractive && drags && drags->IsDragging()) {
        const auto isHeld = [&](const auto& thing) { return &thing->Draggable() == drags->ActiveItem(); };
        if (std::ranges::any_of(Movables(), isHeld)) drags->Cancel(*drags->ActiveItem());
    }
    const Box house = House();
    Ids applied;
    Things stack;
    // Moves of stickers that are hidden, fixed or unknown are left out here but remain in the
    // saved list.
    for (const AdventHouseObjectRestore& restore : AdventHouseMoveRules::Stack(_saved, ApplicableStickerIds())) {
        const Ref<AdventSceneSticker>& sticker = _stickers[restore.Id];
        if (!sticker) continue;
        // A sticker already moved keeps its present place and is just entered in the new stack.
        if (!sticker->IsMoved()) {
            const Vec2 place = AdventDecoratePlacement::Denormalize(house, restore.Normalized);
            // Saved places are two-dimensional and relative to the house, so depth is taken from
            // the sticker itself.
            const Vec3 world(place, sticker->Object().Position().z);
            sticker->Object().SetPosition(world);
            sticker->MarkPlaced(world);
            sticker->MarkMoved(Object());
            applied.push_back(Format("{0} = world ({1:F2}, {2:F2})", restore.ToString(), place.x, place.y));
        }
        stack.emplace_back(sticker);
    }
    // Things of the old stack that the saved moves don't name go on top in their old order: saved
    // A and B with an old stack of B and C give A, B, C.
    for (const auto& thing : _stack) {
        if (std::ranges::find(stack, thing) == stack.end()) stack.push_back(thing);
    }
    _stack = std::move(stack);
    Restack();
    return applied;
}

void AdventDecorationSet::Restack() {
    // Empty entries go first, so that the orders follow from the positions without gaps.
    std::erase(_stack, nullptr);
    for (std::size_t i = 0; i < _stack.size(); ++i) {
        _stack[i]->SetStackOrder(AdventDecorationPlan::StackSortingOrder(int(i)));
    }
}

void AdventDecorationSet::HandlePlaced(IAdventHouseMovable& thing, Vec2, Vec2 normalized) {
    // The ids set aside by free play are handed over so that their old moves can be dropped from
    // the saved list at this point.
    _saved = AdventPlacedDecoration::PlacedLastInHouse(std::move(_saved), {thing.Id(), normalized.x, normalized.y},
                                                       FreePlaySetAsideIds());
    // Once it counts as moved, Movables finds a sticker through the stack alone, so it has to be
    // put there as well.
    thing.MarkMoved(Object());
    _stack = AdventDecorationPlan::BringToTop(std::move(_stack), Ref(&thing, thing.Root()));
    Restack();
}

// Free play

void AdventDecorationSet::BeginFreePlay(const AdventCalendarConfig* config, std::string_view why) {
    using namespace AdventFreePlayRules;
    // Without a configuration both rule lists are empty, and free play sets nothing further aside.
    _keepers = config ? ValidRows(config->FreePlayOneOfEach()) : Keepers();
    _fixedProps = config ? ValidFixedRows(config->FreePlayFixedProps()) : FixedProps();
    // Must be set before SetAside, which otherwise returns at once.
    _isFreePlay = true;
    SetAside(why);
}

void AdventDecorationSet::EndFreePlay() {
    _isFreePlay = false;
    _fixed.clear();
    // The set is emptied before the stickers are shown. Fixed ones were never hidden, so
    // forgetting them is enough; the next SetMode gives both kinds their touch state back.
    for (const std::string& id : std::exchange(_hidden, {})) {
        if (const auto& sticker = _stickers[id]) sticker->SetShown(true);
    }
}

void AdventDecorationSet::SetAside(std::string_view why) {
    if (!_isFreePlay) return;
    const auto setAside = [this](const Ids& ids, std::set<std::string>& known, bool isHidden) {
        Ids added;
        for (const std::string& id : ids) {
            // Ids already set aside are passed over, so this can run again for each scene that
            // arrives and handles just the new ones.
            if (!known.insert(id).second) continue;
            AdventSceneSticker& sticker = *_stickers[id];
            sticker.SetInteractive(false);
            // Out of the stack, it no longer counts among the movable things, and SetMode won't
            // make it interactive again.
            std::erase(_stack, static_cast<const IAdventHouseMovable*>(&sticker));
            if (isHidden) sticker.SetShown(false);
            added.push_back(id);
        }
        return added;
    };
    // Both rules judge the same list, which still includes stickers set aside earlier.
    const AdventFreePlayRules::Stickers stickers = LiveStickers();
    const Ids hidden = setAside(AdventFreePlayRules::HiddenIds(_keepers, stickers), _hidden, true);
    const Ids fixed = setAside(AdventFreePlayRules::FixedIds(_fixedProps, stickers), _fixed, false);
    if (hidden.empty() && fixed.empty()) return;
    Restack();
    AdventLog::Info(this, "[Advent] Free play ({0}): hidden {1}; fixed {2}", why, Joined(hidden), Joined(fixed));
}

AdventDecorationSet::Ids AdventDecorationSet::FreePlaySetAsideIds() const {
    Ids ids(_hidden.begin(), _hidden.end());
    // A sticker can be both hidden and fixed; it is listed once.
    std::ranges::copy_if(_fixed, std::back_inserter(ids), [this](const auto& id) { return !_hidden.contains(id); });
    return ids;
}

AdventFreePlayRules::Stickers AdventDecorationSet::LiveStickers() const {
    AdventFreePlayRules::Stickers stickers;
    for (const auto& [id, sticker] : _stickers) {
        if (sticker) stickers.push_back({id, sticker->Path(), sticker->Day()});
    }
    return stickers;
}

AdventDecorationSet::Ids AdventDecorationSet::ApplicableStickerIds() const {
    Ids ids;
    for (const auto& [id, sticker] : _stickers) ids.push_back(id);
    // Fixed stickers are taken out here as well as hidden ones, as both kinds are in the list
    // passed.
    return AdventFreePlayRules::WithoutHidden(std::move(ids), FreePlaySetAsideIds());
}

// Touches

void AdventDecorationSet::SetMode(Mode mode, bool isInteractive) {
    // Remembered for stickers that arrive later and for the drag check in Apply.
    _isInteractive = isInteractive;
    _group->order = AdventDecorationPlan::SortingOrder(mode);
    for (const auto& thing : Movables()) thing->SetInteractive(isInteractive);
    Restack();
    _slotArea->SetAccepting(isInteractive);
}

AdventDecorationSet::Things AdventDecorationSet::Movables() const {
    Things movables = _stack;
    std::erase(movables, nullptr);
    for (const auto& [id, sticker] : _stickers) {
        // Moved stickers are already in the list through the stack, so skipping them here keeps
        // each from appearing twice.
        if (sticker && !sticker->IsMoved() && !_hidden.contains(id) && !_fixed.contains(id)) {
            movables.emplace_back(sticker);
        }
    }
    return movables;
}

void AdventDecorationSet::ApplyTapTargets(const Camera& camera, float fitHalfHeight,
                                          const AdventInteractionSettings& settings) {
    Things things = Movables();
    std::erase_if(things, [](const auto& thing) { return !thing->IsInteractive() || !thing->IsShown(); });
    if (things.empty()) return;
    // Measured with the half height given, not with the camera's present view, so the sizes don't
    // follow a zoom.
    const float pixels = AdventTapTargets::PixelsPerUnit(camera.PixelSize().y, fitHalfHeight);
    const float smallest =
        AdventTapTargets::CentimetresToWorld(settings.MinTapTargetCm, AdventInteractionSettings::ScreenDpi(), pixels);
    std::vector<Box> drawn;
    // The boxes keep the order of the things, because the sizes are handed back by index.
    for (const auto& thing : things) drawn.push_back(thing->RestWorldRect());
    const std::vector<Vec2> sizes = AdventTapTargets::Sizes(drawn, smallest);
    for (std::size_t i = 0; i < things.size(); ++i) things[i]->SetTapSize(sizes[i]);

    if constexpr (AdventLog::InfoCompiled) {
        std::string report = AdventDecorationReport::PressAreas(drawn, sizes, camera.PixelSize(), pixels, settings);
        // The same text isn't logged twice in a row.
        if (report == _tapTargetReport) return;
        AdventLog::Info(this, "{0}", _tapTargetReport = std::move(report));
    }
}

// Baubles for a tree

AdventDecoration* AdventDecorationSet::SpawnUnsaved(const Ref<AdventItem>& item, Vec2 world, SceneObject* parent,
                                                    float drawnHeight) {
    // Without a picture or a parent nothing is created, and the caller gets null.
    const bool hasPicture = item && item->Bauble().HasPicture();
    if (!hasPicture || !parent) {
        Log::Warning(this, "[Advent] Bauble not spawned: {0}",
                     !item        ? "no item"
                     : hasPicture ? "no parent"
                                  : item->Id() + " has no bauble art");
        return nullptr;
    }
    SceneObject& made = SceneObject::Create(*_prefab, parent);
    AdventDecoration& bauble = *made.Get<AdventDecoration>();
    made.SetPosition(Vec3(world, parent->Position().z));
    // The scale the picture would have if the new object's own scale were 1. With 0.5 on the
    // renderer, 2 on the parent and a picture 3 high, the height is 3, from which the scale for
    // the wanted height is found.
    const float scale = std::abs(bauble.Renderer()->Object().LocalScale().x * parent->Scale().x);
    const float height = scale * AdventHouseItemShape::DrawnRect(item->Bauble()).Size().y;
    made.SetLocalScale(AdventTreeRules::BaubleScale(height, drawnHeight));
    // The bauble is entered neither in the stack nor in the saved moves, so a restore doesn't
    // bring it back.
    bauble.Setup(item);
    return &bauble;
}

// For reports

AdventDecorationSet::Ids AdventDecorationSet::StackIds() const {
    Ids ids;
    for (const auto& thing : _stack) {
        if (thing) ids.push_back(thing->Id());
    }
    return ids;
}

// Hidden and fixed stickers are counted too; entries whose sticker is gone are not.
int AdventDecorationSet::StickerCount() const { return int(LiveStickers().size()); }

int AdventDecorationSet::MovedStickerCount() const {
    return int(
        std::ranges::count_if(_stickers, [](const auto& known) { return known.second && known.second->IsMoved(); }));
}

}  // namespace TC::World::Game::AdventCalendar
