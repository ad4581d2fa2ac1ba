// EventSelfieModule: a timed event lends its theme to a photo shoot (game/events/event_selfie_handle.h). The player finds it above
// the clients' missions until she has all its stars, or the whole collection.
#pragma once
#include <memory>

#include "game/core/start/framework_module.h"
#include "game/events/event_selfie_handle.h"
#include "game/missions/client_mission.h"

struct EventSelfieMissionConfigJson {  // by the id of the event's run
  Dict<std::string, ClientMissionConfig> eventSelfieMissionConfig;
  Dict<std::string, ClientMissionRewardConfig> eventSelfieMissionRewardConfig;
  RECORD(eventSelfieMissionConfig, eventSelfieMissionRewardConfig)
};

struct GameEventSelfieMissionDBData {           // as it is saved
  std::vector<ClientDBData> clientMissiomList;  // of every event that ever lent one
  std::uint32_t MissionGenerateId = 1;
  SAVED_RECORD(clientMissiomList, MissionGenerateId)
};

class EventSelfieMission : public ClientMission {
 public:
  EventSelfieMission(const IEventSelfieHandle& event, const ClientMissionConfig& row,
                     const ClientMissionRewardConfig& rewards, std::size_t record);
  bool isNew = Data().MissionState == MissionState::Ready;  // she has yet to hear of it

 protected:
  ClientDBData& Edit() override;

 private:
  EventSelfieMission(std::unique_ptr<ClientMissionConfig> config, const ClientMissionRewardConfig& rewards,
                     std::size_t record);
  const std::unique_ptr<ClientMissionConfig> config_;  // the row, with what this event lends
};

class EventSelfieModule : public FrameworkModule {
 public:
  void InitModule() override {}
  ClientMission* CurrentMission();  // of the event whose turn it is; null: there is none
  bool ShowMissionCard();           // and something is left to win with it

 private:
  std::unique_ptr<EventSelfieMission> mission_;  // kept until the next event's turn: she may be playing it
};
