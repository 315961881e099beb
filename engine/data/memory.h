#pragma once

namespace Engine {

// Sees to it that memory which the app has freed goes back to the system. Left to itself the C library keeps much of
// it, and the app grows by a half.
class Memory {
public:
    static void SetUp();
    static void ExpectLeftovers();  // a scene has gone
    static void Update();           // once a frame
};

}  // namespace Engine
