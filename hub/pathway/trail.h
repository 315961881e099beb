#pragma once
#include "engine/draw/line_strip.h"
#include "hub/pathway/level_zone.h"

namespace Hub {

// The road that the places of a level stand on. As far as the child has come it shines and its stones are lit; both go
// on to the next place when that one opens.
class Trail : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void OnFirstFrame() override;
    void OnUpdate() override;

private:
    std::vector<Engine::Vec2> Points(float from, float to) const;
    float Reached() const;  // along the path
    void LayStones();
    void ShowReached();

    Engine::Ref<LevelZone> _zone;
    std::vector<Engine::Ref<Engine::LineStrip>> _road;  // one on the other, all along the path
    Engine::Ref<Engine::LineStrip> _walked;
    Engine::Ref<Engine::Picture> _stone;
    Engine::Color _litColor;
    std::vector<Engine::Ref<Engine::Sprite>> _stones;
    float _shown = 0;
};

}  // namespace Hub
