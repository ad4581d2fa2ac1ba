/*
 * Builds the asset groups that the game can ask for, each with an id, its asset ids and a
 * priority. They come about in two ways: OfCatalogue takes over groups that the catalogue lists
 * under a name, while Collect lets a GameAssetCollector gather ids by following the game's tables.
 * Feature joins catalogue groups with single assets. Nothing is fetched here and no group is kept
 * between calls, so a caller gets what tables and catalogue say at that moment.
 */
#include "game/downloads/asset_groups.h"

#include <algorithm>

#include "engine/base/log.h"
#include "game/assets/game/game_asset_logic.h"
#include "game/assets/game/game_asset_util.h"
#include "game/core/tables/general_data.h"

using namespace GameAssetUtil;

// The empty one stands in while there is no catalogue, so callers need no null check and simply
// find no groups or assets in it.
static const AssetConfigurations& Catalogue() {
  static const AssetConfigurations empty;
  const AssetConfigurations* read = GameAssetLogic::Instance().AssetConfigurations();
  return read ? *read : empty;
}

// AssetIds drops repeats and keeps the order of first arrival, so a piece reached by two paths is
// listed once.
template <class Add>
static std::vector<std::string> Collect(Add add) {
  AssetIds ids;
  add(GameAssetCollector(AssetTables::Get(), Catalogue()), ids);
  return ids.Take();
}

// Without a priority, that of its most urgent asset.
static AssetGroups::List OfCatalogue(const std::vector<std::string>& names,
                                     std::string (*idOf)(const std::string& name), int priority = 0) {
  AssetGroups::List groups;
  for (const std::string& name : names) {
    const std::vector<const Asset*>* assets = Catalogue().GetAssetsByGroupId(name);
    // A name the catalogue does not know is left out, so the result may be shorter than names.
    if (!assets) continue;
    std::vector<std::string> ids;
    int highest = 0;
    for (const Asset* asset : *assets) {
      ids.push_back(asset->id);
      highest = std::max(highest, asset->priority);
    }
    // Priority 0 means that none was given. Assets of 2, 7 and 5 then make a group of 7, while a
    // given 3 would hold whatever the assets say. As highest starts at 0, a group cannot fall
    // below that by its assets.
    groups.push_back(MakeRef<AssetGroup>(idOf(name), std::move(ids), priority ? priority : highest));
  }
  return groups;
}

AssetGroups::List AssetGroups::BuiltIn() {
  return OfCatalogue(BuiltInAAGroups, &GenerateBuiltInAssetGroupId);
}

AssetGroups::List AssetGroups::Primary() {
  std::vector<std::string> names = Catalogue().AllGroupIds();
  // The built-in groups are taken out because BuiltIn delivers them already, and the game's start
  // prepares both lists.
  std::erase_if(names, [](const std::string& name) {
    return !IsAwaitedByStart(name) || std::ranges::find(BuiltInAAGroups, name) != BuiltInAAGroups.end();
  });
  return OfCatalogue(names, &GeneratePrimaryAssetGroupId);
}

AssetGroups::List AssetGroups::PreDownload() {
  return OfCatalogue(PreDownloadAAGroups, &GeneratePreDownloadAssetGroupId, GeneratePreDownloadPriority());
}

Ref<AssetGroup> AssetGroups::BagDefaults(bool forPlayer, bool onGameStart) {
  // For the player these are the pieces named in FirstLook_Pieces and the face choices; if that
  // entry is missing, the face choices alone. Otherwise the rows of the bag defaults are taken,
  // without faces.
  std::vector<std::string> ids = Collect([forPlayer](const GameAssetCollector& collector, AssetIds& ids) {
    if (!forPlayer) return collector.AddBagDefaults(ids, false);
    for (const std::string& piece :
         GeneralDataMgr::GetStringArray("FirstLook_Pieces", ',').value_or(std::vector<std::string>()))
      collector.AddPiece(ids, piece);
    collector.AddFaceChoices(ids);
  });
  return MakeRef<AssetGroup>(GenerateBagDefaultConfigAssetGroupId(forPlayer), std::move(ids),
                             GenerateBagDefaultConfigPriority(forPlayer, onGameStart));
}

// Behind the player, when she is photographed.
static void AddPhotoPictures(AssetGroups::List& groups, const MissionAssets* mission) {
  if (!mission || mission->missionType != "Selfie") return;
  // Just one name goes in, so the id function can ignore it. If the catalogue lacks that group,
  // nothing is added.
  for (const Ref<AssetGroup>& group : OfCatalogue(
           {AA_GROUP_SELFIE}, [](const std::string&) { return std::string(GenerateSelfieAssetGroupId()); },
           GenerateSelfieAssetPriority()))
    groups.push_back(group);
}

// An unknown mission still yields one group, without assets and with index 0, so this list is
// never empty. Mission returns no group at all in that case.
AssetGroups::List AssetGroups::Card(const std::string& missionId) {
  const MissionAssets* mission = AssetTables::Get().clientMissionConfig.Find(missionId);
  std::vector<std::string> ids = Collect([&](const GameAssetCollector& collector, AssetIds& ids) {
    if (!mission) return;
    collector.AddClient(ids, mission->clientId);
    // PlaceOf builds its id from the table alone, so the catalogue is asked before it is added.
    if (const std::string place = collector.PlaceOf(missionId); Catalogue().GetAssetById(place))
      ids.Add(place);
  });
  List groups{MakeRef<AssetGroup>(
      GenerateSingleMissionAssetGroupId(mission ? mission->missionIndex : 0, missionId, "client"),
      std::move(ids), GenerateMissionPriority(0, true, false))};
  AddPhotoPictures(groups, mission);
  return groups;
}

