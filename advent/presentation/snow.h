#pragma once
#include <span>

#include "advent/presentation/camera/world_scale.h"
#include "engine/draw/camera.h"

namespace TC::World::Game::AdventCalendar {

// A camera that could be followed.
struct AdventSnowCamera {
    bool Usable, SameScene, Shows;  // it sees the layer of the snow
    float Depth;
};

// Where snow has to fall so that it crosses every view, always as dense and as large on the screen.
namespace AdventSnowRules {

inline constexpr float REFERENCE_HALF_HEIGHT = 5;  // of a view in which it has its own size
inline constexpr float TOP_MARGIN_OF_HALF_HEIGHT = 0.15f;
inline constexpr float WIDE_ASPECT = 7 / 3.f;
inline constexpr float MIN_HALF_HEIGHT = 0.01f;
using AdventWorldScale::MIN_DIVISOR, AdventWorldScale::NonZero;
inline constexpr char SORTING_LAYER[] = "HighestSortingGroup";
inline constexpr int SORTING_ORDER = 1000;

float ScaleFor(float halfHeight);
Engine::Vec3 EmitterPosition(Engine::Vec2 camera, float halfHeight, float z);
Engine::Vec3 LocalScale(float scale, Engine::Vec3 parentScale);
// The best camera, or -1: one of the snow's own scene comes first, then the one that draws last.
int PickCamera(std::span<const AdventSnowCamera> cameras);
bool Better(const AdventSnowCamera& candidate, const AdventSnowCamera& current);

// For those who write snow: whether it is wide enough, and reaches the ground before it melts.
constexpr float WidthFor(float aspect) { return std::max(aspect, 0.f) * 2 * REFERENCE_HALF_HEIGHT; }
constexpr bool CoversEveryScreen(float emitterWidth) { return emitterWidth >= WidthFor(WIDE_ASPECT) - 0.00001f; }
constexpr float FallToBottom() { return REFERENCE_HALF_HEIGHT * (2 + TOP_MARGIN_OF_HALF_HEIGHT); }
constexpr bool ReachesTheBottom(float lifetime, float slowest) {
    return std::max(slowest, -slowest) * lifetime >= FallToBottom();
}

}  // namespace AdventSnowRules

// Keeps the snow on its object just above the upper edge of what a camera shows. Without a camera of its own it follows
// the one that sees it, as a day's room has none.
class AdventSnow : public Engine::Component {
public:
    static constexpr int Order = 10000;  // after whatever moves the camera

    Engine::Camera* Followed() const { return _followed.Get(); }

    void Describe(Engine::Fields& field) override { FIELDS(field, _camera); }
    void OnEnabled() override { Follow(); }
    void OnLateUpdate() override { Follow(); }

private:
    void Follow();
    Engine::Camera* Resolve() const;

    Engine::Ref<Engine::Camera> _camera, _followed;
};

}  // namespace TC::World::Game::AdventCalendar
