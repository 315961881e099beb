#pragma once
#include "engine/data/loading.h"

namespace Engine {

// All loads that have not been released.
class Loads {
public:
    static LoadHandle Start(const Referable* owner, std::string_view folder, std::vector<std::string> keys,
                            Sharpness sharpness);
    static void Deliver();  // tells those who wait, and releases the loads of owners that are gone
    static void ReleaseAll();
};

}  // namespace Engine
