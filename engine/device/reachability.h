// Whether the device has a network at all. Cheap to ask, and no promise that an address answers.
#pragma once
#include "engine/base/enumeration.h"

ENUM(Reachability, int, NotReachable = 0, ViaCarrierData = 1, ViaLocalArea = 2)

Reachability DeviceReachability();
