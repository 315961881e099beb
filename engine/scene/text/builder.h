#pragma once
#include <string>
#include <vector>

#include "engine/scene/object.h"

namespace Engine {

class Json;

// Makes objects from their text: all of them first, then the fields of their components, so that any field can refer to
// any object. No hook runs here. A mistake is an error line, and the rest is made all the same.
//
// In a text, names with a capital are component types ("Image", "Tidewell.Audio.AudioManager"; "SoundSource 2" is
// another one of the same type). The object itself has:
//     "template": "loading/balloon"   everything of that template, which the rest of this text adds to and changes
//     "children": { "Name": {...} }   in the order of the hierarchy
//     "active": false                 the children of a state machine begin like this, unless theirs says true
//     "position": [x, y], "angle": 90, "angles": [x, y, z], "scale": 2 or [x, y]
//     "layer": "Touchable", "tag": "Player"
class Builder {
public:
    explicit Builder(SceneObject& root) : _root(root) {}
    void Build(const Json& text, const std::string& file);

private:
    // Fields that are filled when all objects exist.
    struct Pending {
        Component* component;
        const Json* text;
        std::string file;
        SceneObject* root;
    };

    void Make(SceneObject& object, const Json& text, const std::string& file, SceneObject& root);
    void MakeChildren(SceneObject& object, const Json& text, const std::string& file, SceneObject& root);
    void MakeTemplate(SceneObject& object, const Json& key, const std::string& file);
    void MakeComponent(SceneObject& object, const Json& text, const std::string& file, SceneObject& root);
    void Fill();

    SceneObject& _root;
    std::vector<const Json*> _texts;  // that are being read, each within the one before
    std::vector<Pending> _pending;
};

}  // namespace Engine
