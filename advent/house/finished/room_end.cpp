#include "advent/house/finished/room_end.h"

#include "advent/activity/rules/activity_hints.h"
#include "advent/rooms/activity_room.h"
#include "advent/rooms/goals/dial_hand.h"
#include "advent/rooms/goals/drop_slot.h"
#include "advent/rooms/goals/share.h"
#include "advent/rooms/items/house_item.h"
#include "engine/data/log.h"

namespace TC::World::Game::AdventCalendar::AdventRoomEnd {

using namespace Engine;

namespace {

using Kind = AdventHintKind;

// What would hop now and then would do so on and on.
void StandStill(const SceneObject& room) {
    for (AdventHouseItem* item : room.GetAllInChildren<AdventHouseItem>(true)) item->SetEnabled(false);
}

void Follow(AdventActivityRoom& room, const AdventHintTarget& hint, float time) {
    if (hint.Kind == Kind::Drag) return room.SlotOf(hint.TargetId)->Accept(*room.ElementNamed(hint.ElementId)->Draggable());
    if (hint.Kind == Kind::Tap && room.SlotOf(hint.ElementId)) {
        room.CallTool(hint.ElementId);
        return;
    }
    if (hint.Kind == Kind::Tap && !hint.TargetId.empty()) {
        room.TapMoveOrTouch(hint.ElementId);
        return;
    }
    if (hint.Kind == Kind::Turn) room.HandOf(hint.ElementId)->SnapTo(hint.Step);
    room.Apply(AdventActivityHints::ToInput(hint, time));
}

}  // namespace

void Reach(AdventActivityRoom& room) {
    constexpr int mostSteps = 100;
    constexpr float betweenTaps = 10;  // seconds: no tap comes too soon
    const SceneObject& object = room.Object();
    StandStill(object);
    room.Setup({.OnlyWhatLasts = true});
    for (int step = 0; !room.IsSolved(); ++step) {
        const AdventHintTarget hint = room.Hint();
        if (hint.Kind == Kind::None || step == mostSteps) {
            Log::Warning(&room, "[Advent] Activity {0} can't be solved by its hints: its finished scene stays as it is",
                         room.Name());
            break;
        }
        Follow(room, hint, float(step) * betweenTaps);
        Tween::CompleteAllWithin(object);
    }
    if (AdventShare* share = object.Get<AdventShare>()) share->OnLateUpdate();  // the pie shows what is left of it
    room.PlaySolved();
    Tween::CompleteAllWithin(object);
    room.PlayFinale();
    Tween::CompleteAllWithin(object);
}

}  // namespace TC::World::Game::AdventCalendar::AdventRoomEnd
