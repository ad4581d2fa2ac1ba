#include "game/common/asset_moments.h"

#include "game/assets/game/game_asset_logic.h"
#include "game/assets/game/game_asset_util.h"
#include "game/downloads/collect/game_asset_collector.h"

static GameAssetLogic& Assets() { return GameAssetLogic::Instance(); }
static GameAssetCollector Collector() { return {AssetTables::Get(), *Assets().AssetConfigurations()}; }

Task<> AssetMoments::OnMissionInfoShowed(std::string missionId, Ref<StrategicProgress> progress) {
  co_await Assets().UntilStarted();
  if (Assets().IsComplete() || !Assets().AssetConfigurations()) {
    progress->Complete(true);
    co_return;
  }
  AssetIds ids;
  const MissionAssets* mission = AssetTables::Get().clientMissionConfig.Find(missionId);
  if (mission) Collector().AddClient(ids, mission->clientId);
  const Ref<AssetGroup> group =
      MakeRef<AssetGroup>(GameAssetUtil::GenerateSingleMissionAssetGroupId(
                              mission ? mission->missionIndex : 0, missionId, "client"),
                          ids.Take(), GameAssetUtil::GenerateMissionPriority(0, true, false));
  co_await Assets().PrepareOnDemandAsync({group}, GameAssetUtil::INTERACTION_SHOW_MISSION_INFO + missionId,
                                         progress);
}

static std::string MissionAfter(const MissionAssets& mission) {
  const MissionAssets* next = nullptr;
  for (const auto& [id, other] : AssetTables::Get().clientMissionConfig)
    if (other.missionIndex > mission.missionIndex && (!next || other.missionIndex < next->missionIndex))
      next = &other;
  return next ? next->id : "";
}

Task<> AssetMoments::OnMissionUnlocked(std::string missionId) {
  co_await Assets().UntilStarted();
  if (Assets().IsComplete() || !Assets().AssetConfigurations()) co_return;
  const MissionAssets* mission = AssetTables::Get().clientMissionConfig.Find(missionId);
  if (!mission) co_return;
  std::vector<Ref<AssetGroup>> groups;
  int rank = 2;
  for (const std::string& id : {missionId, MissionAfter(*mission)}) {
    AssetIds ids;
    Collector().AddMission(ids, id);
    groups.push_back(
        MakeRef<AssetGroup>(GameAssetUtil::GenerateMissionGroupAssetGroupId(mission->missionIndex, id, ""),
                            ids.Take(), GameAssetUtil::GenerateMissionPriority(rank--, false, false)));
  }
  co_await Assets().PrepareBaseOnGameLogicAsync(
      std::move(groups), GameAssetUtil::TIMING_MISSION_GROUP_UNLOCKED, std::to_string(mission->missionIndex));
}
