#pragma once

namespace Engine {

// What moves by clips: a part of a component that takes part while the component is enabled.
class Animated {
public:
    virtual void Animate() = 0;  // once a frame

protected:
    ~Animated() = default;
    void Join();
    void Leave();
};

class Animators {
public:
    static void Update();  // all of them, in the order in which they were enabled
};

}  // namespace Engine
