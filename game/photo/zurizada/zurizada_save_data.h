// What the player's document keeps of What I wear today.
#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/enumeration.h"
#include "engine/base/record.h"
#include "game/missions/client_mission.h"

ENUM(ZurizadaMissionState, int, Ready = 0, Active = 1, InProgress = 2, Completed = 3)
ENUM(ZurizadaMissionEventState, int, New = 0, TryAgain = 1, Incomplete = 2)

struct ZurizadaMissionReward {  // given for a won round
  int roundIndex = 0;
  std::string rewardId;
  int rewardCount = 0;
  SAVED_RECORD(roundIndex, rewardId, rewardCount)
};
struct ZurizadaUsedClothData {  // it rests for the rest of the day
  std::string clothId;
  int roundIndex = 0;  // in which she wore it
  SAVED_RECORD(clothId, roundIndex)
};
struct ZurizadaMissionData {  // for analytics
  int attemptNumber = 1;
  ZurizadaMissionEventState eventState = ZurizadaMissionEventState::New;
  AnalyticsSendStatus sendActualAvailableStatus = AnalyticsSendStatus::None;  // of the round, not the attempt
  SAVED_RECORD(attemptNumber, eventState, sendActualAvailableStatus)
};

struct ZurizadaItemEventBean {  // a day
  std::uint32_t uId = 0;
  std::string guid;  // of the present attempt
  ZurizadaMissionState state = ZurizadaMissionState::Ready;
  std::int64_t startTime = 0, endTime = 0;
  int roundIndex = 1;               // in play; after the last one all are won
  std::int64_t nextBattleTime = 0;  // until then she waits
  bool isNew = true;                // she hasn't been in the studio yet
  std::vector<int> roundScores;     // what each round takes; it stays all day
  std::vector<ZurizadaMissionReward> rewards;
  ZurizadaMissionData missionData;
  std::vector<ZurizadaUsedClothData> usedCloths;
  SAVED_RECORD(uId, guid, state, startTime, endTime, roundIndex, nextBattleTime, isNew, roundScores, rewards,
               missionData, usedCloths)
};

struct ZurizadaSaveData {
  std::optional<ZurizadaItemEventBean> _itemEventBean;  // none between two days
  int lastIndex = 0;                                    // days that are over
  bool oldUser = false;         // she had its level before there was such a thing: no day of her own
  bool isPlayedBtnAni = false;  // its button at home has flown in
  std::int64_t lastWiwEndTime = 0;
  bool showRedPoint = true;  // she can play, and hasn't looked
  bool tutorialComplete = false;
  SAVED_RECORD(_itemEventBean, lastIndex, oldUser, isPlayedBtnAni, lastWiwEndTime, showRedPoint,
               tutorialComplete)
};
