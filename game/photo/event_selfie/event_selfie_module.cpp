/*
 * Turns the current event into a photo mission. The event's id finds a row and its rewards in the
 * tables; a copy of the row takes on the event's background and collection, and a saved record
 * keeps the player's result under the same id. CurrentMission builds this on demand and holds one
 * mission at a time, and ShowMissionCard asks it whether anything is left to win.
 */
#include "game/photo/event_selfie/event_selfie_module.h"

#include <algorithm>

#include "engine/base/random.h"
#include "engine/base/type_info.h"
#include "game/core/basics/game_global_util.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/items/catalogue/wardrobe_collection_config.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/photo/photo_mission.h"

TABLE_HOLDER(EventSelfieMissionConfigJson)
REGISTER_TYPE(GameEventSelfieMissionDBData)
GAME_MODULE(EventSelfieModule)

bool IEventSelfieHandle::HasMission() const {
  return StaticDataService<EventSelfieMissionConfigJson>::Instance().GameData.eventSelfieMissionConfig.Find(
      event_.eventId());
}

static const std::vector<ClientDBData>& Records() {
  return GameEntry::GetModule<StorageManager>().StorageData().gameEventSelfieMissionDBData->clientMissiomList;
}

// What she has won in an event stays there when the same run comes back.
static std::size_t RecordOf(const std::string& id) {
  // An index is handed on rather than a pointer, because push_back may move the records.
  const auto found = std::ranges::find(Records(), id, &ClientDBData::configId);
  if (found != Records().end()) return std::size_t(found - Records().begin());
  GameEventSelfieMissionDBData& saved =
      *GameEntry::GetModule<StorageManager>().Edit().gameEventSelfieMissionDBData;
  // The counter is raised before use: it starts at 1, so the first record gets uId 2.
  saved.clientMissiomList.push_back({.uId = ++saved.MissionGenerateId,
                                     .configId = id,
                                     .guid = NewUniqueId(),
                                     .MissionState = MissionState::Ready,
                                     .changeStateTime = GameGlobalUtil::Now().ticks});
  return saved.clientMissiomList.size() - 1;
}

static std::unique_ptr<ClientMissionConfig> LendTo(const IEventSelfieHandle& event, ClientMissionConfig row) {
  row.missionType = MissionType::EventSelfie;
  row.backgroundImage = event.MissionBg();
  // An event without a collection leaves the one named in the table's row.
  if (!event.CollectionID().empty()) row.providedCollectionID = event.CollectionID();
  return std::make_unique<ClientMissionConfig>(std::move(row));
}

EventSelfieMission::EventSelfieMission(const IEventSelfieHandle& event, const ClientMissionConfig& row,
                                       const ClientMissionRewardConfig& rewards, std::size_t record)
    : EventSelfieMission(LendTo(event, row), rewards, record) {}

// The base is built before config_ takes the pointer over, so *config is still valid there. The
// move leaves the row at its address, so references to it hold as long as this mission lives.
EventSelfieMission::EventSelfieMission(std::unique_ptr<ClientMissionConfig> config,
                                       const ClientMissionRewardConfig& rewards, std::size_t record)
    : ClientMission(*config, rewards, Records(), record), config_(std::move(config)) {}

ClientDBData& EventSelfieMission::Edit() {
  return GameEntry::GetModule<StorageManager>()
      .Edit()
      .gameEventSelfieMissionDBData->clientMissiomList[Place()];
}

ClientMission* EventSelfieModule::CurrentMission() {
  const IEventSelfieHandle* event = IEventSelfieHandle::Current();
  if (!event) return nullptr;
  const std::string id = event->Event().eventId();
  // The check of mission_ comes first, since with nothing playing two null pointers would compare
  // equal.
  const bool isPlayed = mission_ && PhotoMission::playing == mission_.get();  // the next waits
  // The same id gives back the same object, so its isNew flag survives between calls.
  if (isPlayed || (mission_ && mission_->Config().id == id)) return mission_.get();
  const EventSelfieMissionConfigJson& tables =
      StaticDataService<EventSelfieMissionConfigJson>::Instance().GameData;
  const ClientMissionConfig* row = tables.eventSelfieMissionConfig.Find(id);
  const ClientMissionRewardConfig* rewards = tables.eventSelfieMissionRewardConfig.Find(id);
  if (!row || !rewards) return nullptr;
  // RecordOf runs only once both rows are found, so an event missing from the tables leaves no
  // record. The assignment destroys the previous mission, and pointers to it end here.
  mission_ = std::make_unique<EventSelfieMission>(*event, *row, *rewards, RecordOf(id));
  return mission_.get();
}

static bool HasAll(const std::string& collection) {
  const GamePropManager& props = GameEntry::GetModule<GamePropManager>();
  const WardrobeCollectionConfig* config = props.GetCollectionConfigById(collection);
  // An unknown collection counts as complete, which hides the card. Ids that are no dress are
  // ignored: of three ids with one such, owning the other two is enough.
  return !config || std::ranges::all_of(config->items, [&](const std::string& id) {
    return !props.GetDressConfigById(id) || props.GetItemCount(id) > 0;
  });
}

bool EventSelfieModule::ShowMissionCard() {
  const ClientMission* mission = CurrentMission();
  return mission && !mission->IsDone() && !HasAll(mission->Lent());
}
