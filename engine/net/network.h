#pragma once
#include <optional>

namespace Engine {

enum class Reachability { None, Mobile, Local };  // no net; one that may cost money; a cable or wireless one

class Network {
public:
    // Whether the device is in a net at all; not whether any server answers. Local when the system can't tell, and
    // without a window.
    static Reachability Reach();

    static void SetReach(std::optional<Reachability> reach);  // for tests; nothing: as it is
};

}  // namespace Engine
