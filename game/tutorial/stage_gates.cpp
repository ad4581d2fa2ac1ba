/*
 * Keeps the saved open or closed state of each stage in step with her level, the submitted mission
 * and the guides that are done. Follow gathers these rules and passes them to Set, which writes
 * only differences; listeners are told once at the end, however many gates have changed.
 */
#include "game/tutorial/stage_gates.h"

#include <algorithm>

#include "game/common/analytics/mission_attempt.h"
#include "game/common/level/stylist_xp_control.h"
#include "game/common/mission/client_missions.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/tutorial/guide_list.h"

static const NewFTUESaveData& Record() {
  return *GameEntry::GetModule<StorageManager>().StorageData().NewFtueSaveData;
}

// This runs at every moment of the game: the document changes only when a gate does.
static bool Set(const std::vector<EFtueStageType>& stages, bool isOpen) {
  bool hasChanged = false;
  for (const EFtueStageType stage : stages) {
    // Looked up anew for each stage, since the edit below may change the list and leave older
    // references or iterators stale.
    const auto& saved = Record()._stageSave;
    const auto found = std::ranges::find(saved, stage, &FTUEStageSaveData::_key);
    // A stage without an entry counts as different even when it is to be closed, so its first
    // closing is written as well.
    if (found != saved.end() && found->_open == isOpen) continue;
    GameEntry::GetModule<StorageManager>().Edit().NewFtueSaveData->SetStageSaveData(stage, isOpen);
    hasChanged = true;
  }
  return hasChanged;
}

void StageGates::Open(const std::vector<EFtueStageType>& stages) {
  if (Set(stages, true)) NewFTUESaveData::OnOpened();
}

void StageGates::OpenAll() { Open(AllOf<EFtueStageType>()); }

void StageGates::Follow(EFtueTriggerType moment) {
  using enum EFtueStageType;
  if (Record()._isSkip) return;  // she has everything
  static const std::vector<EFtueStageType> ofLevel = {
      DressUp_AccessoriesCategoryDisplay, Activity_ClientsTabDisplay, Activity_EventsTabDisplay,
      Activity_OtherMissionDisplay,       DressUp_ShowSkipButton,     Activity_IsPlayCompleteMission};
  static const std::vector<EFtueStageType> ofSecondLook = {Common_FullScoreAnim, DressUpScore_TagDisplay,
                                                           DressUp_BackButtonDisplay};
  constexpr int firstDays = 3;  // levels
  // Open from level 4 on. Below that these gates are actively closed, while the rules further down
  // only open theirs.
  bool hasChanged = Set(ofLevel, GameEntry::GetModule<StylistXpControl>().Level() > firstDays);
  if (moment == EFtueTriggerType::DressUp_SubmitClick &&
      ClientMissions::IndexOf(MissionAttempt::Current().id) > 1)
    hasChanged |= Set(ofSecondLook, true);
  for (const GuideEntry& guide : GuideEntry::All())
    if (!guide.opens.empty() && Record().IsDone(guide.key)) hasChanged |= Set(guide.opens, true);
  if (hasChanged) NewFTUESaveData::OnOpened();
}
