#pragma once
#include "engine/draw/text/text.h"

namespace EBooks {

// A curve through points, each with the slope in which it is reached and left.
class Curve {
public:
    struct Key {
        float time, value, inTangent, outTangent;
        void Describe(Engine::Fields& field);
        bool operator==(const Key&) const = default;
    };

    Curve(std::initializer_list<Key> points) : keys(points) {}
    double At(double time) const;  // level before the first key and after the last one

    std::vector<Key> keys;
};

// Bends the title on its object into an arch, and again whenever the title changes.
class TitleWarp : public Engine::Component {
public:
    void Describe(Engine::Fields& field) override;
    void OnEnabled() override;

private:
    Engine::Task<> WarpText();
    void Bend();

    static constexpr float s_defaultCurveScale = 0.05f;
    Engine::Ref<Engine::Text> m_TextComponent;
    Curve VertexCurve{{0, 0, 0, 4}, {0.5f, 1, 0, 0}, {1, 0, -4, 0}};
    float m_angleMultiplier = 1;  // how high the arch is: half of this, in the text's own units
};

}  // namespace EBooks
