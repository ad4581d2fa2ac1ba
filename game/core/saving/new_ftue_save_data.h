// Stage gates: while the player is still guided through the game, some parts of it stay out of sight until
// their stage has come. Whoever shows such a part asks for its gate:
//
//   shop->SetActive(NewFTUESaveData::IsOpen(EFtueStageType::Home_ShopIconDisplay));
//   NewFTUESaveData::OnOpened.Add<&Shop::Refresh>(this);   // more of them have opened
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/enumeration.h"
#include "engine/base/event.h"
#include "engine/base/record.h"

// Saved by their numbers.
ENUM(EFtueStageType, int, None = 0, Activity_MissionTabDisplay = 10, Activity_EventsTabDisplay = 11,
     Activity_ClientsTabDisplay = 12, Activity_OtherMissionDisplay = 13, Activity_IsPlayCompleteMission = 14,
     Common_RewardPanelJump = 20, Common_FullScoreAnim = 21, Common_ScoreDisplay = 22,
     Common_DisplayToTalScore = 23, Common_EnableMenuNotification = 24, Common_EnableStorage = 25,
     Common_NpcWalkOut = 26, DressUp_RequirementDisplay = 40, DressUp_BonusDisplay = 41,
     DressUp_ItemCategoryDisplay = 42, DressUp_AccessoriesCategoryDisplay = 43,
     DressUp_CustomisationCategoryDisplay = 44, DressUp_MakeupCategoryDisplay = 45,
     DressUp_BackButtonDisplay = 46, DressUp_ShowSkipButton = 47, DressUp_ShowMissionInfoTip = 48,
     DressUp_AvatarSelection = 49, Home_ControlPanelDisplay = 60, Home_CurrencyInfoDisplay = 61,
     Home_HomeIconDisplay = 62, Home_WardrobeIconDisplay = 63, Home_MissionIconDisplay = 64,
     Home_ShopIconDisplay = 65, Home_ShowMissionTips = 66, Home_SeTipsDisplay = 67, Home_ShopTipsDisplay = 68,
     Home_MissionTipsDisplay = 69, Item_StarDisplay = 80, Wardrobe_StarUpgradeDisplay = 100,
     Wardrobe_StarUpgradePopupDisplay = 101, Wardrobe_BoostersDisplay = 102,
     Wardrobe_CollectionLockedDisplay = 103, Wardrobe_JumpToBoosterPanel = 104,
     Wardrobe_PlayCollectionAnim = 105, DressUpScore_TagDisplay = 120, ProgressShop_Time_CountDown = 130,
     Mission_ShowStar = 142, EnterNormalMissionStep = 150, MaxStage = 151)

struct FTUEStageSaveData {
  EFtueStageType _key = EFtueStageType::None;
  bool _open = false;
  SAVED_RECORD(_key, _open)
};

// The steps of guides that analytics know of: "Tutorial step Shop_5".
struct FTUEEventData {
  std::string ftueStepId;
  bool sended = false;
  SAVED_RECORD(ftueStepId, sended)
};
struct FTUEEventSave {
  std::vector<FTUEEventData> _EventDatas;
  SAVED_RECORD(_EventDatas)

  bool Knows(std::string_view stepId) const;
  bool IsSended(std::string_view stepId) const;
  void SetSended(const std::string& stepId);
};

struct NewFTUESaveData {
  static inline Event<> OnOpened;
  std::vector<std::string> _ftueDresses, _ftueMakeups;  // for whoever never chose her clothes
  std::vector<FTUEStageSaveData> _stageSave;
  std::string _ftueStepKey;  // the guide of the first days that comes next
  bool _ftueComplete = false;
  std::vector<std::string> _completedFtues;  // the guides that she has seen
  std::vector<std::string> _readWords;       // of those that aren't over
  int _ootdFtueStage = 0, _selfieFtueStage = 0, _shopFtueStage = 0;
  bool _hasAccessories = false, _ootdTimeFtue = false;
  bool _isSkip = false;  // she wants none
  FTUEEventSave _ftueEventSave;
  SAVED_RECORD(_ftueDresses, _ftueMakeups, _stageSave, _ftueStepKey, _ftueComplete, _completedFtues,
               _readWords, _ootdFtueStage, _selfieFtueStage, _shopFtueStage, _hasAccessories, _ootdTimeFtue,
               _isSkip, _ftueEventSave)

  // After the tutorial the answer is `defaultValue`; before, what was set, or the opposite.
  bool GetStageData(EFtueStageType key, bool defaultValue) const;
  void SetStageSaveData(EFtueStageType key, bool open);
  bool IsDone(std::string_view guide) const;

  // For the player. Whoever plays without guides has everything from the start.
  static bool IsOpen(EFtueStageType key);
  static bool HasAccessories();  // they open with their stage, or with the first one that she buys
};
