#pragma once
#include <string>
#include <vector>

#include "engine/scene/component.h"
#include "engine/ui/rect.h"

namespace Hub {

// Decorates the scene that its own scene was added to. Each of its children is named by the way to a thing there, and
// goes to lie on it: from then on it moves and hides with the thing. What doesn't fit the season is hidden meanwhile.
//     "Winter": { "Hub.Decoration": { "hides": ["Meadow/Tulip"] }, "children": {
//         "Hill/Tree": { "Sprite": "winter/tree" } } }
class Decoration : public Engine::Component {
public:
    static constexpr int Order = Engine::Rect::Order - 10;  // before anything on its children is created

    void Describe(Engine::Fields& field) override { field("hides", _hides); }
    void OnCreated() override;
    void OnDestroyed() override;

private:
    Engine::SceneObject* Find(const std::string& path) const;

    std::vector<std::string> _hides;
    std::vector<Engine::Ref<Engine::SceneObject>> _laid, _hidden;
};

}  // namespace Hub
