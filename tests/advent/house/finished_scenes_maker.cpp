/*
 * Plays each activity room by its own hints until the task is over, then writes what can still be
 * seen as the template of its finished scene. The test parameter is the room's slug, which names
 * both the room that is opened and the file that is written. The objects of the solved room are
 * walked from the top, and hidden ones and most components are left out. Large props go into a
 * group "Fixed", the rest keep the groups they had. Running this replaces files in the content
 * folder, relative to the working directory.
 */
#include <fstream>
#include <map>

#include "advent/house/room_alone.h"
#include "advent/house/day/task_activity.h"
#include "engine/draw/camera.h"
#include "engine/draw/mask.h"
#include "engine/draw/particles.h"
#include "engine/draw/sorting_group.h"
#include "engine/draw/sprite.h"
#include "engine/figure/figure.h"
#include "engine/scene/text/json_fields.h"
#include "tests/hub/hub_app.h"

// Plays every room to its end, and writes down what can then be seen as the day's finished scene.
namespace TC::World::Game::AdventCalendar {
namespace {

using namespace Engine;

// An object counts as seen if it or something below it draws. Particles don't count, as they are
// gone a moment later, and neither does a picture that has faded to almost nothing.
bool IsSeen(const SceneObject& object) {
    for (const Drawable* drawn : object.GetAllInChildren<Drawable>()) {
        if (!dynamic_cast<const Particles*>(drawn) && drawn->IsEnabled() && drawn->color.a > 0.01f) return true;
    }
    return false;
}

// Keeps only the fields that differ from those of a newly made component of the same type, which
// holds the template short. Values are compared as written text, so lists and objects need no
// comparison of their own.
Json Fields(Component& component) {
    JsonWriter now, fresh;
    component.Describe(now);
    const std::unique_ptr<Component> other(component.GetType().createComponent());
    other->Describe(fresh);
    const Json values = now.Take(), usual = fresh.Take();
    Json changed = Json::Object();
    for (const Json& value : values.items) {
        const Json* same = usual.Find(value.name);
        if (!same || same->Write(false) != value.Write(false)) changed.Add(value);
    }
    return changed;
}

// Three decimals are enough for a place or a scale, and keep tiny differences between two runs out
// of the file.
Json Numbers(std::initializer_list<float> values) {
    Json list = Json::List();
    for (const float value : values) list.Add(std::round(value * 1000) / 1000);
    return list;
}

// Turns an object and its visible children into template text. The root's place, angle and scale
// are skipped, as they belong to where the room stood and not to the scene. Fields that have their
// usual value are left out.
Json Text(SceneObject& object, bool isRoot = false) {
    Json text = Json::Object();
    const Vec3 at = object.LocalPosition(), scale = object.LocalScale(), angles = object.LocalAngles();
    if (!isRoot && at != Vec3()) text.Set("position", Numbers({at.x, at.y}));
    if (!isRoot && std::abs(angles.z) > 0.01f) text.Set("angle", std::round(double(angles.z) * 100) / 100);
    if (!isRoot && scale != Vec3::One) text.Set("scale", Numbers({scale.x, scale.y}));
    for (Component* component : object.Components()) {
        const auto& kind = typeid(*component);
        // The types are compared exactly, so a class derived from one of these isn't kept. Logic,
        // particles and whatever else the room needs for playing stay behind.
        const bool isKept = kind == typeid(Sprite) || kind == typeid(Figure) || kind == typeid(Mask) ||
                            kind == typeid(SpriteMask) || kind == typeid(SortingGroup);
        if (!isKept || !component->IsSwitchedOn() || (isRoot && kind == typeid(SortingGroup))) continue;
        Json fields = Fields(*component);
        if (Figure* figure = dynamic_cast<Figure*>(component)) {
            // The animation that runs on track 0 at the end is written down, so that the figure
            // goes on with it. One that plays nothing gets "idle".
            fields.Set("plays", std::string(figure->Playing(0).empty() ? "idle" : figure->Playing(0)));
        }
        text.Set(component->GetType().name, fields);
    }
    Json children = Json::Object();
    for (SceneObject* child : object.Children()) {
        // An object without a picture of its own is kept if something below it is seen, so the
        // places of its children still add up.
        if (child->IsActive() && IsSeen(*child)) children.Set(child->Name(), Text(*child));
    }
    if (!children.items.empty()) text.Set("children", children);
    return text;
}

// What fills the room never moves.
bool IsFixed(const SceneObject& thing, float scale) {
    Box drawn;
    for (const Drawable* part : thing.GetAllInChildren<Drawable>()) {
        if (!dynamic_cast<const Particles*>(part) && part->color.a > 0.01f) drawn = drawn.Grown(part->WorldBounds());
    }
    const Vec2 size = drawn.Size() / scale;
    return size.x > 5 || size.y > 6 || size.x * size.y > 18;
}

class Finish : public testing::TestWithParam<std::string> {};

TEST_P(Finish, Scene) {
    Hub::HubApp app("Room-" + GetParam());
    app.Run(0.5f);
    const auto room = [] { return Scenes::Active()->Root().Get<AdventRoomAlone>()->Room(); };
    const auto screen = [](Vec2 world) { return Camera::Main()->ToScreen(Vec3(world)); };
    // Input is held while the room opens, and a press would be lost. This waits for 10 seconds at
    // most, so a stuck room can't hang the run.
    for (int wait = 0; room()->IsInputHeld() && wait < 100; ++wait) app.Run(0.1f);
    bool isOver = false;
    // Listens before the first move, so the end can't be missed if it comes during the loop.
    app["Task"].Get<AdventHouse_TaskActivity>()->Event_Finished.Add(Callback<>(&app, [&isOver] { isOver = true; }));
    // A new hint is asked for after every move, because the last one has changed what is to be
    // done. 60 tries bound a room whose hints lead nowhere.
    for (int tries = 0; !room()->IsSolved() && tries < 60; ++tries) {
        const AdventHintTarget hint = room()->Hint();
        if (hint.Kind == AdventHintKind::Done) {
            room()->Done();
            break;
        }
        const auto points = room()->TryHintPoints(hint);
        // A failed check leaves the test here, before the file is written, so an earlier scene
        // isn't replaced by a half played one.
        ASSERT_TRUE(points);
        app.Press(screen(points->From));
        // Drags go in eight steps, so that the room sees the finger pass over what lies between. A
        // tap is pressed and released in place.
        for (int step = 1; step <= 8 && hint.Kind != AdventHintKind::Tap; ++step)
            app.Move(screen(Lerp(points->From, points->To, float(step) / 8)));
        app.Release();
        app.Run(1);
    }
    // Solving isn't the end: the celebration still runs and changes what stands in the room. Up to
    // 30 seconds are given for it.
    for (int wait = 0; !isOver && wait < 300; ++wait) app.Run(0.1f);
    ASSERT_TRUE(isOver);

    SceneObject& root = room()->Object();
    const float scale = root.Scale().x;
    Json fixed = Json::Object(), groups = Json::Object();
    for (const char* group : {"Props", "Slots", "Elements", "Front"}) {
        Json things = Json::Object();
        for (SceneObject* thing : root.Find(group)->Children()) {
            if (!thing->IsActive() || !IsSeen(*thing)) continue;
            // Only props can become fixed. A large thing in another group stays there, as it may
            // be part of what the child has done.
            if (std::string_view(group) == "Props" && IsFixed(*thing, scale)) fixed.Set(thing->Name(), Text(*thing));
            else things.Set(thing->Name(), Text(*thing));
        }
        Json text = Json::Object();
        text.Set("children", things);
        if (!things.items.empty()) groups.Set(group, text);
    }
    Json scene = Json::Object(), still = Json::Object(), children = Json::Object();
    scene.Set("AdventFinishedScene", Json::Object());
    still.Set("children", fixed);
    children.Set("Fixed", still);
    // "Fixed" goes first and the others follow in the order of the list above. A group in which
    // nothing is seen isn't written at all.
    for (const Json& group : groups.items) children.Set(group.name, group);
    scene.Set("children", children);
    std::ofstream("content/templates/Scene-" + GetParam() + ".json") << scene.Write(true);
}

std::vector<std::string> AllRooms() {
    const TestApp app("{}", "content");
    std::vector<std::string> slugs;
    for (const std::string& key : Content::KeysIn("templates")) {
        // 9 is the length of "Activity-".
        if (key.starts_with("Activity-")) slugs.push_back(key.substr(9));
    }
    return slugs;
}
// Test names may hold letters, digits and underscores, so the dashes of a slug are replaced.
INSTANTIATE_TEST_SUITE_P(, Finish, testing::ValuesIn(AllRooms()), [](const auto& room) {
    std::string name = room.param;
    std::ranges::replace(name, '-', '_');
    return name;
});

}  // namespace
}  // namespace TC::World::Game::AdventCalendar
