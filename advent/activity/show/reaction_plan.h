#pragma once
#include <vector>

// How long reactions last, and how much time there is from the solve of a puzzle to its reward. Times are seconds from
// the solve. Its bounds keep a child from waiting.
namespace TC::World::Game::AdventCalendar::AdventReactionPlan {

inline constexpr float PAYOFF_MAX_SECONDS = 2.5f;
inline constexpr float STAGE_REACTION_MAX_SECONDS = 0.25f;
inline constexpr float CLIP_TAIL_SECONDS = 0.35f;
inline constexpr float REVEAL_HOLD_SECONDS = 0.3f;
inline constexpr float REWARD_MIN_SECONDS = 1.25f;
inline constexpr float SUCCESS_LINE_MAX_START_SECONDS = 1.2f;
inline constexpr float LINE_BUDGET_SECONDS = 3.45f;
inline constexpr float LEAVE_CAP_SECONDS = 5;

// One step of a reaction.
struct Span {
    float At = 0;
    float Duration = 0;
    bool Loop = false;  // goes on by itself, so only its start counts
};

// What the running house asks.
float TotalSeconds(const std::vector<Span>& steps);
float RoomFramedAtSeconds(const std::vector<Span>& frameRoomSteps);  // when the camera shows the room again
float SuccessLineEndSeconds(float successAtSeconds, float successSeconds);
float AudioCapExtraSeconds(float successLineEndSeconds);  // what a long line takes beyond its budget

// The budget, for checks of a room's content. `lineEnd` is when the success line ends.
float SolveToLeaveSeconds(float payoffSeconds, float lineEnd);
float LeaveCapSeconds(float lineEnd);
bool FitsSolveToLeave(float payoffSeconds, float lineEnd);
bool FitsPayoff(float payoffSeconds, float lineEnd);
bool FitsSuccessLineStart(float successAtSeconds);
bool FitsStage(float seconds);

// What comes first: the room in view, the held hands; then the voice.
bool HoldsHandsFirst(float successAtSeconds, const std::vector<Span>& frameFades);
bool FramesRoomFirst(const std::vector<Span>& frameRoomSteps, const std::vector<float>& otherStepStarts);
bool SpeaksOnceRoomFramed(float successAtSeconds, float roomFramedAtSeconds);

}  // namespace TC::World::Game::AdventCalendar::AdventReactionPlan
