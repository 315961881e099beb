#pragma once
#include <vector>

#include "advent/activity/model/hint_target.h"
#include "advent/house/day/idle_schedule.h"
#include "advent/presentation/touch/hint_hand.h"

namespace TC::World::Game::AdventCalendar {

class AdventActivityRoom;
class AdventStage;

// Helps a child that doesn't know how to go on with a room: first what is next sparkles, then a hand shows what to do.
// Any input sends both away.
class AdventHouseHints {
public:
    explicit AdventHouseHints(AdventStage& stage);

    // The hand is as high as this part of the view. An activity may have its own idea of where it points to.
    void Begin(AdventActivityRoom* room, float handHeightOfView, std::vector<AdventHandHint> handHints = {});
    void Tick(double now, bool isWaiting);  // in each frame; nobody counts as idle while something is said
    void ResetIdle(double now);
    void HelpPressed(double now);  // the help button shows the hand at once
    void PlaySparkle();            // of what is next; also after many wrong tries
    void Hide();

    bool HandShown() const { return _hand.IsShown(); }

private:
    bool ShowHintHand(double now);
    void ShowDragHand(const AdventHouseHandPose& pose, double now);
    void RestHand();
    bool IsHolding() const;

    Engine::Ref<AdventStage> _stage;
    AdventHintHand _hand;
    Engine::Ref<AdventActivityRoom> _room;
    float _handHeightOfView = 0.2f;
    std::vector<AdventHandHint> _handHints;
    double _idleSince = 0;
    AdventHouseIdleHint _hintGiven = AdventHouseIdleHint::None;
    bool _helpPressHeld = false;

    struct Place {
        Engine::Vec3 scale, angles;
    };
    std::optional<Place> _handRest;  // while it is posed for a drag
};

}  // namespace TC::World::Game::AdventCalendar
