#pragma once
#include "engine/time/task.h"
#include "engine/tween/tween.h"

namespace TC::World::Game::AdventCalendar {

class AdventActivityRoom;
class AdventSuccessLine;

// How a solved room celebrates: its payoff and the success line run side by side, and when both are through, everybody
// in the room joins in. None of them can hold the child up for long.
class AdventPayoff : public Engine::Referable {
public:
    // All of it belongs to one solve, at this unscaled time.
    AdventPayoff(AdventActivityRoom& room, AdventSuccessLine& line, int day, float solvedAt);

    Engine::Task<> Play();
    float SuccessLineEndSeconds() const;  // from the start of the room's reaction; 0 when nothing was said

private:
    void Speak(float startedAt);
    Engine::Task<> PlayFinale();
    float SinceSolve() const;
    bool IsOverdue() const;

    Engine::Ref<AdventActivityRoom> _room;
    AdventSuccessLine& _line;
    int _day;
    float _solvedAt;
    Engine::Tween _sequence;
    float _previousElapsed = -1;  // of the sequence, in the last frame
};

}  // namespace TC::World::Game::AdventCalendar
