#pragma once
#include "engine/tween/tween.h"
#include "engine/tween/tween_property.h"

namespace Engine {

class TweenRecord;

// All tweens that there are, in the order in which they were made.
class Tweens {
public:
    // Moves everything on by the frame's time.
    static void Update();
    // Gives what was made since then its first moment, at time 0; also what is made by that.
    static void BeginNew();

    // For the modules whose things can be tweened. Without a target the tween is dead from the start.
    static Tween Change(const Referable* target, const TweenProperty& property, Vec4 to, float seconds);
    // Those of every object, for whoever else moves them: "position", "x", "y", "angles", "angle" and "scale", all
    // local. Null for another name.
    static const TweenProperty* ObjectProperty(std::string_view name);

    // For the handles
    static TweenRecord& Add(const Referable* target, float seconds);
    static Tween HandleOf(const TweenRecord& record);
    static TweenRecord* Find(const Tween& tween);  // null for a dead one
    static void StopWhere(const std::function<bool(const TweenRecord&)>& matches);
    static void CompleteWhere(const std::function<bool(const TweenRecord&)>& matches);  // also what these start
};

}  // namespace Engine
