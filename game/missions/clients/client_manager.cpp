/*
 * Joins clients with their missions and keeps track of who is new. InitModule builds the list from
 * the tables and then listens to the inventory; a client gained there enters two saved lists, one
 * for the dots and one for those waiting to present themselves. MarkSeen empties the first at
 * once, TakeNext the second one by one. Record() serves reading and Edit() changes.
 */
#include "game/missions/clients/client_manager.h"

#include <algorithm>

#include "engine/base/type_info.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/missions/mission_manager.h"

REGISTER_TYPE(GameActivityData)
GAME_MODULE(ClientManager)

static const GameActivityData& Record() {
  return *GameEntry::GetModule<StorageManager>().StorageData().activityData;
}
static GameActivityData& Edit() { return *GameEntry::GetModule<StorageManager>().Edit().activityData; }

void ClientManager::InitModule() {
  std::vector<const ClientMissionConfig*> chain;
  for (const auto& [id, mission] :
       StaticDataService<ClientMissionConfigJson>::Instance().GameData.clientMissionConfig)
    if (mission.missionIndex > 0) chain.push_back(&mission);
  std::ranges::stable_sort(chain, {}, &ClientMissionConfig::missionIndex);

  clients_.clear();
  for (const auto& [id, config] : StaticDataService<ClientConfigJson>::Instance().GameData.clientConfig) {
    // The reference holds until the next emplace_back, so it must not outlive this pass.
    ClientData& client = clients_.emplace_back(ClientData{&config, {}});
    // The chain is already sorted, which puts each client's missions in order too; front() below
    // relies on that.
    for (const ClientMissionConfig* mission : chain)
      if (mission->clientId == id) client.missions.push_back(mission);
  }
  std::ranges::stable_sort(clients_, {}, [](const ClientData& client) {  // who has no mission comes last
    return client.missions.empty() ? INT_MAX : client.missions.front()->missionIndex;
  });
  // Comes last because the handler looks at clients_.front(). Shutdown has to undo it.
  GameEntry::GetModule<GamePropManager>().OnPropChanged.Add<&ClientManager::OnPropChanged>(this);
}

void ClientManager::Shutdown() {
  GameEntry::GetModule<GamePropManager>().OnPropChanged.Remove<&ClientManager::OnPropChanged>(this);
}

const ClientData* ClientManager::GetClient(std::string_view id) const {
  const auto found =
      std::ranges::find(clients_, id, [](const ClientData& client) { return client.config->id; });
  return found == clients_.end() ? nullptr : &*found;
}

bool ClientManager::HasArrived(const ClientData& client) const {
  return GameEntry::GetModule<GamePropManager>().GetItemCount(client.config->id) > 0;
}

int ClientManager::MissionsToGo(const ClientData& client) const {
  if (client.missions.empty()) return 0;
  // Who has missions to catch up plays those first.
  const std::vector<std::string>& toCatchUp =
      GameEntry::GetModule<StorageManager>().StorageData().missionData->fillList;
  const auto isHers = [&client](const std::string& id) {
    return std::ranges::find(client.missions, id, &ClientMissionConfig::id) != client.missions.end();
  };
  if (const auto hers = std::ranges::find_if(toCatchUp, isHers); hers != toCatchUp.end())
    return int(hers - toCatchUp.begin()) + 1;
  // With her first mission at 12 and 8 passed, 12 - 1 - 8 leaves 3. It never falls below 1, even
  // when the count has run past her.
  return std::max(
      1, client.missions.front()->missionIndex - 1 - GameEntry::GetModule<MissionManager>().PassedCount());
}

std::string ClientManager::PlaceOf(const ClientData& client) const {
  std::string place;
  for (const ClientMissionConfig* config : client.missions) {
    const ClientMission* mission = GameEntry::GetModule<MissionManager>().Find(config->id);
    // The first mission's picture stands in until something is won; after that each completed one
    // replaces it, so the latest in the chain remains. Without missions the result is empty.
    if (place.empty() || (mission && mission->IsComplete())) place = config->backgroundImage;
  }
  return place;
}

// The first client is there from the start: she needs no announcement.
void ClientManager::OnPropChanged(PropCategory category, const std::string& id, int count) {
  // The test for an empty list must come before front(), which needs an element.
  if (category != PropCategory::Client || count <= 0 || clients_.empty() || clients_.front().config->id == id)
    return;
  GameActivityData& record = Edit();
  // An id enters each list once, however often the inventory reports her.
  for (std::vector<std::string>* list : {&record.clientRedIds, &record.newClientIds})
    if (std::ranges::find(*list, id) == list->end()) list->push_back(id);
}

bool ClientManager::IsNew(const ClientData& client) const {
  return std::ranges::find(Record().clientRedIds, client.config->id) != Record().clientRedIds.end();
}
bool ClientManager::IsAnyNew() const { return !Record().clientRedIds.empty(); }

void ClientManager::MarkSeen() {
  // Asks first, so that storage isn't opened for editing when nothing would change.
  if (IsAnyNew()) Edit().clientRedIds.clear();
}

bool ClientManager::HasNext() const { return !Record().newClientIds.empty(); }

const ClientData* ClientManager::TakeNext() {
  while (!Record().newClientIds.empty()) {
    std::vector<std::string>& waiting = Edit().newClientIds;
    // Has to be a copy: erase shifts the others down, and a reference would then name the next
    // client or nothing.
    const std::string id = waiting.front();
    waiting.erase(waiting.begin());
    // She is off the list before anyone sees her, so she isn't presented twice. An id that is no
    // longer in the tables is dropped, and the next one gets its turn.
    if (const ClientData* client = GetClient(id)) return client;
  }
  return nullptr;
}
