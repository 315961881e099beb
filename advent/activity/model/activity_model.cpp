/*
 * Holds the goals and elements of a puzzle and finds them by id. The factories fill in the fields
 * of one kind of goal, and the constructor takes the finished lists and derives from them how the
 * room is played. Lookups afterwards only read, so goal indices stay valid for as long as the
 * model keeps its list.
 */
#include "advent/activity/model/activity_model.h"

#include <algorithm>

#include "advent/activity/lists.h"
#include "engine/text/format.h"
#include "engine/text/joined.h"

using Engine::Format;
using Engine::Joined;

namespace TC::World::Game::AdventCalendar {

std::string AdventElementModel::Text() const {
    return Tags.empty() ? Format("{0} {1}", Role, Id) : Format("{0} {1} [{2}]", Role, Id, Joined(Tags));
}

std::string AdventAcceptRule::Text() const { return Format("{0}[{1}]", mode, Joined(values)); }

AdventGoalModel AdventGoalModel::Tap(std::string id, int requiredTaps) {
    return {.Id = std::move(id), .Kind = AdventGoalKind::Tap, .RequiredTaps = requiredTaps};
}

// The capacity is stored as given, so whoever reads it has to count anything below 1 as 1.
AdventGoalModel AdventGoalModel::Slot(std::string id, AdventAcceptRule accept, AdventSlotMode mode, int capacity,
                                      bool callsTool) {
    return {.Id = std::move(id),
            .Kind = AdventGoalKind::Slot,
            .Accept = std::move(accept),
            .Mode = mode,
            .Capacity = capacity,
            .CallsTool = callsTool};
}

AdventGoalModel AdventGoalModel::Dial(std::string id, int steps, int startStep, int targetStep) {
    return {.Id = std::move(id),
            .Kind = AdventGoalKind::Dial,
            .Steps = steps,
            .StartStep = startStep,
            .TargetStep = targetStep};
}

AdventGoalModel AdventGoalModel::Done(std::string id) { return {.Id = std::move(id), .Kind = AdventGoalKind::Done}; }

std::string AdventGoalModel::Text() const {
    switch (Kind) {
        case AdventGoalKind::Tap: return Format("Tap {0} taps {1}", Id, RequiredTaps);
        case AdventGoalKind::Slot:
            return Format("Slot {0} {1} {2} cap {3}{4}", Id, Accept.Text(), Mode, Capacity, CallsTool ? " calls" : "");
        case AdventGoalKind::Dial:
            return Format("Dial {0} steps {1} from {2} to {3}", Id, Steps, StartStep, TargetStep);
        case AdventGoalKind::Done: return "Done " + Id;
    }
    return Format("{0} {1}", Kind, Id);
}

// Members are initialized in the order of their declaration in the class, and this relies on it.
// The family is read from _goals, because the parameter has been moved from by then, and
// _tapOrDrag needs the family. TapOrDrag is dropped in any family but TapMove.
AdventActivityModel::AdventActivityModel(std::vector<AdventGoalModel> goals, std::vector<AdventElementModel> elements,
                                         AdventActivityOptions options)
    : _goals(std::move(goals)),
      _elements(std::move(elements)),
      _family(FamilyOf(_goals, options.TapToMove)),
      _share(std::move(options.Share)),
      _tapOrDrag(options.TapOrDrag && _family == AdventActivityFamily::TapMove) {}

// With tapToMove, a slot alone gives TapMove, but a slot and a dial give Drag. Tap goals alone, or
// no goals, give Tap even if tapToMove is set.
AdventActivityFamily AdventActivityModel::FamilyOf(const std::vector<AdventGoalModel>& goals, bool tapToMove) {
    const auto has = [&](AdventGoalKind kind) {
        return std::ranges::any_of(goals, [kind](const AdventGoalModel& goal) { return goal.Kind == kind; });
    };
    const bool hasSlot = has(AdventGoalKind::Slot), hasDial = has(AdventGoalKind::Dial);
    if (tapToMove && hasSlot && !hasDial) return AdventActivityFamily::TapMove;
    return hasSlot || hasDial || has(AdventGoalKind::Done) ? AdventActivityFamily::Drag : AdventActivityFamily::Tap;
}

// The pointer leads into the model's own list, so it must not outlive the model. An empty id finds
// nothing, even if an element was left without one.
const AdventElementModel* AdventActivityModel::TryElement(std::string_view id) const {
    const auto element = std::ranges::find(_elements, id, &AdventElementModel::Id);
    return id.empty() || element == _elements.end() ? nullptr : &*element;
}

// Id and kind must both match, so a tap goal and a slot goal may share an id and each is still
// found.
int AdventActivityModel::GoalIndex(std::string_view id, AdventGoalKind kind) const {
    if (id.empty()) return -1;
    return IndexOf(_goals, [&](const AdventGoalModel& goal) { return goal.Kind == kind && goal.Id == id; });
}

}  // namespace TC::World::Game::AdventCalendar
