// The missions of an older game. What she has passed stays passed, in whatever order it came; whom she has met is told by that.
#include <algorithm>

#include "engine/base/date_time.h"
#include "engine/base/random.h"
#include "game/core/saving/storage_fixes.h"
#include "game/items/catalogue/client_config.h"
#include "game/items/inventory/goods_fixes.h"
#include "game/missions/clients/client_manager.h"
#include "game/missions/mission_manager.h"

static constexpr std::string_view firstPlay = "FTUE";  // no client's mission

static const ClientMissionConfigJson& Tables() {
  return StaticDataService<ClientMissionConfigJson>::Instance().GameData;
}

static std::vector<const ClientMissionConfig*> Chain() {
  std::vector<const ClientMissionConfig*> chain;
  for (const auto& [id, row] : Tables().clientMissionConfig) chain.push_back(&row);
  // Stable, so rows that share a missionIndex keep the order of the table.
  std::ranges::stable_sort(chain, {}, &ClientMissionConfig::missionIndex);
  return chain;
}

// Before there were stars, a mission was passed or not.
static void GiveStars(ClientDBData& mission, const ClientMissionConfig& row) {
  // Stars that are already there stay, so only a mission without them is raised to the most its
  // row allows.
  if (mission.star != 0) return;
  mission.star = row.MostStars();
  mission.topScore = std::max(row.requireScore, row.requireScore3);
}

// What lies before the last passed one comes first, then the chain goes on.
static void ChooseNext(GameMissionData& saved) {
  const std::vector<const ClientMissionConfig*> chain = Chain();
  // Being in the list means passed only because FixMission has already removed every unfinished
  // mission.
  const auto isPassed = [&](const ClientMissionConfig* row) {
    return std::ranges::find(saved.clientMissiomList, row->id, &ClientDBData::configId) !=
           saved.clientMissiomList.end();
  };
  // Searching from the back finds the last passed mission, and reach is the place just after it.
  // In a chain A B C D E with A and D passed, reach is 4; with none passed it is 0.
  const std::size_t reach = std::size_t(chain.rend() - std::find_if(chain.rbegin(), chain.rend(), isPassed));
  saved.fillList.clear();
  for (std::size_t i = 0; i < reach; ++i)
    if (!isPassed(chain[i]) && chain[i]->id != firstPlay) saved.fillList.push_back(chain[i]->id);
  // In that example B and C are to be filled in, so 4 - 2 = 2 are complete. This has to be counted
  // before the first of them is taken out of fillList below.
  saved.completeCount = int(reach - saved.fillList.size());
  saved.clientMissionCompleteCount = int(std::ranges::count_if(
      chain, [&](const ClientMissionConfig* row) { return row->id != firstPlay && isPassed(row); }));

  saved.curGroup.clear();
  // B becomes the current mission and C stays in fillList. Without gaps the mission at reach
  // follows, and at the end of the chain curGroup stays empty.
  if (!saved.fillList.empty()) {
    saved.curGroup.push_back(saved.fillList.front());
    saved.fillList.erase(saved.fillList.begin());
  } else if (reach < chain.size()) {
    saved.curGroup.push_back(chain[reach]->id);
  }
  // These records come last, since isPassed would take them for passed missions.
  for (const std::string& id : saved.curGroup)
    saved.clientMissiomList.push_back({.uId = ++saved.MissionGenerateId,
                                       .configId = id,
                                       .guid = NewUniqueId(),
                                       .MissionState = MissionState::Ready,
                                       .changeStateTime = DateTime::Now().ticks});
}

static void MeetClients(StorageData& document) {
  GameActivityData& met = *document.activityData;
  met.clientRedIds.clear();
  met.newClientIds.clear();
  std::vector<std::string> strangers;
  // Everybody starts as a stranger; each client with a mission in the list is struck out, and
  // those who remain lose their item.
  for (const auto& [id, row] : StaticDataService<ClientConfigJson>::Instance().GameData.clientConfig)
    strangers.push_back(id);
  for (const ClientDBData& mission : document.missionData->clientMissiomList) {
    const ClientMissionConfig* row = Tables().clientMissionConfig.Find(mission.configId);
    if (!row || row->id == firstPlay) continue;
    // Only a client she lacks is added and marked as new, so one she already owns is not counted
    // twice.
    if (!GoodsFixes::Owns(document, row->clientId)) {
      document.propData->AddItem(row->clientId, 1);
      met.clientRedIds.push_back(row->clientId);
      met.newClientIds.push_back(row->clientId);
    }
    std::erase(strangers, row->clientId);
  }
  for (const std::string& id : strangers)
    if (GoodsFixes::Owns(document, id)) document.propData->RemoveItem(id);
}

STORAGE_FIX(FixMission, [](StorageData& document) {
  GameMissionData& saved = *document.missionData;
  std::erase_if(saved.clientMissiomList, [](const ClientDBData& mission) {
    return mission.MissionState != MissionState::Complete && mission.MissionState != MissionState::Finish;
  });
  for (ClientDBData& mission : saved.clientMissiomList)
    if (const ClientMissionConfig* row = Tables().clientMissionConfig.Find(mission.configId))
      GiveStars(mission, *row);
  // The order matters: MeetClients also reads the mission that ChooseNext has just added, so the
  // client of the next mission counts as met.
  ChooseNext(saved);
  MeetClients(document);
  return true;
})
