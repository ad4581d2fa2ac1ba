// Activities: the pages of the missions' panel, for everybody who leads to one. game/missions defines it.
#pragma once
#include "engine/base/enumeration.h"

ENUM(ActivityType, int, None = 0, Mission = 1, Events = 2, Client = 3, OOTD = 4, Contest = 5)

struct Activities {
  static void Open(ActivityType page);  // opens the panel, if need be
  static void OpenMission();            // there, the card of one that she has begun, else of the newest

  // A dot on the page's tab: something there is new. Each area registers those of its pages.
  static bool RegisterDot(ActivityType page, bool (*isOn)());
  static bool HasDot(ActivityType page);

  // What can be collected on one of the pages puts a dot on the menu's way to the panel.
  static bool RegisterPresents(bool (*areWaiting)());
  static bool HasPresents();
};
