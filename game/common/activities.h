// Activities: the pages of the missions' panel, for everybody who leads to one. game/missions defines it.
#pragma once
#include "engine/base/enumeration.h"
#include "game/core/start/registry.h"

ENUM(ActivityType, int, None = 0, Mission = 1, Events = 2, Client = 3, OOTD = 4, Contest = 5)

struct Activities {
  static void Open(ActivityType page);  // opens the panel, if need be
  static void OpenMission();            // there, the card of one that she has begun, else of the newest

  static bool HasDot(ActivityType page);

  static bool HasPresents();
};

struct ActivityDot {  // on the page's tab: something there is new
  ActivityType page;
  bool (*isOn)();
};
struct ActivityPresents {  // that can be collected on one of the pages: a dot on the menu's way to the panel
  bool (*areWaiting)();
};
