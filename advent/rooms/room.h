#pragma once
#include <optional>
#include <string>
#include <vector>

#include "advent/activity/model/hint_target.h"
#include "advent/rooms/activity_element.h"
#include "advent/rooms/goals/room_goal.h"
#include "engine/tween/tween.h"

namespace Engine {
class Drawable;
}

namespace TC::World::Game::AdventCalendar {

class AdventDialHand;
class AdventDropSlot;
class AdventLineupPoses;
class AdventTreeArea;

// A day's room as it stands there: its things by their ids, where hints lead, and what it looks like in the house. What
// is played in it is up to the AdventActivityRoom that derives from it.
class AdventRoom : public Engine::Component {
public:
    using VoiceLine = Tidewell::VorUziv::Audio::AudioConfigAssetReference;

    // Its things; none for an id or an item that isn't the room's
    const std::vector<Engine::Ref<AdventActivityElement>>& Elements() const { return _elements; }
    AdventActivityElement* ElementNamed(const std::string& id) const;
    AdventActivityElement* ElementOf(const AdventDraggable& item) const;
    AdventHouseItem* BodyOf(const std::string& id) const;
    AdventLineupPoses* LineupPosesOf(const AdventDraggable& item) const;
    std::string PieceIdOf(const AdventDraggable& item) const;  // empty for what is no piece and no tool
    VoiceLine ContentLineOf(const std::string& id) const;
    AdventRoomGoal* GoalOf(const std::string& id) const;
    AdventDropSlot* SlotOf(const std::string& id) const;
    AdventDialHand* HandOf(const std::string& id) const;
    AdventTreeArea* Tree() const;

    // Hints
    std::optional<AdventHintPoints> TryHintPoints(const AdventHintTarget& hint) const;
    bool PlayHintSparkle(const std::string& elementId, float seconds);
    void StopHintSparkles();
    std::optional<Engine::Vec2> TryGoalPoint(const std::string& goalId) const;

    // What small fingers need, and how large it all is
    std::vector<AdventHouseItem*> TapSizedBodies() const;  // whose areas may grow
    std::vector<Engine::Box> TapAreaWalls() const;         // which these must not grow into
    float ContentScale() const;
    float RoomScale() const { return _scale > 0 ? _scale : 1; }

    // In the picture of the whole house, a room that is seen from above would look wrong.
    bool HidesInWholeHouse() const { return _hidesInWholeHouse; }
    bool LeavesWholeHouse() const;
    Engine::Tween FadeOutOfWholeHouse(float seconds);

    // What its text says
    bool TapToMove() const { return _tapToMove; }
    bool TapOrDrag() const { return _tapOrDrag; }
    bool FinalArtLayout() const { return _finalArtLayout; }  // for who draws it: its pictures have their last size
    Engine::Box RewardOriginWorldRect() const;

    void Describe(Engine::Fields& field) override;

protected:
    void CollectThings(float scale);
    const std::vector<Engine::Ref<AdventRoomGoal>>& Goals() const { return _goals; }

private:
    Engine::Ref<Engine::Drawable> _rewardOrigin;
    bool _finalArtLayout = false;
    bool _tapToMove = false;
    bool _tapOrDrag = false;
    bool _hidesInWholeHouse = false;

    std::vector<Engine::Ref<AdventActivityElement>> _elements;
    std::vector<Engine::Ref<AdventRoomGoal>> _goals;
    float _scale = 1;
};

}  // namespace TC::World::Game::AdventCalendar
