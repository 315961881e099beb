#pragma once

namespace Engine {

class Body;

// Moves all bodies. Between frames their objects lie where they are shown; while steps are taken, where those have
// brought them.
class Bodies {
public:
    static void Add(Body& body);
    static void Remove(Body& body);

    static void ReturnToLastStep();
    static void Step();
    static void ShowBetweenSteps();
};

}  // namespace Engine
