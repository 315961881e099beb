#pragma once
#include <vector>

#include "advent/season/house_unlock.h"
#include "engine/math/box.h"
#include "engine/math/ease.h"

// The way from the last day's room to the whole house, and the feast there. Times are seconds, views are boxes in the
// world.
namespace TC::World::Game::AdventCalendar::AdventHouseFinalePlan {

inline constexpr int HOUSE_ROOM_INDEX = -1;  // of the camera rooms: in none
inline constexpr float PULL_OUT_SECONDS = 3;
inline constexpr Engine::Ease PULL_OUT_EASE = Engine::Ease::InOutSine;
inline constexpr float LETTERBOX_FADE_SECONDS = 0.3f;

constexpr bool IsHouseRestored(int currentRoomIndex) { return currentRoomIndex == HOUSE_ROOM_INDEX; }

Engine::Box WholeHouseView(const Engine::Box& house, float fitHalfHeight, float aspect);
float PullOutProgress(float elapsed, float seconds);
Engine::Box PullOutViewAt(const Engine::Box& from, const Engine::Box& to, float elapsed, float seconds,
                          Engine::Ease ease);
bool IsExactFit(float halfHeight, Engine::Vec2 centre, float fitHalfHeight, Engine::Vec2 houseCentre, float tolerance);
float ExitTimeoutSeconds(float restoreSeconds, float marginSeconds);

// The days whose finished scenes belong to the whole house. The room that was played stays, unless it leaves.
std::vector<int> WholeHouseScenes(const std::vector<int>& completedDays, int playedDay, bool roomLeaves);
std::vector<int> ScenesRevealedAtPullOut(const std::vector<int>& completedDays, int playedDay, bool roomLeaves,
                                         const std::vector<int>& shownDays);

float ConfettiAfter(float pullOutSeconds);
float RainScale(float viewHalfHeight, float referenceHalfHeight);
float RainEmitterWidth(float viewWidth, float scale, float authoredWidth, float margin);

}  // namespace TC::World::Game::AdventCalendar::AdventHouseFinalePlan
