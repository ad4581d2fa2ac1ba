// What the Look of the Day keeps of the player. Times are ticks of the game's clock.
#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/dict.h"
#include "game/missions/client_mission.h"
#include "game/missions/states/challenge_mission_state.h"

ENUM(BattleState, int, None = 0, Lock = 1, Normal = 2, Finish = 3)

struct ChallengeBattleStateData {
  int index = 0;  // in its day, from 1
  int score = 0;
  bool isWin = false;
  BattleState state = BattleState::Lock;  // Normal: comes next
  bool isNew = true;                      // it was never begun
  bool isMultiply = false;                // older games could multiply what it brought
  std::string rewardId;                   // the mystery box that she won with it
  int rewardCount = 0;
  AnalyticsSendStatus sendActualAvailableStatus = AnalyticsSendStatus::None;
  SAVED_RECORD(index, score, isWin, state, isNew, isMultiply, rewardId, rewardCount,
               sendActualAvailableStatus)
};

struct ChallengeStateData {  // a day
  std::uint32_t uId = 0;
  std::string guid;  // of the battle that comes next
  std::string challengeId;
  ChallengeMissionState state = ChallengeMissionState::None;
  std::int64_t coolDownTime = 0;  // from when on the next battle may begin
  std::int64_t endTime = 0, startTime = 0;
  int playTimes = 0, speedupTimes = 0;
  int rank = 0, topScore = 0;  // 0: nothing won yet
  int baseline = 0;            // what the places of the ranking are measured by; 0: no battle yet
  std::vector<ChallengeBattleStateData> battles;
  bool isNew = false;             // she hasn't looked at it
  bool autoShowPlaceTip = false;  // her last win did not lift her place
  SAVED_RECORD(uId, guid, challengeId, state, coolDownTime, endTime, startTime, playTimes, speedupTimes, rank,
               topScore, baseline, battles, isNew, autoShowPlaceTip)
};

struct ChallengeSaveData {
  std::optional<ChallengeStateData> stateData;  // none between two days
  std::vector<int> lastBattleScores;            // the newest one last
  std::vector<std::string> rivalsWore;          // in the last days, too
  int lastChallengeIndex = 0;                   // of the theme of the day before
  int totalBattleCount = 0, totalChallengeCount = 0;
  bool isPlayedBtnAni = false;  // its button at home has flown in
  std::int64_t lastEndTime = 0, launchTime = 0;
  Dict<std::string, bool> todayNotifiDict;  // after how many battles today's banners have come
  SAVED_RECORD(stateData, lastBattleScores, rivalsWore, lastChallengeIndex, totalBattleCount,
               totalChallengeCount, isPlayedBtnAni, lastEndTime, launchTime, todayNotifiDict)
};
