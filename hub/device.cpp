/*
 * Answers whether the network can be reached at all, and whether the device's region code is
 * exactly "gb" in lower case.
 */
#include "hub/device.h"

#include "engine/base/log.h"
#include "engine/device/device.h"
#include "engine/net/network.h"

namespace Hub::HubGlobals {

using namespace Engine;

bool CheckInternetConnection() { return Network::Reach() != Reachability::None; }

bool IsLocalUK() {
    const std::string region = Device::Region();
    const bool isUk = region == "gb";
    Log::Info("Locale={0} IsUk={1}", region, isUk);
    return isUk;
}

}  // namespace Hub::HubGlobals
