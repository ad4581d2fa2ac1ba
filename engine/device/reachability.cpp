/*
 * Walks the list of network interfaces and returns the best way out that one of them offers. The
 * result rests on interface flags, addresses and names; nothing is sent.
 */
#include "engine/device/reachability.h"

#include <ifaddrs.h>
#include <net/if.h>
#include <netinet/in.h>

#include <string_view>

static bool LeadsOutside(const ifaddrs& entry) {
  constexpr unsigned working = IFF_UP | IFF_RUNNING;
  // An interface may come without an address, so the pointer is checked before its family is read.
  if ((entry.ifa_flags & working) != working || (entry.ifa_flags & IFF_LOOPBACK) || !entry.ifa_addr)
    return false;
  if (entry.ifa_addr->sa_family == AF_INET) return true;
  // A link-local IPv6 address reaches no further than the local link, so it doesn't count.
  return entry.ifa_addr->sa_family == AF_INET6 &&
         !IN6_IS_ADDR_LINKLOCAL(&reinterpret_cast<const sockaddr_in6*>(entry.ifa_addr)->sin6_addr);
}

static bool IsCarrier(std::string_view name) {
  return name.starts_with("rmnet") || name.starts_with("wwan") || name.starts_with("ppp") ||
         name.starts_with("ccmni");
}

Reachability DeviceReachability() {
  ifaddrs* all = nullptr;
  if (getifaddrs(&all) != 0) return Reachability::NotReachable;
  Reachability best = Reachability::NotReachable;
  for (const ifaddrs* entry = all; entry; entry = entry->ifa_next) {
    if (!LeadsOutside(*entry)) continue;
    const Reachability way =
        IsCarrier(entry->ifa_name) ? Reachability::ViaCarrierData : Reachability::ViaLocalArea;
    // Relies on the order of the values: with rmnet0 (1) and wlan0 (2) both up, the answer is
    // ViaLocalArea.
    if (way > best) best = way;
  }
  freeifaddrs(all);
  return best;
}
