#include "engine/http/Network.h"

#include <ifaddrs.h>
#include <net/if.h>
#include <sys/socket.h>

static auto& s_Pretended = BuildValue(std::optional<bool>());

static bool LeadsOut(const ifaddrs& entry) {
    const int family = entry.ifa_addr ? entry.ifa_addr->sa_family : AF_UNSPEC;
    return (family == AF_INET || family == AF_INET6) && (entry.ifa_flags & IFF_RUNNING) &&
           !(entry.ifa_flags & IFF_LOOPBACK);
}

bool Network::IsReachable() {
    if (s_Pretended) return *s_Pretended;
    ifaddrs* all = nullptr;
    if (::getifaddrs(&all) != 0) return false;
    bool isReachable = false;
    for (const ifaddrs* entry = all; entry && !isReachable; entry = entry->ifa_next) isReachable = LeadsOut(*entry);
    ::freeifaddrs(all);
    return isReachable;
}
void Network::Pretend(std::optional<bool> isReachable) { s_Pretended = isReachable; }
