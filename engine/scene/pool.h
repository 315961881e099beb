#pragma once
#include <string>
#include <vector>

#include "engine/scene/object.h"

namespace Engine {

// Copies of templates that are used again instead of being made anew. One that comes back is switched off and rests
// where it is; one that is taken again has the place, turn and size of a new copy, and gets its enabled hooks.
class Pool {
public:
    SceneObject& Take(const Template& source, SceneObject& parent);
    void Return(SceneObject& copy);
    void ReturnAll();

private:
    struct Copy {
        Ref<SceneObject> object;
        const Template* source;
        Vec3 position, angles, scale;
        bool isTaken = true;
    };
    std::vector<Copy> _copies;
};

}  // namespace Engine
