#pragma once
#include "advent/activity/model/hint_target.h"
#include "engine/math/vec.h"
#include "hub/help_controller.h"

namespace TC::World::Game::AdventCalendar {

enum class AdventHouseIdleHint { None = 0, Sparkle = 3, Hand = 4 };

// The hand that drags from one point to another: its clip drags to the right, so it is turned, stretched and mirrored.
struct AdventHouseHandPose {
    Engine::Vec2 Position;
    float AngleDegrees = 0;
    Engine::Vec2 RootScale{1, 1};
    float SpriteScale = 1;  // so that the hand itself stays as large as it is
};

// When a child that does nothing gets a hint, and how the hand shows it. Times are seconds without any input.
namespace AdventHouseIdleSchedule {

inline constexpr float SPARKLE_AFTER_SECONDS = 20;
inline constexpr float HAND_AFTER_SECONDS = 30;
inline constexpr float SPARKLE_SECONDS = 2;
inline constexpr float HAND_SPRITE_UNITS = 2.52f;  // the height of the hand at scale 1
inline constexpr float DRAG_RIGHT_UNITS = 3;       // how far it drags at scale 1

AdventHouseIdleHint Reached(double idleSeconds);
AdventHouseIdleHint Due(double idleSeconds, AdventHouseIdleHint given);  // None: nothing new

HelpController::AnimationStates HintHand(AdventHintKind kind);
float HandScale(float viewHalfHeight, float heightShare);
AdventHouseHandPose DragHand(Engine::Vec2 from, Engine::Vec2 to, float handScale, float worldScale);
Engine::Vec2 DragHandEnd(const AdventHouseHandPose& pose);

}  // namespace AdventHouseIdleSchedule
}  // namespace TC::World::Game::AdventCalendar
