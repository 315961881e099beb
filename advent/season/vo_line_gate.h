#pragma once
#include <limits>

namespace TC::World::Game::AdventCalendar {

// Keeps a spoken line from being started over itself. `now` is the unscaled time of the game, in seconds.
//     if (!_gate.CanPlay(now, 3)) return;
//     _gate = _gate.Started(now);
//     Speak(line, [this, request = _gate.Request()] { _gate = _gate.Finished(request); });
class AdventVoLineGate {
public:
    static constexpr float LOST_CALLBACK_SECONDS = 10;  // a line that never reports its end counts as over after that
    static constexpr AdventVoLineGate Idle() { return {}; }

    constexpr bool IsPlaying(float now) const { return _inFlight && now - _startedAt < LOST_CALLBACK_SECONDS; }
    // The cooldown counts from the start of the last line.
    constexpr bool CanPlay(float now, float cooldownSeconds) const {
        return !IsPlaying(now) && now - _startedAt >= cooldownSeconds;
    }

    constexpr AdventVoLineGate Started(float now) const { return {now, true, _request + 1}; }
    // The end of an older line changes nothing.
    constexpr AdventVoLineGate Finished(int request) const {
        return {_startedAt, _inFlight && request != _request, _request};
    }

    constexpr float StartedAt() const { return _startedAt; }
    constexpr bool InFlight() const { return _inFlight; }
    constexpr int Request() const { return _request; }
    constexpr bool operator==(const AdventVoLineGate&) const = default;

private:
    constexpr AdventVoLineGate() = default;
    constexpr AdventVoLineGate(float startedAt, bool inFlight, int request)
        : _startedAt(startedAt), _inFlight(inFlight), _request(request) {}

    float _startedAt = -std::numeric_limits<float>::infinity();
    bool _inFlight = false;
    int _request = 0;  // counts the lines that were started
};

}  // namespace TC::World::Game::AdventCalendar
