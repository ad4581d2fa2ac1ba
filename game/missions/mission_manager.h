// MissionManager: the clients' missions. They form one chain: when all that are in play have been passed, the next one
// comes with its client. A passed mission can be played again.
#pragma once
#include <memory>
#include <vector>

#include "game/core/start/framework_module.h"
#include "game/missions/client_mission.h"
#include "game/missions/states/mission_type.h"

struct GameMissionData {                          // as it is saved
  std::vector<ClientDBData> clientMissiomList;    // every mission that ever came
  std::vector<std::string> curGroup;              // in play
  std::vector<std::string> fillList;              // come before the chain goes on
  std::vector<MissionType> playedMissionType;     // whose talks may be skipped from now on
  std::vector<std::string> conditionalPopedList;  // that have had their offer
  std::uint32_t MissionGenerateId = 1, playIndex = 0;
  int completeCount = 0, clientMissionCompleteCount = 0;
  bool firstSelfieMission = true;  // the first photo mission asks her for her name
  SAVED_RECORD(clientMissiomList, curGroup, fillList, playedMissionType, conditionalPopedList,
               MissionGenerateId, playIndex, completeCount, clientMissionCompleteCount, firstSelfieMission)
};

class MissionManager : public FrameworkModule {
 public:
  // For testers.
  static inline bool IsSkipMissionAni = false;  // nobody talks before a mission
  static inline bool IsSkipScoreAni = false;    // no score is counted before their eyes
  static inline bool IsShowMissionId = false;   // behind its name

  void InitModule() override;
  void LaterInit() override;

  // For the list: what waits comes first, what is done last.
  std::vector<ClientMission*> Missions() const;
  ClientMission* Find(std::string_view configId) const;  // null when it has not come yet

  void Accept(ClientMission& mission);
  MissionResult Finish(ClientMission& mission, int score);  // and brings the next one

  // Pieces that other missions still have to give, and that fit what this one asks for.
  Dict<std::string, std::string> PrizesFor(const ClientMission& mission) const;  // and their clients
  ClientMission* GiverOf(std::string_view prize) const;                          // null: nobody any more

  bool Add(const std::string& configId);  // into play, whatever its turn is; false: nobody knows it
  int PassedCount() const;                // of the clients' missions
  struct Left {
    int missions = 0, stars = 0;
  };
  Left WhatIsLeft() const;  // for her to win, with all that are still to come
  bool IsAllMissionComplete() const;

  bool IsAnyNew() const;  // came since the player last looked
  void MarkSeen();

  bool IsPlayedMissionType(MissionType type) const;
  void AddPlayedMissionType(MissionType type);

  const ClientMission* LastPlayed() const { return lastPlayed_; }  // null: none since the start of the game
  // Lent for a photo that has just gone out: she may want it for herself. Whoever offers it takes it away.
  std::string LastSelfieMissionCollectionId;
  bool IsPopedMission(const std::string& configId) const;  // has had its offer
  void AddPopedMission(const std::string& configId);

 private:
  void GiveMissedPieces();
  void Generate();
  void Know(std::size_t record);

  std::vector<std::unique_ptr<ClientMission>> missions_;
  const ClientMission* lastPlayed_ = nullptr;
};
