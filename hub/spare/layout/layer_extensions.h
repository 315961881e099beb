#pragma once
#include "engine/scene/object.h"

struct LayerExtensions {
    // Of the object and everything below it, active or not.
    static void SetLayer(Engine::SceneObject& object, int layer) {
        object.layer = layer;
        for (Engine::SceneObject* child : object.Children()) SetLayer(*child, layer);
    }
};
