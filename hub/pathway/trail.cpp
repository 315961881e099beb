/*
 * Draws the road along the zone's path, puts stones on it and lights both up to the highest place
 * in the player's progress. The first frame lays the whole road and the stones once. After that,
 * each update compares the progress with the length shown and lets that length glide after it.
 * Line and stones are both painted from this one length, so they stay in step.
 */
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
    field("stone", _stone);
    field("lit", _litColor);
}

// The end is added by itself, since the steps rarely hit it: from 0 to 1 gives 0, 0.4, 0.8 and 1.
std::vector<Vec2> Trail::Points(float from, float to) const {
    constexpr float step = 0.4f;
    std::vector<Vec2> points;
    for (float distance = from; distance < to; distance += step) points.push_back(_zone->GetPath().At(distance));
    points.push_back(_zone->GetPath().At(to));
    return points;
}

float Trail::Reached() const {
    const auto player = Player::PlayerManager::Instance();
    const int highest = player ? player->GetPathwayHighest(PathwayStateManager::CURRENT_LEVEL) : 0;
    return std::min(_zone->DistanceOf(float(highest)), _zone->GetPath().Length());  // a damaged save may name any place
}

void Trail::OnFirstFrame() {
    const std::vector<Vec2> all = Points(0, _zone->GetPath().Length());
    for (const Ref<LineStrip>& line : _road) line->points = all;
    LayStones();
    // Starting at the full length keeps old progress from growing in again.
    _shown = Reached();
    ShowReached();
}

static constexpr float BetweenStones = 0.7f;

void Trail::LayStones() {
    for (float distance = 0; distance < _zone->GetPath().Length(); distance += BetweenStones) {
        SceneObject& stone = SceneObject::Create("Stone", &Object());
        stone.SetLocalPosition(_zone->GetPath().At(distance));
        _stones.emplace_back(stone.Add<Sprite>());
        _stones.back()->picture = _stone;
    }
}

void Trail::ShowReached() {
    _walked->points = Points(0, _shown);
    const Color waiting = _litColor.WithAlpha(0.3f);
    for (std::size_t i = 0; i < _stones.size(); ++i) {
        // The distance comes from the index, so the order and spacing must match LayStones: with
        // 1.5 shown, the stones at 0, 0.7 and 1.4 are lit.
        _stones[i]->color = float(i) * BetweenStones <= _shown ? _litColor : waiting;
    }
}

void Trail::OnUpdate() {
    const float left = Reached() - _shown;
    if (std::abs(left) < 0.01f) return;
    // A frame of 0.05 s covers a fifth of what is left; the clamp keeps a long frame from
    // overshooting.
    _shown += left * Clamp01(4 * Clock::Delta());
    ShowReached();
}

}  // namespace Hub
