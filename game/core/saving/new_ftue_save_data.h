// Stage gates: while the player is still guided through the game, some parts of it stay out of sight until
// their stage has come.
#pragma once
#include <string>
#include <vector>

#include "engine/base/enumeration.h"
#include "engine/base/record.h"

ENUM(EFtueStageType, int, None = 0, DressUp_RequirementDisplay = 40, DressUp_BonusDisplay = 41,
     DressUp_AccessoriesCategoryDisplay = 43, Home_ControlPanelDisplay = 60, Home_ShopIconDisplay = 65,
     Item_StarDisplay = 80, Wardrobe_StarUpgradeDisplay = 100, Wardrobe_StarUpgradePopupDisplay = 101,
     Wardrobe_BoostersDisplay = 102)

struct FTUEStageSaveData {
  EFtueStageType _key = EFtueStageType::None;
  bool _open = false;
  RECORD(_key, _open)
};

struct NewFTUESaveData {
  std::vector<FTUEStageSaveData> _stageSave;
  bool _ftueComplete = false;
  std::vector<std::string> _completedFtues;  // the guides that she has seen
  bool _isSkip = false;                      // she wants none
  RECORD(_stageSave, _ftueComplete, _completedFtues, _isSkip)

  // After the tutorial the answer is `defaultValue`; before, what was set, or the opposite.
  bool GetStageData(EFtueStageType key, bool defaultValue) const;

  // For the player. All is open as long as no guide has closed anything.
  static bool IsOpen(EFtueStageType key);
};
