// What the evening show keeps of the player. Times are ticks of the game's clock, places count from 0.
#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/enumeration.h"
#include "engine/base/record.h"
#include "game/missions/client_mission.h"

struct TopStylistPlayedBattleData {
  std::string battleId;
  int playerRanking = 0;
  SAVED_RECORD(battleId, playerRanking)
};

struct TopStylistNextBattleData {  // the one that she can play, or waits for
  std::string battleId;
  std::int64_t startTime = 0;  // from then on
  int currRoundIndex = 0;      // beyond the first: a battle that was cut off there is over
  std::string currRoundId;
  std::string currRoundGuid;  // anew for each round
  bool showedRed = false;     // she has seen that it is ready
  AnalyticsSendStatus sendActualAvailableStatus = AnalyticsSendStatus::None;
  SAVED_RECORD(battleId, startTime, currRoundIndex, currRoundId, currRoundGuid, showedRed,
               sendActualAvailableStatus)
};

struct TopStylistCurrentData {  // the event that runs
  std::string id;
  std::int64_t startTime = 0;
  int duration = 0;  // minutes
  bool hasBattleEntered = false;
  std::vector<TopStylistNextBattleData> nextBattleDatas;  // one at the most
  std::vector<TopStylistPlayedBattleData> playedBattleDatas;
  SAVED_RECORD(id, startTime, duration, hasBattleEntered, nextBattleDatas, playedBattleDatas)
};

struct TopStylistHistoryData {
  std::string lastPlayedEventId;
  std::int64_t lastPlayedEventEndTime = 0, playedEventCount = 0, playedBattleCount = 0;
  SAVED_RECORD(lastPlayedEventId, lastPlayedEventEndTime, playedEventCount, playedBattleCount)
};

struct TopStylistGeneratedEventData {
  std::string eventId;
  std::vector<std::string> battleIds;
  SAVED_RECORD(eventId, battleIds)
};

struct TopStylistGeneratedData {  // once the events of the tables are used up
  std::int64_t nextEventNum = 0;  // of the last one
  std::vector<TopStylistGeneratedEventData> events;
  SAVED_RECORD(nextEventNum, events)
};

struct TopStylistHardCodedData {
  bool playerRanked = false;  // her first battle has gone as it was written
  SAVED_RECORD(playerRanked)
};

ENUM(TopStylistFtueStepFlags, int, None = 0, GuideInfoView = 1)

struct TopStylistSaveData {
  std::optional<TopStylistCurrentData> currentData;
  std::optional<TopStylistHistoryData> historyData;
  std::optional<TopStylistGeneratedData> generatedData;
  std::optional<TopStylistHardCodedData> hardCodedData;
  bool featureIconShown = false;  // its button at home has flown in
  bool hasBattleEntered = false;  // ever
  TopStylistFtueStepFlags ftueStepFlags = TopStylistFtueStepFlags::None;
  SAVED_RECORD(currentData, historyData, generatedData, hardCodedData, featureIconShown, hasBattleEntered,
               ftueStepFlags)
};
