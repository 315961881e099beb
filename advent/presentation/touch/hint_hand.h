#pragma once
#include <optional>

#include "engine/figure/animator.h"
#include "hub/help_controller.h"

namespace TC::World::Game::AdventCalendar {

// When a hint that is shown shows itself again. Each play has a number, so that the end of an old one is no end of the
// present one. Times are unscaled seconds.
struct AdventHintHandCycle {
    static constexpr double REPEAT_GAP_SECONDS = 2;
    static constexpr double STALL_SECONDS = 5;  // a play that lasts so long has lost its end

    bool IsShown = false;
    int Play = 0;
    std::optional<double> StartedAt = {}, EndedAt = {};

    AdventHintHandCycle Started(double now) const { return {true, Play + 1, now, {}}; }
    AdventHintHandCycle Hide() const { return {false, Play + 1, {}, {}}; }
    AdventHintHandCycle Ended(int play, double now) const;

    bool IsBetweenPlays() const { return IsShown && EndedAt; }
    bool RepeatDue(double now, double gapSeconds = REPEAT_GAP_SECONDS, double stallSeconds = STALL_SECONDS) const;

    bool operator==(const AdventHintHandCycle&) const = default;
};

// The app's helping hand as a hint of the advent: it shows a tap or a drag again and again until it is hidden. Its
// owner calls Tick in every frame.
class AdventHintHand : public Engine::Referable {
public:
    using Animation = HelpController::AnimationStates;

    explicit AdventHintHand(HelpController* hand) : _hand(hand) {}

    bool IsShown() const { return _cycle.IsShown; }
    void Show(Animation animation, Engine::Vec3 position, float scale, double now);
    void Hide();
    void Tick(double now);

private:
    void Play(double now);
    void Stop();

    Engine::Ref<HelpController> _hand;
    AdventHintHandCycle _cycle;
    Animation _animation = Animation::default_click;
    Engine::Vec3 _position;
    float _scale = 1;
};

}  // namespace TC::World::Game::AdventCalendar
