// SevenDayModule: the presents of the first week. From the fifth level on she may take one each day, always the next one: a
// day without the game costs nothing. Together they are a collection, and with the seventh the calendar is over for good.
#pragma once
#include <string_view>
#include <vector>

#include "engine/base/date_time.h"
#include "engine/base/enumeration.h"
#include "game/core/start/framework_module.h"
#include "game/core/tables/static_data.h"
#include "game/items/rewards/reward_module.h"

struct SevenDayConfig : GameStaticData {
  int day = 0;  // from 1 on
  RewardConfig reward1, reward2, reward3;
  RECORD_OF(GameStaticData, day, reward1, reward2, reward3)

  std::vector<RewardConfig> Rewards() const;
};
struct SevenDayConfigJson {
  Dict<std::string, SevenDayConfig> sevenDayConfig;
  RECORD(sevenDayConfig)
};

struct SevenDaySaveData {
  int claimDay = 1;                // whose present is next; 8: she has them all
  std::int64_t lastClaimTime = 0;  // in ticks of the game's clock
  bool disable = false;            // she was past the first week before there was a calendar
  bool isButtonFlyPlayed = false;  // it has introduced itself
  SAVED_RECORD(claimDay, lastClaimTime, disable, isButtonFlyPlayed)
};

// Unlocking: it opens at midnight.
ENUM(SevenDayState, int, None = 0, Lock = 1, Unlocking = 2, Claim = 3, Finish = 4)

class SevenDayModule : public FrameworkModule {
 public:
  static constexpr int days = 7, pieces = 12;
  static constexpr std::string_view collection = "collection_32";

  void InitModule() override;
  void LaterInit() override;

  bool IsOpen() const;
  int Day() const;  // whose present is next; 8: there is none
  SevenDayState GetState(int day) const;
  bool IsCanClaim() const;
  bool IsPopGuide() const;                         // she hasn't taken any yet
  int GetCurrentAmount() const;                    // of pieces that she has taken
  const SevenDayConfig* GetConfig(int day) const;  // null: that day has no present, and is passed over
  bool HasPiece(std::string_view id) const;        // among the presents

  // The present of that day is hers, and noted, in one change. Nothing unless it is the one that waits.
  RewardList Claim(int day);

 private:
  void ShowCollection() const;
  std::vector<const SevenDayConfig*> rows_;  // by day
};
