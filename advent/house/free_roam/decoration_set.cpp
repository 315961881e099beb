#include "advent/house/free_roam/decoration_set.h"

#include <algorithm>

#include "advent/activity/tree/decoration_plan.h"
#include "advent/house/free_roam/placement.h"
#include "advent/house/free_roam/scene_sticker.h"
#include "advent/house/free_roam/slot_area.h"
#include "advent/house/house_logic.h"
#include "advent/presentation/camera/camera_control.h"
#include "advent/presentation/camera/house_camera_setup.h"
#include "advent/presentation/touch/draggable.h"
#include "advent/presentation/touch/interaction_settings.h"
#include "advent/presentation/touch/tap_targets.h"
#include "engine/data/log.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

static const Registered<AdventDecorationSet> registered;

void AdventDecorationSet::Describe(Fields& field) {
    field("_logic", _logic);
    field("_slotArea", _slotArea);
}

void AdventDecorationSet::OnFirstFrame() {
    std::vector<Box> rooms;
    for (const auto& region : _logic->Building().Regions) rooms.push_back(region->WorldRect());
    _slotArea->Fit(_logic->Building().CameraSetup->HouseBounds(), std::move(rooms));
    _slotArea->SetAccepting(false);
    _slotArea->Placed.Add(this, &AdventDecorationSet::HandlePlaced);
}

void AdventDecorationSet::Restore(Moves saved, AdventHouseEntryMode mode, const AdventCalendarConfig* config) {
    const bool isWholeHouse = mode == AdventHouseEntryMode::FreeRoam;
    _saved = isWholeHouse ? std::move(saved) : Moves();
    _isRestored = true;
    if (isWholeHouse) BeginFreePlay(config);
    Apply();
    SetMode(mode, false);
}

void AdventDecorationSet::AddStickers(int day, const std::vector<AdventSceneSticker*>& stickers) {
    for (AdventSceneSticker* sticker : stickers) {
        Ref<AdventSceneSticker>& known = _stickers[sticker->Id()];
        if (known && known != sticker) {
            Log::Warning(sticker,
                         "[Advent] Sticker {0} (day {1}) has the id of another sticker; it stays in its scene and "
                         "never moves (D75)",
                         sticker->Id(), day);
            continue;
        }
        known = sticker;
        sticker->SetInteractive(_isInteractive);
    }
    if (_freePlay) SetAside();
    if (!_isRestored || stickers.empty()) return;
    Apply();
    LateStickersAdded.Raise();
}

// What the child has moved before lies there again; the last one on top.
void AdventDecorationSet::Apply() {
    const Box house = _logic->Building().CameraSetup->HouseBounds();
    Stickers moved;
    for (const auto& move : _saved) {
        const auto found = _stickers.find(move.itemId);
        if (found == _stickers.end() || !found->second || _setAside.contains(move.itemId)) continue;
        AdventSceneSticker& sticker = *found->second;
        if (!sticker.IsMoved()) {
            const Vec2 place = AdventDecoratePlacement::Denormalize(house, {move.x, move.y});
            const Vec3 position(place, sticker.Object().Position().z);
            sticker.Object().SetPosition(position);
            sticker.MarkPlaced(position);
            sticker.MarkMoved(Object());
        }
        moved.emplace_back(sticker);
    }
    for (const auto& sticker : _stack) {
        if (std::ranges::find(moved, sticker) == moved.end()) moved.push_back(sticker);
    }
    _stack = std::move(moved);
    Restack();
}

void AdventDecorationSet::Restack() {
    std::erase(_stack, nullptr);
    for (std::size_t i = 0; i < _stack.size(); ++i) {
        _stack[i]->SetStackOrder(AdventDecorationPlan::StackSortingOrder(int(i)));
    }
}

void AdventDecorationSet::HandlePlaced(AdventSceneSticker& sticker, Vec2, Vec2 normalized) {
    using Core::Profiles::AdventPlacedDecoration;
    _saved = AdventPlacedDecoration::PlacedLastInHouse(std::move(_saved), {sticker.Id(), normalized.x, normalized.y},
                                                       FreePlaySetAsideIds());
    sticker.MarkMoved(Object());
    _stack = AdventDecorationPlan::BringToTop(std::move(_stack), Ref(sticker));
    Restack();
}

// Free play

void AdventDecorationSet::BeginFreePlay(const AdventCalendarConfig* config) {
    _freePlay = config;
    if (_freePlay) SetAside();
}

void AdventDecorationSet::SetAside() {
    for (const auto& [id, sticker] : _stickers) {
        if (!sticker || _setAside.contains(id)) continue;
        const std::string& path = sticker->Path();
        const std::string name = path.substr(path.rfind('/') + 1);
        bool isNamed = false, isKept = false, isFixed = false;
        for (const AdventFreePlayKeeper& keeper : _freePlay->FreePlayOneOfEach()) {
            isNamed |= keeper.character == name;
            isKept |= keeper.character == name && keeper.day == sticker->Day();
        }
        for (const AdventFreePlayFixedProp& prop : _freePlay->FreePlayFixedProps()) {
            isFixed |= prop.day == sticker->Day() && prop.path == path;
        }
        const bool isHidden = isNamed && !isKept;
        if (!isHidden && !isFixed) continue;
        _setAside.insert(id);
        sticker->SetInteractive(false);
        if (isHidden) sticker->SetShown(false);
        std::erase(_stack, sticker);
    }
    Restack();
}

std::vector<std::string> AdventDecorationSet::FreePlaySetAsideIds() const {
    return {_setAside.begin(), _setAside.end()};
}

void AdventDecorationSet::SetMode(AdventHouseEntryMode mode, bool isInteractive) {
    _isInteractive = isInteractive;
    SortingGroup* group = Get<SortingGroup>();
    if (!group) group = &Object().Add<SortingGroup>();
    group->layer = "Content";
    group->order = AdventDecorationPlan::SortingOrder(mode);
    for (const auto& sticker : Movables()) sticker->SetInteractive(isInteractive);
    _slotArea->SetAccepting(isInteractive);
}

AdventDecorationSet::Stickers AdventDecorationSet::Movables() const {
    Stickers movables;
    for (const auto& [id, sticker] : _stickers) {
        if (sticker && !_setAside.contains(id)) movables.push_back(sticker);
    }
    return movables;
}

void AdventDecorationSet::ApplyTapTargets(float fitHalfHeight) {
    Stickers things = Movables();
    std::erase_if(things, [](const auto& thing) { return !thing->IsInteractive() || !thing->IsShown(); });
    const AdventStage& stage = _logic->Stage();
    const float pixels =
        AdventTapTargets::PixelsPerUnit(stage.cameraControl->GameCamera().PixelSize().y, fitHalfHeight);
    const float smallest = AdventTapTargets::CentimetresToWorld(stage.Settings().MinTapTargetCm,
                                                                AdventInteractionSettings::ScreenDpi(), pixels);
    std::vector<Box> drawn;
    for (const auto& thing : things) drawn.push_back(thing->RestWorldRect());
    const std::vector<Vec2> sizes = AdventTapTargets::Sizes(drawn, smallest);
    for (std::size_t i = 0; i < things.size(); ++i) things[i]->SetTapSize(sizes[i]);
}

}  // namespace TC::World::Game::AdventCalendar
