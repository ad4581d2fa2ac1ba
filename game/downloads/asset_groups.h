// AssetGroups: what is fetched together, under its name and as urgently as it is needed. A group may be empty.
#pragma once
#include <string>
#include <vector>

#include "game/assets/strategic/asset_group.h"
#include "game/common/asset_moments.h"
#include "game/downloads/collect/game_asset_collector.h"

struct AssetGroups {
  using List = std::vector<Ref<AssetGroup>>;

  // Those of the catalogue, each by itself.
  static List BuiltIn();
  static List Primary();  // the others that a start waits for
  static List PreDownload();

  static Ref<AssetGroup> BagDefaults(bool forPlayer, bool onGameStart);
  static List Card(const std::string& missionId);  // for one that is open: whom and what it begins with
  static List Mission(const std::string& missionId,
                      bool onGameStart);                          // its client, the rest, what everybody owns
  static std::string MissionAfter(const std::string& missionId);  // in the chain; empty: none
  static Ref<AssetGroup> LevelUp(int level, bool onGameStart);    // the presents around it
  static Ref<AssetGroup> Collection(const std::string& collectionId, bool onGameStart);
  static Ref<AssetGroup> Feature(const FeatureAssets& feature);
  static Ref<AssetGroup> Person(const std::string& person);
  static Ref<AssetGroup> Dresses(const std::vector<std::string>& dressIds, const std::string& groupId);
};
