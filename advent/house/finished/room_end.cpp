/*
 * Brings a room to its solved state within one call by doing what its own hints ask for, step by
 * step. Reach sets the room up, follows hints until it is solved, then plays the solved part and
 * the finale, completing the tweens after each so that no frame has to pass. At the end the
 * figures are left in a resting pose.
 */
#include "advent/house/finished/room_end.h"

#include <algorithm>

#include "advent/activity/rules/activity_hints.h"
#include "advent/rooms/activity_room.h"
#include "advent/rooms/goals/dial_hand.h"
#include "advent/rooms/goals/drop_slot.h"
#include "advent/rooms/goals/share.h"
#include "advent/rooms/items/house_item.h"
#include "engine/base/log.h"
#include "engine/figure/animator.h"
#include "engine/figure/figure.h"
#include "engine/math/random.h"

namespace TC::World::Game::AdventCalendar::AdventRoomEnd {

using namespace Engine;

namespace {

using Kind = AdventHintKind;

// What would hop now and then would do so on and on.
void StandStill(const SceneObject& room) {
    for (AdventHouseItem* item : room.GetAllInChildren<AdventHouseItem>(true)) item->SetEnabled(false);
}

void Follow(AdventActivityRoom& room, const AdventHintTarget& hint, float time) {
    if (hint.Kind == Kind::Drag) {
        // Nothing is checked for null: a drag hint must name a slot and an element that the room
        // has.
        room.SlotOf(hint.TargetId)->Accept(*room.ElementNamed(hint.ElementId)->Draggable());
    } else if (hint.Kind == Kind::Tap && (room.SlotOf(hint.ElementId) || !hint.TargetId.empty())) {
        room.Tap(hint.ElementId);
    } else {
        // A turn sets the hand to its step first and then, like the hints left over from above,
        // goes to the room as input.
        if (hint.Kind == Kind::Turn) room.HandOf(hint.ElementId)->SnapTo(hint.Step);
        room.Apply(AdventActivityHints::ToInput(hint, time));
    }
}

// Whoever has danced at the feast stands there and breathes; sleepers sleep on. Each does so in a time of their own.
void Rest(Figure& figure) {
    static constexpr std::string_view feast[] = {"celebrate", "hold-hands", "juggle", "tap-dance"};
    if (std::ranges::find(feast, figure.Playing()) != std::end(feast)) figure.Play("idle", 0, true);
    // Starts the clip at a random point so that figures don't move in step. It comes after Play,
    // since the length is that of the clip now playing; an unknown length counts as 0.
    figure.Update(Random::Shared().Range(0.f, figure.ClipLength(figure.Playing()).value_or(0)));
}

}  // namespace

void Reach(AdventActivityRoom& room) {
    constexpr int mostSteps = 100;
    constexpr float betweenTaps = 10;  // seconds: none comes too soon
    const SceneObject& object = room.Object();
    StandStill(object);
    room.Setup({.OnlyWhatLasts = true});
    for (int step = 0; !room.IsSolved(); ++step) {
        const AdventHintTarget hint = room.Hint();
        // Steps 0 to 99 are followed; a room still unsolved at step 100 is given up, which also
        // ends hints that go round in circles. No solved part, finale or rest follows then.
        if (hint.Kind == Kind::None || step == mostSteps) {
            Log::Warning(&room, "[Advent] Activity {0}: its hints don't solve it, so it stays as it is", room.Name());
            return;
        }
        // Step 0 happens at 0 seconds, step 1 at 10, step 2 at 20.
        Follow(room, hint, float(step) * betweenTaps);
        // The next hint is asked for only once this step's movements have reached their end.
        Tween::CompleteAllWithin(object);
    }
    // No frame passes during this call, so the late update has to be called by hand.
    if (AdventShare* share = object.Get<AdventShare>()) share->OnLateUpdate();  // the pie shows what is left of it
    room.PlaySolved();
    Tween::CompleteAllWithin(object);
    room.PlayFinale();
    Tween::CompleteAllWithin(object);
    // No time passes here: the animators only take on the state that the finale has left them in.
    for (Animator* animator : object.GetAllInChildren<Animator>()) animator->Update(0);
    for (Figure* figure : object.GetAllInChildren<Figure>()) Rest(*figure);
}

}  // namespace TC::World::Game::AdventCalendar::AdventRoomEnd
