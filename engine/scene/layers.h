#pragma once
#include <string_view>

namespace Engine {

// The names of the layers that objects can be on, for cameras and searches that look at some of them only. Those of
// project/layers.json exist from the start, any other one from its first use on; layer 0 is "Default".
class Layers {
public:
    static int Named(std::string_view name);
    static int Find(std::string_view name);  // -1 when nothing has used it yet
};

}  // namespace Engine
