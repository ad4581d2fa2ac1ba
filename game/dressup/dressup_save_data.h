// DressupSaveData: what a player has been shown in the dress-up, each once, and what she chose last. A part of the saved document.
#pragma once
#include <string>
#include <vector>

#include "engine/base/record.h"

struct DressupSaveData {
  bool customisationUnlocked = false, makeupUnlocked = false;  // how these groups of the menu have opened
  bool hasShowMissionTip = false;                              // where to read about a client who was lost
  std::vector<std::string> lastLook;  // the next one doesn't begin with the same pieces
  RECORD(customisationUnlocked, makeupUnlocked, hasShowMissionTip, lastLook)
};
