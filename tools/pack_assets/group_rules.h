// content/assets/groups.json: which files are assets, in which group, and what of them ships.
#pragma once
#include <string>
#include <vector>

#include "engine/base/enumeration.h"
#include "engine/base/record.h"

class AssetConfigurations;

// How what a line names is bundled: all of it together, or each thing that the game asks for alone. Then what the first
// day needs ships, and of Things also what belongs to nothing alone, such as bodies. Of Each every other file comes alone, or
// with its folder.
ENUM(BundleCut, int, Whole = 0, Things = 1, Each = 2)

struct GroupRule {
  std::string files;               // a folder of the built content, or the list of sprites
  std::vector<std::string> names;  // only what begins so; a later line takes the rest of the folder
  std::string kind;                // of its assets, as the engine calls it
  std::string group;               // in the catalogue
  std::string idPrefix;            // ids are paths without the first folder; this stands before them
  int priority = 0;                // of the download
  bool isRemote = false;
  BundleCut cut = BundleCut::Whole;
  RECORD(files, names, kind, group, idPrefix, priority, isRemote, cut)
};

struct ShippingRule {
  int untilLevel = 0;               // with all that a player needs who reaches it
  std::vector<std::string> things;  // and these pieces and offers
  std::vector<std::string> assets;  // and these: "pictures/counter"
  RECORD(untilLevel, things, assets)
};

struct GroupRules {
  ShippingRule ships;
  std::vector<GroupRule> groups;
  RECORD(ships, groups)
};

struct ListedAsset {
  const GroupRule* rule;
  std::string id, file;
};

std::string ReadText(const std::string& path);  // throws why it can't
// All that the built content holds for these rules. Each goes into the catalogue, too.
std::vector<ListedAsset> ListAssets(const GroupRules& rules, const std::string& content,
                                    AssetConfigurations& catalogue);
