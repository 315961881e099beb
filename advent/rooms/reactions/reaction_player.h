#pragma once
#include <functional>
#include <vector>

#include "advent/activity/show/move_along_plan.h"
#include "advent/rooms/reactions/reaction_step.h"
#include "engine/draw/drawable.h"
#include "engine/tween/tween.h"

namespace TC::World::Game::AdventCalendar {

class AdventTwoFrameFade;

// What a reaction needs of the room that it plays in. The lists are the room's: it stops what is in them.
struct AdventReactionStage {
    using Sound = std::function<void(const Tidewell::VorUziv::Audio::AudioConfigAssetReference&)>;

    const Engine::Referable* owner = nullptr;  // the reaction ends with it
    Engine::SceneObject* effectsRoot = nullptr;
    Sound playVo{}, playSfx{};
    std::vector<Engine::Tween>* loops = nullptr;  // endless motions; without a list there are none
    std::vector<Engine::Tween>* later = nullptr;  // steps that wait for their target to appear; else all are built now
    float worldScale = 1;
    std::function<Engine::Tween(float seconds, Engine::Ease ease)> frameRoom{};
    std::function<bool()> isSkipped{};  // the rest happens at once, so nothing of it is heard or bursts
    bool onlyWhatLasts = false;
};

// Turns a list of steps into one sequence. A step that can't be played is skipped with a warning that names it; the
// others play all the same.
namespace AdventReactionPlayer {

using Steps = std::vector<AdventReactionStep>;

inline constexpr float PUNCH_DEFAULT = 0.1f;
inline constexpr float SHAKE_DEFAULT_DEGREES = 5;
inline constexpr float SWAY_DEFAULT_DEGREES = 8;
inline constexpr int MAX_PARTICLES = 500;
inline constexpr float EPSILON = 0.0001f;

// Starts at once; dead when there are no steps.
Engine::Tween Play(const Steps& steps, const AdventReactionStage& stage);
void AddAll(Engine::Sequence& sequence, const Steps& steps, const AdventReactionStage& stage);

// Those of one time begin with what is shown; else they stay in the author's order.
Steps InPlayOrder(const Steps& steps);

float Seconds(const Steps& steps);  // until the last one ends; of a loop only its start counts
float DurationOf(const AdventReactionStep& step);
float DefaultSeconds(AdventReactionKind kind);

// Shaken things end where they stood before: remember the angles, and put them back when the shaking was stopped.
struct Rest {
    Engine::Ref<Engine::SceneObject> Target;
    Engine::Vec3 Rotation;
};
std::vector<Rest> ShakeRests(const Steps& steps);
void Restore(const std::vector<Rest>& rests);

// All that is drawn on an object and below it, inactive ones too, but not what hides by itself: second frames, glows
// and sparkles.
std::vector<Engine::Drawable*> Renderers(const Engine::SceneObject* target);
std::vector<AdventTwoFrameFade*> FadesOf(const Engine::SceneObject* target);

// The angle of a swinging thing.
float SwayDegrees(float seconds, float amplitudeDegrees, float secondsPerSwing);

}  // namespace AdventReactionPlayer
}  // namespace TC::World::Game::AdventCalendar
