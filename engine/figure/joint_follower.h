#pragma once
#include <string>

#include "engine/scene/component.h"

namespace Engine {

class Figure;

// Keeps its object at a joint of a figure, with its angle and size, wherever in the hierarchy the object stands.
class JointFollower : public Component {
public:
    static constexpr int Order = 20000;  // after whatever else moves the figure late in the frame

    void Describe(Fields& field) override;
    void OnEnabled() override { Follow(); }
    void OnFirstFrame() override;
    void OnLateUpdate() override { Follow(); }

    Ref<Figure> figure;
    std::string joint;

private:
    void Follow();
};

}  // namespace Engine
