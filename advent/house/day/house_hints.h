#pragma once
#include <optional>

#include "advent/house/day/idle_schedule.h"
#include "advent/presentation/touch/hint_hand.h"

namespace TC::World::Game::AdventCalendar {

class AdventActivityRoom;
class AdventHouse_Logic;

// Helps a child that doesn't know how to go on with a room: first what is next sparkles, then a hand shows what to do.
// Any input sends both away.
class AdventHouseHints {
public:
    // The hand is as high as this part of the view.
    AdventHouseHints(AdventHouse_Logic& logic, AdventActivityRoom& room, float handHeightOfView);

    void Tick(double now, bool isHelpSpeaking);  // in each frame
    void ResetIdle(double now);
    void HelpPressed(double now);  // the help button shows the hand at once
    void PlaySparkle();            // of what is next; also after many wrong tries
    void Hide();

    bool HandShown() const { return _hand.IsShown(); }

private:
    bool ClockWaits(bool isHelpSpeaking) const;
    bool IsHolding() const;
    AdventHintTarget HandTarget() const;
    void ShowHintHand(double now);
    void ShowDragHand(const AdventHouseHandPose& pose, double now);
    void RestHand();

    Engine::Ref<AdventHouse_Logic> _logic;
    Engine::Ref<AdventActivityRoom> _room;
    AdventHintHand _hand;
    float _handHeightOfView;
    double _idleSince = 0;
    AdventHouseIdleHint _hintGiven = AdventHouseIdleHint::None;
    bool _helpPressHeld = false;

    struct Place {
        Engine::Vec3 scale, angles;
    };
    std::optional<Place> _handRest;  // while it is posed for a drag
};

}  // namespace TC::World::Game::AdventCalendar