AssetGroups::List AssetGroups::Mission(const std::string& missionId, bool onGameStart) {
  const MissionAssets* mission = AssetTables::Get().clientMissionConfig.Find(missionId);
  if (!mission) {
    LogWarning("no config for mission: {0}", missionId);
    return {};
  }
  const auto group = [&](const char* suffix, bool forClient, std::vector<std::string> ids) {
    return MakeRef<AssetGroup>(GenerateMissionGroupAssetGroupId(mission->missionIndex, missionId, suffix),
                               std::move(ids), GenerateMissionPriority(1, forClient, onGameStart));
  };
  // The mission with index 0 gets the player's variant of BagDefaults, any other the plain
  // defaults.
  List groups{group("client", true, Collect([mission](const GameAssetCollector& collector, AssetIds& ids) {
                      collector.AddClient(ids, mission->clientId);
                    })),
              group("extra", false, Collect([mission](const GameAssetCollector& collector, AssetIds& ids) {
                      collector.AddMissionScenery(ids, mission->id);
                    })),
              BagDefaults(mission->missionIndex == 0, onGameStart)};
  AddPhotoPictures(groups, mission);
  return groups;
}

// Looks for the smallest index above that of the given mission, so gaps in the numbering do no
// harm: with 3, 5 and 9, the one after 3 is 5. The whole table is read, so its order does not
// matter. An unknown mission, or the last one, gives an empty string.
std::string AssetGroups::MissionAfter(const std::string& missionId) {
  const auto& missions = AssetTables::Get().clientMissionConfig;
  const MissionAssets *mission = missions.Find(missionId), *next = nullptr;
  for (const auto& [id, other] : missions)
    if (mission && other.missionIndex > mission->missionIndex &&
        (!next || other.missionIndex < next->missionIndex))
      next = &other;
  return next ? next->id : "";
}

Ref<AssetGroup> AssetGroups::LevelUp(int level, bool onGameStart) {
  // Both ends count: level 10 takes in the rewards of levels 5 to 15. Neighbouring groups overlap,
  // as level 11 shares 6 to 15 with it.
  constexpr int around = 5;
  std::vector<std::string> ids = Collect([level](const GameAssetCollector& collector, AssetIds& ids) {
    for (const auto& [id, row] : AssetTables::Get().stylistXpConfig)
      if (std::abs(row.level - level) <= around) collector.AddReward(ids, row.rewardConfig.rewardId);
  });
  return MakeRef<AssetGroup>(GenerateLevelUpAssetGroupId(level), std::move(ids),
                             GenerateLevelUpPriority(onGameStart));
}

Ref<AssetGroup> AssetGroups::Collection(const std::string& collectionId, bool onGameStart) {
  return MakeRef<AssetGroup>(GenerateCollectionGroupId(collectionId),
                             Collect([&](const GameAssetCollector& collector, AssetIds& ids) {
                               collector.AddCollection(ids, collectionId);
                             }),
                             GenerateCollectionPriority(onGameStart));
}

Ref<AssetGroup> AssetGroups::Feature(const FeatureAssets& feature) {
  AssetIds ids;
  // Only the ids of these groups are used; their priorities give way to the feature's own.
  for (const Ref<AssetGroup>& group :
       OfCatalogue(feature.catalogueGroups, [](const std::string& name) { return name; }))
    for (const std::string& id : group->AssetIds) ids.Add(id);
  // Single ids count only if the catalogue knows them.
  const auto add = [&](const std::vector<std::string>& more) {
    for (const std::string& id : more)
      if (Catalogue().GetAssetById(id)) ids.Add(id);
  };
  add(feature.assetIds);
  // ofToday may be unset. Where it is set it is asked at every call, so the same feature can give
  // another group later.
  if (feature.ofToday) add(feature.ofToday());
  return MakeRef<AssetGroup>(feature.groupId, ids.Take(), feature.priority);
}

// An unknown person gives a group without assets, not null.
Ref<AssetGroup> AssetGroups::Person(const std::string& person) {
  return MakeRef<AssetGroup>(person, Collect([&](const GameAssetCollector& collector, AssetIds& ids) {
                               collector.AddPerson(ids, person);
                             }),
                             GROUP_PRIORITY_DEFAULT);
}

Ref<AssetGroup> AssetGroups::Dresses(const std::vector<std::string>& dressIds, const std::string& groupId) {
  std::vector<std::string> ids = Collect([&](const GameAssetCollector& collector, AssetIds& ids) {
    for (const std::string& dress : dressIds) collector.AddPiece(ids, dress);
  });
  // Null when none of the ids is a known piece, so callers have to check for it.
  return ids.empty() ? nullptr : MakeRef<AssetGroup>(groupId, std::move(ids), GROUP_PRIORITY_DEFAULT);
}
