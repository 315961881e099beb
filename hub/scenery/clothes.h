#pragma once
#include <map>
#include <string>

#include "engine/draw/picture.h"
#include "engine/figure/figure.h"
#include "engine/scene/component.h"

namespace Hub {

// What the figure on its object, or on the nearest one above, wears as long as this is there: a picture for each slot.
//     "Hub.Clothes": { "wears": { "scarf": "winter/scarf", "hand-left": "winter/mitten" } }
class Clothes : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override { field("wears", _wears); }
    void OnEnabled() override;
    void OnDisabled() override;

private:
    std::map<std::string, Engine::Ref<Engine::Picture>> _wears;
    Engine::Ref<Engine::Figure> _figure;
};

}  // namespace Hub
