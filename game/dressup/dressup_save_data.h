// DressupSaveData: what a player has been shown in the dress-up, each once. A part of the saved document.
#pragma once
#include "engine/base/record.h"

struct DressupSaveData {
  bool customisationUnlocked = false, makeupUnlocked = false;  // how these groups of the menu have opened
  bool hasShowMissionTip = false;                              // where to read about a client who was lost
  RECORD(customisationUnlocked, makeupUnlocked, hasShowMissionTip)
};
