#pragma once
#include <vector>

// How long reactions last, and when the line that praises the child ends. Times are seconds from the solve.
namespace TC::World::Game::AdventCalendar::AdventReactionPlan {

inline constexpr float LINE_BUDGET_SECONDS = 3.45f;

// One step of a reaction.
struct Span {
    float At = 0;
    float Duration = 0;
    bool Loop = false;  // goes on by itself, so only its start counts
};

float TotalSeconds(const std::vector<Span>& steps);
float RoomFramedAtSeconds(const std::vector<Span>& frameRoomSteps);  // when the camera shows the room again
float SuccessLineEndSeconds(float successAtSeconds, float successSeconds);
float AudioCapExtraSeconds(float successLineEndSeconds);  // what a long line takes beyond its budget

}  // namespace TC::World::Game::AdventCalendar::AdventReactionPlan
