#pragma once
#include <limits>

namespace TC::World::Game::AdventCalendar {

// Guards a control against presses that come too quickly one after another. It only remembers the last press that
// counted: a refused one doesn't make the child wait any longer. Times are unscaled seconds.
class AdventPressCooldown {
public:
    static const AdventPressCooldown Ready;  // takes the first press, whenever it comes

    explicit constexpr AdventPressCooldown(float lastPressAt) : _lastPressAt(lastPressAt) {}

    constexpr float LastPressAt() const { return _lastPressAt; }
    constexpr bool CanPress(float now, float cooldownSeconds) const { return now - _lastPressAt >= cooldownSeconds; }
    constexpr AdventPressCooldown Pressed(float now) const { return AdventPressCooldown(now); }
    constexpr bool operator==(const AdventPressCooldown&) const = default;

private:
    float _lastPressAt;
};

inline constexpr AdventPressCooldown AdventPressCooldown::Ready{-std::numeric_limits<float>::infinity()};

}  // namespace TC::World::Game::AdventCalendar
