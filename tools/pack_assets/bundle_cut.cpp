#include "tools/pack_assets/bundle_cut.h"

#include <algorithm>
#include <set>

#include "engine/base/text.h"
#include "game/downloads/collect/game_asset_collector.h"

static AssetIds FirstDay(const ShippingRule& rule, const GameAssetCollector& collector) {
  AssetIds ids;
  collector.AddBagDefaults(ids, true);
  for (int level = 1; level <= rule.untilLevel; ++level) collector.AddLevel(ids, level);
  for (const std::string& thing : rule.things) {
    collector.AddPiece(ids, thing);
    collector.AddOffer(ids, thing);
  }
  return ids;
}

static std::string BundleOfEach(const ListedAsset& asset) {
  const std::string path = asset.file.substr(asset.rule->files.size());
  const std::size_t folder = path.find('/');
  return folder == path.npos ? Replace(asset.id, "/", "_") : path.substr(0, folder);
}

BundleCuts::BundleCuts(const ShippingRule& rule, const GameAssetCollector& collector,
                       const AssetConfigurations& catalogue, const std::vector<ListedAsset>& assets) {
  const auto fileOf = [&catalogue](const std::string& id, const std::string& whose) {
    const Asset* asset = catalogue.GetAssetById(id);
    if (!asset) throw std::runtime_error(Format("there is no asset {0}, which {1} needs", id, whose));
    return asset->guid;
  };
  const AssetIds firstDay = FirstDay(rule, collector);
  std::set<std::string> ships;
  for (const std::string& id : firstDay.All()) ships.insert(fileOf(id, "the first day"));
  for (const GameAssetCollector::Thing& thing : collector.Things()) {
    std::vector<std::string> files;
    for (const std::string& id : thing.assetIds) files.push_back(fileOf(id, thing.name));
    const bool doesShip = std::ranges::any_of(files, [&](const auto& file) { return ships.contains(file); });
    for (const std::string& file : files)
      if (doesShip)
        ships.insert(file);
      else
        bundles_.emplace(file, thing.name);
  }
  for (const std::string& id : rule.assets) {  // alone: a picture without the rest of who is on it
    ships.insert(fileOf(id, "the first day"));
    bundles_.erase(fileOf(id, "the first day"));
  }
  for (const ListedAsset& asset : assets)
    if (asset.rule->cut == BundleCut::Each && !ships.contains(asset.file))
      bundles_.emplace(asset.file, BundleOfEach(asset));
}

std::string BundleCuts::Of(const ListedAsset& asset) const {
  const GroupRule& rule = *asset.rule;
  if (!rule.isRemote) return {};
  if (rule.cut == BundleCut::Whole) return Replace(rule.files.substr(0, rule.files.size() - 1), "/", "_");
  const auto bundle = bundles_.find(asset.file);
  return bundle == bundles_.end() ? "" : bundle->second;
}
