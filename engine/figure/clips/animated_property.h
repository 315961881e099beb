#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/math/vec.h"
#include "engine/scene/object.h"

namespace Engine {

struct TweenProperty;

// Something about an object that clips can move, found by name:
//     "Hand:scale"                     also position, x, y, angle, active; "scale" alone is the animator's own object
//     "Hand/Ring:Sprite.picture"       any field of a component, by the name that scenes use for it
class AnimatedProperty {
public:
    AnimatedProperty(const SceneObject& from, std::string_view name);

    bool Exists() const;
    Vec4 Read() const;
    void Write(Vec4 value);
    void WriteWord(const std::string& word);  // only when it is another one than last

private:
    Ref<SceneObject> _object;
    bool _isActive = false;                    // its switch
    const TweenProperty* _property = nullptr;  // or another property of its own
    Ref<Component> _component;                 // or a field of a component
    std::vector<std::string> _field;
    std::string _word;  // written last
};

}  // namespace Engine
