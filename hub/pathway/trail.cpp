#include "hub/pathway/trail.h"

#include "core/player/player_manager.h"
#include "engine/time/clock.h"
#include "hub/pathway/pathway_state_manager.h"

namespace Hub {

using namespace Engine;

static const Registered<Trail> registered;

void Trail::Describe(Fields& field) {
    field("zone", _zone);
    field("road", _road);
    field("walked", _walked);
}

std::vector<Vec2> Trail::Points(float from, float to) const {
    constexpr float step = 0.4f;
    std::vector<Vec2> points;
    for (float distance = from; distance < to; distance += step) points.push_back(_zone->GetPath().At(distance));
    points.push_back(_zone->GetPath().At(to));
    return points;
}

float Trail::Reached() const {
    const auto* player = Player::PlayerManager::Instance();
    return _zone->DistanceOf(player ? player->GetPathwayHighest(PathwayStateManager::CURRENT_LEVEL) : 0);
}

void Trail::OnFirstFrame() {
    const std::vector<Vec2> all = Points(0, _zone->GetPath().Length());
    for (const Ref<LineStrip>& line : _road) line->points = all;
    _shown = Reached();
    _walked->points = Points(0, _shown);
}

void Trail::OnUpdate() {
    const float left = Reached() - _shown;
    if (std::abs(left) < 0.01f) return;
    _shown += left * Clamp01(4 * Clock::Delta());
    _walked->points = Points(0, _shown);
}

}  // namespace Hub
