#pragma once
#include "advent/activity/show/reaction_plan.h"

// For those who make rooms: how much time there is from the solve of a puzzle to its reward, and what comes first. Its
// bounds keep a child from waiting. Times are seconds from the solve; `lineEnd` is when the success line ends.
namespace TC::World::Game::AdventCalendar::AdventReactionPlan {

inline constexpr float PAYOFF_MAX_SECONDS = 2.5f;
inline constexpr float STAGE_REACTION_MAX_SECONDS = 0.25f;
inline constexpr float CLIP_TAIL_SECONDS = 0.35f;
inline constexpr float REVEAL_HOLD_SECONDS = 0.3f;
inline constexpr float REWARD_MIN_SECONDS = 1.25f;
inline constexpr float SUCCESS_LINE_MAX_START_SECONDS = 1.2f;
inline constexpr float LEAVE_CAP_SECONDS = 5;

float SolveToLeaveSeconds(float payoffSeconds, float lineEnd);
float LeaveCapSeconds(float lineEnd);
bool FitsSolveToLeave(float payoffSeconds, float lineEnd);
bool FitsPayoff(float payoffSeconds, float lineEnd);
bool FitsSuccessLineStart(float successAtSeconds);
bool FitsStage(float seconds);

// The room in view, the held hands; then the voice.
bool HoldsHandsFirst(float successAtSeconds, const std::vector<Span>& frameFades);
bool FramesRoomFirst(const std::vector<Span>& frameRoomSteps, const std::vector<float>& otherStepStarts);
bool SpeaksOnceRoomFramed(float successAtSeconds, float roomFramedAtSeconds);

}  // namespace TC::World::Game::AdventCalendar::AdventReactionPlan
