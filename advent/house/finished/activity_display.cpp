#include "advent/house/finished/activity_display.h"

#include <algorithm>
#include <cmath>

#include "advent/activity/show/dial_math.h"
#include "advent/rooms/goals/dial.h"
#include "advent/rooms/goals/dial_hand.h"
#include "advent/season/days/calendar_config.h"
#include "engine/draw/mask.h"
#include "engine/draw/particles.h"
#include "engine/draw/sorting_group.h"
#include "engine/draw/sprite.h"
#include "engine/figure/figure.h"
#include "engine/ui/rect.h"
#include "engine/ui/rect_mask.h"

namespace TC::World::Game::AdventCalendar {

using namespace Engine;

namespace {

void PoseAtStart(const SceneObject& root) {
    for (const AdventDial* dial : root.GetAllInChildren<AdventDial>(true)) {
        if (!dial->Hand()) continue;
        const float degrees = AdventDialMath::StepDegrees(dial->StartStep(), dial->Steps());
        dial->Hand()->Object().SetLocalAngle(AdventDialMath::ZRotation(degrees));
    }
}

}  // namespace

// Under a parent that is switched off no part of the room begins to live.
SceneObject& AdventActivityDisplay::Spawn(const Template& room, SceneObject& parent, std::string name) {
    SceneObject& holder = SceneObject::Create("[Display Holder]", &parent);
    holder.SetActive(false);
    SceneObject& made = SceneObject::Create(room, &holder);
    made.Rename(std::move(name));
    PoseAtStart(made);
    MakeInert(made);
    made.SetParent(parent, false);
    DestroyNow(&holder);
    return made;
}

bool AdventActivityDisplay::Keeps(const Component& component) {
    const std::type_info& kind = typeid(component);
    return kind == typeid(Sprite) || kind == typeid(Figure) || kind == typeid(SortingGroup) ||
           kind == typeid(SpriteMask) || kind == typeid(Mask) || kind == typeid(Rect) || kind == typeid(RectMask);
}

void AdventActivityDisplay::MakeInert(SceneObject& root) { Strip(root, Keeps); }

void AdventActivityDisplay::Strip(SceneObject& root, const std::function<bool(const Component&)>& keeps) {
    const std::vector<Component*> components(root.Components().begin(), root.Components().end());
    for (Component* component : components) {
        if (!keeps(*component)) DestroyNow(component);
    }
    for (SceneObject* child : root.Children()) Strip(*child, keeps);
}

std::vector<Box> AdventActivityDisplay::Pictures(const SceneObject* root) {
    constexpr float Drawn = 0.01f;
    std::vector<Box> pictures;
    if (!root) return pictures;
    for (const Drawable* picture : root->GetAllInChildren<Drawable>()) {
        const bool isParticles = dynamic_cast<const Particles*>(picture);
        if (isParticles || !picture->IsEnabled() || picture->color.a <= Drawn) continue;
        if (const Box area = picture->WorldBounds(); !area.IsEmpty()) pictures.push_back(area);
    }
    return pictures;
}

void AdventActivityDisplay::SetSortingOrder(SceneObject& root, int order) {
    SortingGroup* group = root.Get<SortingGroup>();
    if (!group) group = &root.Add<SortingGroup>();
    group->layer = "Content";
    group->order = order;
}

namespace AdventActivityDisplayPlan {

std::vector<int> FinishedDays(const std::vector<int>& completed, AdventHouseEntryMode mode, int playedDay) {
    std::vector<int> days;
    for (int day = 1; day <= AdventCalendarConfig::TOTAL_DAYS; ++day) {
        const bool isPlayed = mode == AdventHouseEntryMode::Region && day == playedDay;
        if (!isPlayed && std::ranges::find(completed, day) != completed.end()) days.push_back(day);
    }
    return days;
}

std::vector<int> DisplayDays(const std::vector<int>& completed, AdventHouseEntryMode mode, int playedDay) {
    std::vector<int> days;
    for (int day = 1; day <= AdventCalendarConfig::TOTAL_DAYS; ++day) {
        const bool isPlayed = mode == AdventHouseEntryMode::Region && day == playedDay;
        if (!isPlayed && std::ranges::find(completed, day) == completed.end()) days.push_back(day);
    }
    return days;
}

bool Overlaps(const Box& a, const Box& b) {
    constexpr float Touching = 0.0001f;
    const Vec2 common{std::min(a.max.x, b.max.x) - std::max(a.min.x, b.min.x),
                      std::min(a.max.y, b.max.y) - std::max(a.min.y, b.min.y)};
    return common.x > Touching && common.y > Touching;
}

bool HiddenByOverlap(const std::vector<Box>& neighbour, const std::vector<Box>& playedRoom) {
    return std::ranges::any_of(neighbour, [&](const Box& picture) {
        return std::ranges::any_of(playedRoom, [&](const Box& played) { return Overlaps(picture, played); });
    });
}

std::vector<int> LoadOrder(std::vector<std::pair<int, Vec2>> places, Vec2 camera) {
    std::ranges::stable_sort(places, {}, [&](const auto& place) {
        return std::pair(Dot(place.second - camera, place.second - camera), place.first);
    });
    std::vector<int> days;
    for (const auto& place : places) days.push_back(place.first);
    return days;
}

}  // namespace AdventActivityDisplayPlan
}  // namespace TC::World::Game::AdventCalendar
