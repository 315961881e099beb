#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "advent/activity/model/share_model.h"

namespace TC::World::Game::AdventCalendar {

// What has to be done.
enum class AdventGoalKind {
    Tap,   // tap it, once or several times
    Slot,  // bring what belongs there
    Dial,  // turn it to the right step
    Done,  // place things freely, then say that it is done
};

// What a thing in the room is for.
enum class AdventElementRole {
    Goal,        // its taps count for a tap goal
    Distractor,  // a wrong choice
    Fixed,       // part of the scene: a tap changes nothing
    Piece,       // to be placed; it stays where a slot keeps it
    Tool,        // to be used on slots; it comes back and can serve again
    Slot,
    Dial,
};
constexpr bool IsCarried(AdventElementRole role) {
    return role == AdventElementRole::Piece || role == AdventElementRole::Tool;
}

// How the child plays: taps only, drags, or taps on pieces that then move by themselves.
enum class AdventActivityFamily { Tap, Drag, TapMove };

// Something in the room that can be tapped, dragged or turned.
struct AdventElementModel {
    std::string Id;
    AdventElementRole Role = AdventElementRole::Goal;
    std::vector<std::string> Tags{};

    std::string Text() const;
};

enum class AdventAcceptMode { Ids, Tags };

// What a slot takes: the pieces with one of these ids, or with one of these tags.
struct AdventAcceptRule {
    AdventAcceptMode mode = AdventAcceptMode::Ids;
    std::vector<std::string> values{};

    static AdventAcceptRule Ids(std::vector<std::string> ids) { return {AdventAcceptMode::Ids, std::move(ids)}; }
    static AdventAcceptRule Tags(std::vector<std::string> tags) { return {AdventAcceptMode::Tags, std::move(tags)}; }

    template <class Fields>  // Engine::Fields; the rules themselves need no engine
    void Describe(Fields& field) {
        FIELDS(field, mode, values);
    }

    std::string Text() const;
};

// Whether what a slot takes stays there, or leaves its mark and goes home.
enum class AdventSlotMode { Keep, Tool };

// One thing to do. Each kind has its factory and uses only the fields that the factory names.
struct AdventGoalModel {
    std::string Id;
    AdventGoalKind Kind = AdventGoalKind::Tap;
    int RequiredTaps = 0;
    AdventAcceptRule Accept{};
    AdventSlotMode Mode = AdventSlotMode::Keep;
    int Capacity = 0;        // a slot is filled when it has taken so many; below 1 counts as 1
    bool CallsTool = false;  // a tap on the slot fetches its tool
    int Steps = 0;           // in a full turn of the dial
    int StartStep = 0;
    int TargetStep = 0;

    static AdventGoalModel Tap(std::string id, int requiredTaps);
    static AdventGoalModel Slot(std::string id, AdventAcceptRule accept, AdventSlotMode mode, int capacity,
                                bool callsTool = false);
    static AdventGoalModel Dial(std::string id, int steps, int startStep, int targetStep);
    static AdventGoalModel Done(std::string id);

    std::string Text() const;
};

// How a room is played, where it isn't plain from its goals.
struct AdventActivityOptions {
    bool TapToMove = false;  // a tap sends a piece to the slot that takes it
    bool TapOrDrag = false;  // and it can be dragged there too
    std::optional<AdventShareModel> Share{};
};

// A day's puzzle as the rules see it. Its room builds it once, and it never changes. Ids are unique in a room; where
// they aren't, the first one counts.
class AdventActivityModel {
public:
    AdventActivityModel(std::vector<AdventGoalModel> goals, std::vector<AdventElementModel> elements,
                        AdventActivityOptions options = {});

    // In the order of the room's objects. An index into them means the same goal everywhere.
    const std::vector<AdventGoalModel>& Goals() const { return _goals; }
    const std::vector<AdventElementModel>& Elements() const { return _elements; }
    AdventActivityFamily Family() const { return _family; }
    const std::optional<AdventShareModel>& Share() const { return _share; }
    bool TapOrDrag() const { return _tapOrDrag; }  // pieces that move by a tap can be dragged too

    static AdventActivityFamily FamilyOf(const std::vector<AdventGoalModel>& goals, bool tapToMove);

    const AdventElementModel* TryElement(std::string_view id) const;  // null when there is none
    int GoalIndex(std::string_view id, AdventGoalKind kind) const;    // -1 when there is none

private:
    std::vector<AdventGoalModel> _goals;
    std::vector<AdventElementModel> _elements;
    AdventActivityFamily _family;
    std::optional<AdventShareModel> _share;
    bool _tapOrDrag;
};

}  // namespace TC::World::Game::AdventCalendar
