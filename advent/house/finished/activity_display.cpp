/*
 * Makes a still picture out of a day's room template. The room is created under a switched-off
 * holder, its clock hands are set, all but its drawing and layout components are destroyed, and
 * only then does it move under its real parent. The other functions work on the finished picture:
 * they measure what it draws, switch off the shared tree and set its sorting.
 */
#include "advent/house/finished/activity_display.h"

#include <algorithm>
#include <set>

#include "advent/activity/show/dial_math.h"
#include "advent/house/finished/activity_display_plan.h"
#include "advent/house/finished/finished_scene_plan.h"
#include "advent/rooms/activity_room.h"
#include "advent/rooms/goals/dial.h"
#include "advent/rooms/goals/dial_hand.h"
#include "engine/draw/mask.h"
#include "engine/draw/particles.h"
#include "engine/draw/sprite.h"
#include "engine/figure/figure.h"
#include "engine/ui/rect.h"
#include "engine/ui/rect_mask.h"

namespace TC::World::Game::AdventCalendar::AdventActivityDisplay {

using namespace Engine;

namespace {

// Works on the object first, then on its children, and gathers the type names in a set, so a kind
// removed ten times is told once.
void StripInto(SceneObject& object, const std::function<bool(const Component&)>& keeps,
               std::set<std::string>& removed) {
    // A copy, because DestroyNow changes the object's own list while the loop runs.
    const std::vector<Component*> components(object.Components().begin(), object.Components().end());
    for (Component* component : components) {
        if (keeps(*component)) continue;
        removed.emplace(component->GetType().name);
        DestroyNow(component);
    }
    for (SceneObject* child : object.Children()) StripInto(*child, keeps, removed);
}

}  // namespace

// Under a parent that is switched off no part of the room begins to live.
SceneObject* Spawn(const Template& room, SceneObject& parent, std::string name, const Placement& place) {
    struct Holder {
        explicit Holder(SceneObject& parent) : object(SceneObject::Create("[Display Holder]", &parent)) {
            object.SetActive(false);
        }
        ~Holder() { DestroyNow(&object); }
        SceneObject& object;
    } const holder(parent);

    SceneObject& made = SceneObject::Create(room, &holder.object);
    const AdventActivityRoom* rules = made.Get<AdventActivityRoom>();
    // Must be asked before MakeInert, which destroys the room component too. On this return the
    // room still hangs under the holder and goes with it.
    if (rules && rules->HidesInWholeHouse()) return nullptr;
    made.Rename(std::move(name));
    // Needs the dial components, so it has to run before MakeInert takes them away; the angle of
    // the hand stays.
    PoseAtStart(made);
    MakeInert(made);
    // Figures survive the stripping because they draw, so their animation is halted by its speed
    // instead.
    for (Figure* figure : made.GetAllInChildren<Figure>(true)) figure->speed = 0;
    // Moves the room out before the holder's destructor runs at the end of this function, or it
    // would be destroyed along with it.
    made.SetParent(parent, false);
    made.SetPosition(place.Position);
    made.SetLocalScale(place.LocalScale);
    return &made;
}

void PoseAtStart(const SceneObject& room) {
    for (const AdventDial* dial : room.GetAllInChildren<AdventDial>(true)) {
        // A dial without a hand has nothing to turn and is skipped.
        if (!dial->Hand()) continue;
        const float degrees = AdventDialMath::StepDegrees(dial->StartStep(), dial->Hand()->Steps());
        dial->Hand()->Object().SetLocalAngle(AdventDialMath::ZRotation(degrees));
    }
}

bool Keeps(const Component& component) {
    // Compares exact types: a class derived from Sprite is not kept unless it is listed here
    // itself. Particles are not listed, so they go.
    const std::type_info& kind = typeid(component);
    return kind == typeid(Sprite) || kind == typeid(Figure) || kind == typeid(SortingGroup) ||
           kind == typeid(SpriteMask) || kind == typeid(Mask) || kind == typeid(Rect) || kind == typeid(RectMask);
}

std::vector<std::string> MakeInert(SceneObject& room) { return Strip(room, Keeps); }

std::vector<std::string> Strip(SceneObject& room, const std::function<bool(const Component&)>& keeps) {
    std::set<std::string> removed;
    StripInto(room, keeps, removed);
    return {removed.begin(), removed.end()};
}

std::vector<Box> Pictures(const SceneObject* root) {
    std::vector<Box> pictures;
    if (!root) return pictures;
    for (const Drawable* picture : root->GetAllInChildren<Drawable>()) {
        // Left out are particles, disabled pictures, those with an alpha of 0.01 or less, and
        // those with empty bounds. A display that is faded to 0 would therefore yield no boxes at
        // all.
        const bool isParticles = dynamic_cast<const Particles*>(picture);
        if (isParticles || !picture->IsEnabled() || picture->color.a <= AdventActivityDisplayPlan::DRAWN_ALPHA)
            continue;
        if (const Box area = picture->WorldBounds(); !area.IsEmpty()) pictures.push_back(area);
    }
    return pictures;
}

bool LeaveOutSharedTree(const SceneObject& room, int day) {
    // On other days the tree is not even looked for, and the answer is false.
    if (!AdventActivityDisplayPlan::LeavesOutSharedTree(day)) return false;
    SceneObject* tree = room.Find(AdventFinishedScenePlan::SHARED_TREE_PATH);
    if (tree) tree->SetActive(false);
    return tree;
}

SortingGroup& SetSortingOrder(SceneObject& room, int order) {
    // Stripping keeps sorting groups, so a room that brought its own has it reused and not
    // doubled.
    SortingGroup* group = room.Get<SortingGroup>();
    if (!group) group = &room.Add<SortingGroup>();
    group->layer = AdventFinishedScenePlan::SORTING_LAYER;
    group->order = order;
    return *group;
}

}  // namespace TC::World::Game::AdventCalendar::AdventActivityDisplay
