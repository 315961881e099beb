/*
 * Makes the tweens of a scene object's place, angles and scale, and those that run on functions of
 * the caller. Each property is a pair of lambdas that turns one aspect of the object into the
 * numbers of a Vec4 and back. The factories choose a property and hand it to Tweens::Change with
 * the end value. Punches and shakes take the same path through Swing, which then sets up the
 * swings in the new record. Tweens by function need no property: they fill a record themselves.
 */
#include <algorithm>
#include <cmath>

#include "engine/scene/object.h"
#include "engine/tween/tween_record.h"
#include "engine/tween/tweens.h"

// What can be tweened about every object, and about anything by functions.
namespace Engine {
namespace {

// Every tween runs on a Vec4, so a Vec3 travels in its first three numbers, and Point drops the
// fourth on the way back.
constexpr Vec4 Numbers(Vec3 v) { return {v.x, v.y, v.z}; }
constexpr Vec3 Point(Vec4 v) { return {v.x, v.y, v.z}; }

constexpr auto position = PropertyOf<SceneObject>([](const SceneObject& o) { return Numbers(o.Position()); },
                                                  [](SceneObject& o, Vec4 to) { o.SetPosition(Point(to)); });
constexpr auto localPosition = PropertyOf<SceneObject>([](const SceneObject& o) { return Numbers(o.LocalPosition()); },
                                                       [](SceneObject& o, Vec4 to) { o.SetLocalPosition(Point(to)); });
constexpr auto localX =
    PropertyOf<SceneObject>([](const SceneObject& o) { return Vec4{o.LocalPosition().x}; },
                            [](SceneObject& o, Vec4 to) {
                                // Y and z are read afresh at each write, so a tween of x and one
                                // of y can run on the same object without undoing each other. At
                                // (3, 5, 0) a value of 6 gives (6, 5, 0).
                                o.SetLocalPosition({to.x, o.LocalPosition().y, o.LocalPosition().z});
                            });
constexpr auto localY =
    PropertyOf<SceneObject>([](const SceneObject& o) { return Vec4{o.LocalPosition().y}; },
                            [](SceneObject& o, Vec4 to) {
                                o.SetLocalPosition({o.LocalPosition().x, to.x, o.LocalPosition().z});
                            });
constexpr auto angles = PropertyOf<SceneObject>([](const SceneObject& o) { return Numbers(o.LocalAngles()); },
                                                [](SceneObject& o, Vec4 to) { o.SetLocalAngles(Point(to)); });
// Reads z of the local angles alone, as a plain number, where the property above carries all
// three.
constexpr auto angle = PropertyOf<SceneObject>([](const SceneObject& o) { return Vec4{o.LocalAngles().z}; },
                                               [](SceneObject& o, Vec4 to) { o.SetLocalAngle(to.x); });
constexpr auto scale = PropertyOf<SceneObject>([](const SceneObject& o) { return Numbers(o.LocalScale()); },
                                               [](SceneObject& o, Vec4 to) { o.SetLocalScale(Point(to)); });

// The strength goes in where other tweens have their end value. The record is looked up again
// through the handle, and without one the set-up is skipped and the handle is returned as it is.
Tween Swing(const SceneObject* target, const TweenProperty& property, Vec3 strength, float seconds, float perSecond,
            bool fades, bool isShake) {
    static std::uint32_t shakes = 0;
    const Tween tween = Tweens::Change(target, property, Numbers(strength), seconds);
    if (TweenRecord* record = Tweens::Find(tween)) {
        record->ease = Ease::Linear;
        record->swings.fade = fades;
        // Half a second at 10 per second gives 5 swings. A very short one, such as 0.04 seconds,
        // rounds to 0 and is raised to 1, so there is at least one swing.
        record->swings.count = std::max(1, int(std::lround(seconds * perSecond)));
        // An odd count is made even, 5 to 6 for example, so that a swing to one side is matched by
        // one to the other.
        if (!fades) record->swings.count += record->swings.count % 2;  // may be repeated without a hitch
        // Seeds lie a thousand apart, 1000 for the first shake and 2000 for the second, so shakes
        // that follow each other start from different numbers. A punch leaves the seed alone.
        if (isShake) record->swings.seed = ++shakes * 1000;
    }
    return tween;
}

}  // namespace

// Finds a property by its exact name, case included, and gives null for an unknown one. The names
// mean local values: "position" is the local position, and the one in the world has no name here.
// The pointers stay valid, as the properties are constants that live as long as the program.
const TweenProperty* Tweens::ObjectProperty(std::string_view name) {
    constexpr std::pair<std::string_view, const TweenProperty*> named[] = {
        {"position", &localPosition}, {"x", &localX},    {"y", &localY},
        {"angles", &angles},          {"angle", &angle}, {"scale", &scale},
    };
    const auto found = std::find_if(std::begin(named), std::end(named), [&](const auto& n) { return n.first == name; });
    return found == std::end(named) ? nullptr : found->second;
}

Tween Tween::Position(SceneObject* target, Vec3 to, float seconds) {
    return Tweens::Change(target, position, Numbers(to), seconds);
}
Tween Tween::LocalPosition(SceneObject* target, Vec3 to, float seconds) {
    return Tweens::Change(target, localPosition, Numbers(to), seconds);
}
Tween Tween::LocalX(SceneObject* target, float to, float seconds) {
    return Tweens::Change(target, localX, {to}, seconds);
}
Tween Tween::LocalY(SceneObject* target, float to, float seconds) {
    return Tweens::Change(target, localY, {to}, seconds);
}
Tween Tween::Angles(SceneObject* target, Vec3 to, float seconds) {
    return Tweens::Change(target, angles, Numbers(to), seconds);
}
Tween Tween::Angle(SceneObject* target, float to, float seconds) {
    return Tweens::Change(target, angle, {to}, seconds);
}
Tween Tween::Scale(SceneObject* target, Vec3 to, float seconds) {
    return Tweens::Change(target, scale, Numbers(to), seconds);
}
Tween Tween::Scale(SceneObject* target, float to, float seconds) { return Scale(target, {to, to, to}, seconds); }

// A punch always fades, so its count stays as rounded and may be odd.
Tween Tween::PunchScale(SceneObject* target, Vec3 strength, float seconds, float perSecond) {
    return Swing(target, scale, strength, seconds, perSecond, true, false);
}
Tween Tween::PunchPosition(SceneObject* target, Vec3 strength, float seconds, float perSecond) {
    return Swing(target, localPosition, strength, seconds, perSecond, true, false);
}
// With fades off, the count of swings is made even in Swing.
Tween Tween::ShakePosition(SceneObject* target, Vec3 strength, float seconds, float perSecond, bool fades) {
    return Swing(target, localPosition, strength, seconds, perSecond, fades, true);
}
Tween Tween::ShakeAngles(SceneObject* target, Vec3 strength, float seconds, float perSecond, bool fades) {
    return Swing(target, angles, strength, seconds, perSecond, fades, true);
}

// There is no function to read the start value, so it has to be given through From at once. The
// setter passes on x alone, so the other three numbers have no effect. When the target is missing,
// From meets an empty handle and changes nothing.
Tween Tween::Value(const Referable* target, float from, float to, float seconds, std::function<void(float)> set) {
    return Value(
               target, nullptr, [set = std::move(set)](Vec4 value) { set(value.x); }, {to}, seconds)
        .From({from});
}

Tween Tween::Value(const Referable* target, std::function<Vec4()> get, std::function<void(Vec4)> set, Vec4 to,
                   float seconds) {
    // This test comes before the record is made, so for a missing or destroyed target neither
    // function is kept or called.
    if (!target || target->IsDestroyed()) return {};
    TweenRecord& record = Tweens::Add(target, seconds);
    record.read = std::move(get);
    record.write = std::move(set);
    record.to = to;
    return Tweens::HandleOf(record);
}

}  // namespace Engine
