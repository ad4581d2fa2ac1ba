// Which bundle each asset is fetched with. What the first day needs ships, and is in none.
#pragma once
#include <map>

#include "tools/pack_assets/group_rules.h"

class GameAssetCollector;

class BundleCuts {
 public:
  BundleCuts(const ShippingRule& ships, const GameAssetCollector& collector,
             const AssetConfigurations& catalogue, const std::vector<ListedAsset>& assets);
  std::string Of(const ListedAsset& asset) const;  // empty: it ships

 private:
  std::map<std::string, std::string> bundles_;  // of files that are fetched with a thing, or alone
};
