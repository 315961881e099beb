#pragma once
#include <string_view>

namespace Engine {

// Small settings of this device, each a whole number under a key. A change is safe on the disk when the call returns.
class Preferences {
public:
    static bool Has(std::string_view key);
    static int Get(std::string_view key, int fallback = 0);
    static void Set(std::string_view key, int value);
};

}  // namespace Engine
