#include "game/common/asset_moments.h"

#include "game/assets/game/game_asset_logic.h"
#include "game/assets/game/game_asset_util.h"
#include "game/downloads/collect/game_asset_collector.h"

Task<> AssetMoments::OnMissionInfoShowed(std::string missionId, Ref<StrategicProgress> progress) {
  GameAssetLogic& assets = GameAssetLogic::Instance();
  AssetIds ids;
  const AssetTables& tables = AssetTables::Get();
  const MissionAssets* mission = tables.clientMissionConfig.Find(missionId);
  if (mission && assets.AssetConfigurations())
    GameAssetCollector(tables, *assets.AssetConfigurations()).AddClient(ids, mission->clientId);
  const Ref<AssetGroup> group =
      MakeRef<AssetGroup>(GameAssetUtil::GenerateSingleMissionAssetGroupId(
                              mission ? mission->missionIndex : 0, missionId, "client"),
                          ids.Take(), GameAssetUtil::GenerateMissionPriority(0, true, false));
  co_await assets.PrepareOnDemandAsync({group}, GameAssetUtil::INTERACTION_SHOW_MISSION_INFO + missionId,
                                       progress);
}
