// DailyActivityRewardsModule: the album of postcards, which follows the first week. For each day on which she finishes a
// mission she gets a stamp, and each stamp brings something. A day begins at three in the morning; one without the game costs
// nothing. When all stamps of an album are taken there is a last present, and the next album begins, if there is one.
#pragma once
#include <string_view>
#include <vector>

#include "engine/base/date_time.h"
#include "engine/base/enumeration.h"
#include "game/core/start/framework_module.h"
#include "game/core/tables/static_data.h"
#include "game/items/rewards/reward_module.h"

struct DailyActivityRewardsConfig : GameStaticData {
  std::string type;  // "Daily": a stamp; "Final" and "Collection": what belongs to the album as a whole
  int cycle = 0;     // the album, from 1 on
  int set = 0;       // the page of a stamp, from 1 on
  int day = 0;       // as it is written on the stamp
  std::string collectionId;
  RewardConfig reward1;
  RECORD_OF(GameStaticData, type, cycle, set, day, collectionId, reward1)
};
struct DailyActivityRewardsConfigJson {
  Dict<std::string, DailyActivityRewardsConfig> dailyActivityRewardsConfig;
  RECORD(dailyActivityRewardsConfig)
};

struct DailyActivityRewardData {
  std::string Id;
  bool IsFinished = false, IsClaimed = false;
  SAVED_RECORD(Id, IsFinished, IsClaimed)
};
struct DailyActivityRewardsSaveData {
  Dict<std::string, DailyActivityRewardData> Datas;  // by the stamp's row
  bool IsUnlocked = false;
  std::vector<int> FinishedCircle;
  int CurrentCircleIndex = 0, CurrentRewardIndex = 0;  // the album, and the stamp that is next
  bool FinalRewardClaimed = false;
  DateTime StartTime;           // of the next stamp
  DateTime UnlockTime;          // of the album
  DateTime PopupDisplayedTime;  // until then it doesn't open by itself again
  bool IsMapButtonEntranced = false;
  SAVED_RECORD(Datas, IsUnlocked, FinishedCircle, CurrentCircleIndex, CurrentRewardIndex, FinalRewardClaimed,
               StartTime, UnlockTime, PopupDisplayedTime, IsMapButtonEntranced)
};

ENUM(StampState, int, Unknown = 0, Locked = 1, Started = 2, Unclaimed = 3, Claimed = 4)

struct AlbumStamp {
  const DailyActivityRewardsConfig* row;
  int index, page;  // both from 0 on
};
struct Album {
  int index = 0;
  std::string collection;
  RewardConfig lastPresent;
  std::vector<AlbumStamp> stamps;  // page by page
  int Pages() const { return stamps.empty() ? 0 : stamps.back().page + 1; }
};

class DailyActivityRewardsModule : public FrameworkModule {
 public:
  static constexpr int firstHour = 3;  // of a day

  void InitModule() override;
  void LaterInit() override;

  bool ReachUnlockPoint() const;  // the first week is over, and she isn't one of those who get tasks instead
  void Unlock();                  // it begins with the next day
  bool IsActive() const;
  const Album* Current() const;  // null: she has filled them all
  const DailyActivityRewardsSaveData& Record() const;

  StampState GetState(const AlbumStamp& stamp) const;
  bool IsNext(const AlbumStamp& stamp) const;
  int CurrentPage() const;
  bool IsDoneToday() const;                // the next stamp waits for tomorrow
  bool HasUnclaimed(int page = -1) const;  // -1: on any of them
  struct Pieces {
    int taken = 0, all = 0;
  };
  Pieces CountPieces(const Album& album) const;
  bool HasReward(std::string_view id) const;

  // These grant and note in one change. Nothing when there is nothing to take.
  RewardList Claim(const AlbumStamp& stamp);
  bool CanClaimLast() const;
  RewardList ClaimLast();  // and the album is closed

  void FinishStamp();  // as a mission does; nothing while none has begun

 private:
  void FollowFirstWeek();
  const AlbumStamp* NextStamp() const;
  std::vector<Album> albums_;
  bool isTeaserDue_ = false;
};
