// DressupSaveData: what a player has been shown in the dress-up, each once, and what she chose last. A part of the saved document.
#pragma once
#include <string>
#include <vector>

#include "engine/base/record.h"

struct DressupSaveData {
  bool customisationUnlocked = false, makeupUnlocked = false;  // how these groups of the menu have opened
  bool hasShowMissionTip = false;                              // where to read about a client who was lost
  std::vector<std::string> lastLook;                           // what was worn lately, the latest first
  SAVED_RECORD(customisationUnlocked, makeupUnlocked, hasShowMissionTip, lastLook)

  static constexpr int longAgo = 100;  // pieces
  void Remember(const std::vector<std::string>& look);
  int RestOf(const std::string& piece) const;  // how many others were worn since; at most longAgo
};
