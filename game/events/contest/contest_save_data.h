// What the fashion contest keeps of the player. Fields that end in "End" are ticks of the game's clock.
#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "engine/base/date_time.h"
#include "game/events/contest/contest_tables.h"
#include "game/missions/client_mission.h"
#include "game/missions/states/contest_mission_state.h"

ENUM(ContestGuideStep, int, None = 0, FeedItem = 1, FeedInfo = 2, JoinContest = 3, Collection = 4, Finish = 5)

struct ContestItemSaveData {  // a contest
  std::uint32_t uId = 0;
  std::string guid, contestId;
  bool costed = false;       // she has accepted it once
  std::int64_t voteEnd = 0;  // 0: she hasn't walked yet
  int rank = 0;              // 0: nobody has asked for it yet
  std::string pose;
  std::vector<std::string> look;  // that she walked in
  ContestMissionState state = ContestMissionState::Ready;
  bool isNew = true;  // she hasn't looked at it
  DateTime expiredDate, completedDate;
  int tryPurchasableCount = 0, upgrade_items = 0;  // while she was dressed
  AnalyticsSendStatus sendActualAvailableStatus = AnalyticsSendStatus::None;
  SAVED_RECORD(uId, guid, contestId, costed, voteEnd, rank, pose, look, state, isNew, expiredDate,
               completedDate, tryPurchasableCount, upgrade_items, sendActualAvailableStatus)
};

struct ContestSaveData {
  static constexpr int currentVersion = 2300;

  std::vector<ContestItemSaveData> Items;
  int version = currentVersion;
  int lastDailyGroup = 0, lastPremiumGroup = 0, lastFastGroup = 0;  // 0: none yet
  std::int64_t daliyEnd = 0;                                        // of older records
  int totalContestCount = 0;                                        // that are over, with or without her
  int lastGroupPhone = 0;
  DateTime lastPhoneTime;   // when she walked last
  int unclaimCount = 0;     // finished rounds of votes
  bool playedIcon = false;  // its button at home has flown in
  ContestGuideStep GuideStep = ContestGuideStep::None;
  std::vector<int> guideEvents;
  bool openOldUser = false;                   // whatever her level is
  bool dailyOld = false, premiumOld = false;  // the next group doesn't wait for the last one
  SAVED_RECORD(Items, version, lastDailyGroup, lastPremiumGroup, lastFastGroup, daliyEnd, totalContestCount,
               lastGroupPhone, lastPhoneTime, unclaimCount, playedIcon, GuideStep, guideEvents, openOldUser,
               dailyOld, premiumOld)

  int& LastGroup(ContestType type) {
    return type == ContestType::Premium ? lastPremiumGroup
           : type == ContestType::Fast  ? lastFastGroup
                                        : lastDailyGroup;
  }
};
