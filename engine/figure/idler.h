#pragma once
#include <string>
#include <vector>

#include "engine/scene/component.h"

namespace Engine {

class Figure;

// Keeps the figure on its object alive while nobody else wants anything of it: whenever its clip is over, one of these
// follows, and now and then it blinks. Figures that stand together don't move in step.
//     "Idler": { "clips": ["idle", "idle", "look-about"], "blink": "blink" }
class Idler : public Component {
public:
    static constexpr int BlinkTrack = 1;

    void Describe(Fields& field) override;
    void OnEnabled() override;
    void OnUpdate() override;

private:
    Task<> Blink();

    std::vector<std::string> _clips;
    std::string _blink;
    Vec2 _pause{2, 6};  // the shortest and the longest one between two blinks, in seconds
    Ref<Figure> _figure;
};

}  // namespace Engine
