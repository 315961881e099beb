/*
 * Tells which kind of net the device has by going through the system's network links and keeping
 * the best. A value set by SetReach takes the place of all that, and without a window one is set
 * from the beginning.
 */
#include "engine/net/network.h"

#include <ifaddrs.h>
#include <net/if.h>
#include <sys/socket.h>

#include <algorithm>
#include <string_view>

#include "engine/base/app_settings.h"
#include "engine/base/at_start.h"

namespace Engine {
namespace {

std::optional<Reachability> played;
const AtStart reset([] {
    played.reset();
    if (!AppSettings::Current().hasWindow) played = Reachability::Local;
});

Reachability ReachThrough(const ifaddrs& link) {
    const bool isUp = (link.ifa_flags & IFF_UP) && (link.ifa_flags & IFF_RUNNING) && !(link.ifa_flags & IFF_LOOPBACK);
    // A link can come without an address, so the pointer is checked before its family is read.
    const bool hasAddress =
        link.ifa_addr && (link.ifa_addr->sa_family == AF_INET || link.ifa_addr->sa_family == AF_INET6);
    if (!isUp || !hasAddress) return Reachability::None;
    const std::string_view name = link.ifa_name;
    // Goes by the usual beginnings of names, such as "wwan0" or "ppp0"; whatever else is up counts
    // as Local.
    const bool isMobile = name.starts_with("ww") || name.starts_with("ppp") || name.starts_with("rmnet");
    return isMobile ? Reachability::Mobile : Reachability::Local;
}

}  // namespace

Reachability Network::Reach() {
    if (played) return *played;
    ifaddrs* links = nullptr;
    if (getifaddrs(&links) != 0) return Reachability::Local;
    Reachability best = Reachability::None;
    // Relies on the order of the enum, None before Mobile before Local: with both a mobile and a
    // wireless link the result is Local.
    for (const ifaddrs* link = links; link; link = link->ifa_next) best = std::max(best, ReachThrough(*link));
    freeifaddrs(links);
    return best;
}

void Network::SetReach(std::optional<Reachability> reach) { played = reach; }

}  // namespace Engine
