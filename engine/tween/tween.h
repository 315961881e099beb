#pragma once
#include <concepts>
#include <cstdint>
#include <functional>
#include <string_view>
#include <vector>

#include "engine/base/event.h"
#include "engine/math/color.h"
#include "engine/math/ease.h"
#include "engine/math/vec.h"

namespace Engine {

class Camera;
class CanvasGroup;
class Drawable;
class Image;
class Rect;
class SceneObject;

// A change of some value over time, as a small handle: copy it, keep it, forget it. When its work is done or its target
// is gone it is dead, and every call on a dead one is harmless.
//
//     Tween::LocalY(_balloon, 1060, 3).Ease(Ease::InCubic).Then(this, &Balloon::Reset);
//     Sequence().Append(Tween::Scale(_star, 1.2f, 0.2f)).AppendPause(1).AppendCall(this, &Star::Shine);
//
// It begins with the first tween update after the call that made it, so there is time to set it up or to put it into a
// sequence. The start value is read when it begins, after its delay. It belongs to its target: it runs on while the
// target is inactive and ends silently with it.
class Tween {
public:
    Tween() = default;

    // To a value, from wherever the target is when the tween begins.
    static Tween Position(SceneObject* target, Vec3 to, float seconds);
    static Tween LocalPosition(SceneObject* target, Vec3 to, float seconds);
    static Tween LocalX(SceneObject* target, float to, float seconds);
    static Tween LocalY(SceneObject* target, float to, float seconds);
    static Tween Angles(SceneObject* target, Vec3 to, float seconds);  // local, like those below
    static Tween Angle(SceneObject* target, float to, float seconds);  // by the numbers: 360 more is a full turn
    static Tween Scale(SceneObject* target, Vec3 to, float seconds);
    static Tween Scale(SceneObject* target, float to, float seconds);

    static Tween Color(Drawable* target, Engine::Color to, float seconds);
    static Tween Alpha(Drawable* target, float to, float seconds);
    static Tween Alpha(CanvasGroup* target, float to, float seconds);
    static Tween AlphaOfAll(SceneObject* target, float to, float seconds);  // everything drawn on it and below it
    static Tween Fill(Image* target, float to, float seconds);
    static Tween Anchored(Rect* target, Vec2 to, float seconds);
    static Tween Size(Rect* target, Vec2 to, float seconds);
    static Tween ViewSize(Camera* target, float to, float seconds);

    // Any value: `set` gets it in every update, the last time exactly `to`.
    static Tween Value(const Referable* target, float from, float to, float seconds, std::function<void(float)> set);
    // The start value is read by `get` when the tween begins.
    static Tween Value(const Referable* target, std::function<Vec4()> get, std::function<void(Vec4)> set, Vec4 to,
                       float seconds);

    // Swings about the present value, to one side and the other, and ends exactly there. A punch is regular, a shake
    // a little wild.
    static Tween PunchScale(SceneObject* target, Vec3 strength, float seconds, float perSecond = 10);
    static Tween PunchPosition(SceneObject* target, Vec3 strength, float seconds, float perSecond = 10);
    static Tween ShakePosition(SceneObject* target, Vec3 strength, float seconds, float perSecond = 10,
                               bool fades = true);
    static Tween ShakeAngles(SceneObject* target, Vec3 strength, float seconds, float perSecond = 10,
                             bool fades = true);

    // How it runs
    Tween& From(Vec4 value);  // applied when the tween begins
    Tween& From(float value) { return From(Vec4{value, value, value, value}); }
    template <std::same_as<Vec3> V>  // a template, so that From({0, 1}) still means a Vec4
    Tween& From(V value) {
        return From(Vec4{value.x, value.y, value.z});
    }
    template <std::same_as<Engine::Color> C>
    Tween& From(C value) {
        return From(Vec4{value.r, value.g, value.b, value.a});
    }
    Tween& Delay(float seconds);
    Tween& Ease(Engine::Ease ease, float overshoot = 1.70158f);
    Tween& Ease(std::function<float(float)> curve);
    Tween& Repeat(int times = Endless);       // each time from the start; Repeat(1) runs once
    Tween& ThereAndBack(int trips = 1);       // each trip ends at the start value
    Tween& Legs(int legs);                    // single legs, there, back, there, ...
    Tween& Unscaled(bool isUnscaled = true);  // runs on unscaled time instead of game time
    Tween& Paused(bool isPaused = true);

    // What it tells
    Tween& OnStart(Callback<> call);
    Tween& OnUpdate(Callback<float> call);  // progress 0..1, eased
    Tween& Then(Callback<> call);           // when it has arrived; several are called in order
    template <class Owner, class Method>
    Tween& Then(Owner* owner, Method method) {
        return Then(Callback<>(owner, method));
    }

    bool IsAlive() const;
    float Elapsed() const;   // without the delay
    float Duration() const;  // of all repetitions, likewise; infinite for an endless one
    void Stop() const;       // leaves the value where it is and calls nothing
    void Complete() const;   // lands at the end value at once, nested steps included, and calls Then

    static void StopAll(std::vector<Tween>& tweens);   // and forgets them
    static void StopAll(const Referable* target);      // of exactly this object or component
    static void StopAllOn(const SceneObject& object);  // of the object and its components: moves, fades, values
    // All that moves on an object and below it is where it ends at once, with what that starts.
    static void CompleteAllWithin(const SceneObject& object);

    static constexpr int Endless = -1;

protected:
    friend class Tweens;
    explicit Tween(std::uint64_t id) : _id(id) {}

private:
    template <class Function>
    Tween& Set(const Function& set);  // does something to what this handle stands for, if that is alive
    Tween& SetRounds(int rounds, bool isMirrored);

    std::uint64_t _id = 0;
};

// Tweens, calls and pauses on one time line. What is put into it runs on its clock alone. It waits for its first update
// to be filled; there it also makes its first call. Steps of one time run in the order in which they were put in. A
// step that is stopped, or whose target is gone, leaves the others as they were.
class Sequence : public Tween {
public:
    Sequence();  // belongs to nobody: it ends with its last step
    explicit Sequence(const Referable* owner);

    Sequence& Append(const Tween& step);  // after everything so far
    Sequence& Join(const Tween& step);    // together with the last one
    Sequence& Insert(float at, const Tween& step);
    Sequence& AppendPause(float seconds);
    Sequence& AppendCall(Callback<> call);
    Sequence& InsertCall(float at, Callback<> call);
    template <class Owner, class Method>
    Sequence& AppendCall(Owner* owner, Method method) {
        return AppendCall(Callback<>(owner, method));
    }
    template <class Owner, class Method>
    Sequence& InsertCall(float at, Owner* owner, Method method) {
        return InsertCall(at, Callback<>(owner, method));
    }

private:
    double End() const;
    void Put(double at, const Tween& step);
};

}  // namespace Engine
