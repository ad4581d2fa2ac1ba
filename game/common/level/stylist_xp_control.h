// StylistXpControl: the stylist's experience and level. Experience arrives with rewards only, and a level never falls.
//
// The home's ring shows what it has shown before, and then counts up to the truth: `ShownXp` follows by `MarkShown`. So does
// the track of the levels.
#pragma once
#include <vector>

#include "engine/base/event.h"
#include "engine/base/record.h"
#include "game/core/start/framework_module.h"
#include "game/items/rewards/reward_module.h"

struct StylistLevelData {
  int level = 0;
  bool rewardClaimed = false, isMystery = false;
  std::string mysteryRewardId;  // what came out of the present
  SAVED_RECORD(level, rewardClaimed, isMystery, mysteryRewardId)
};

struct StylistXpSaveData {
  int _xp = 0, _level = 1;
  int _menuXp = 0, _menuLevel = 1;        // as the home has shown it
  int _displayXp = 0, _displayLevel = 1;  // as the track of the levels has
  bool _isLevelUp = false;
  int preLevel = 1;
  std::vector<StylistLevelData> _levelDataList;  // whose reward was taken
  std::vector<int> _levelsToIntroduce;           // what has opened with them still has to present itself
  SAVED_RECORD(_xp, _level, _menuXp, _menuLevel, _displayXp, _displayLevel, _isLevelUp, preLevel,
               _levelDataList, _levelsToIntroduce)
};

class StylistXpControl : public FrameworkModule {
 public:
  void InitModule() override;  // what was not shown before the last end isn't shown now

  int Level() const;
  int GetXP() const;
  void AddXP(int xp);  // "ActivityLevelUp" tells a new level

  int ShownXp() const;
  void MarkShown();
  int TrackXp() const;
  void MarkTrackShown();

  bool RewardClaimed(int level) const;           // level 1 has none: it counts as taken
  std::string MysteryRewardOf(int level) const;  // what came out of its present; empty: it brought none yet
  int WaitingLevel() const;                      // the highest with a reward to take; 0: none
  // Grants and remembers it in one step; null when there is nothing to take.
  Ref<GameReward> ClaimReward(int level);
  Event<int> OnRewardClaimed;  // of that level
};
