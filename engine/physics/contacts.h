#pragma once

namespace Engine {

class Collider;

// Tells components what their colliders meet and part from: OnMeet, OnPart. What has no size meets nothing.
class Contacts {
public:
    static void Update();                       // after each fixed step
    static void Forget(const Collider& going);  // without a word: when it comes back, it meets everything anew
};

}  // namespace Engine
