// The asset catalogue: every asset that the game knows by an id, and which of them each stylist level and
// each timed event needs. tools/pack_assets makes the files.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/assets/asset_reference.h"
#include "engine/base/dict.h"
#include "engine/base/record.h"
#include "game/assets/module/loadable_asset.h"

struct Asset {
  std::string id;       // by which the game loads it
  int priority = 0;     // of its download; higher ones come first
  std::string guid;     // by which loadable assets refer to it
  std::string aaGroup;  // "OOTD", "MissionGroup_3"
  std::vector<std::string> labels;
  RECORD(id, priority, guid, aaGroup, labels)
};

class AssetConfigurations {
 public:
  std::vector<Asset> assets;
  RECORD(assets)

  // Null when nothing is known by that name. Of two assets with one id, only the first is found.
  const Asset* GetAssetById(std::string_view assetId) const;
  const Asset* GetAssetByKey(std::string_view assetKey) const;  // its guid
  const std::vector<const Asset*>* GetAssetsByGroupId(std::string_view groupId) const;
  const std::vector<const Asset*>* GetAssetsByLabel(std::string_view label) const;
  std::vector<std::string> AllGroupIds() const;

 private:
  void InitMappings() const;
  struct Mappings {
    bool areBuilt = false;
    Dict<std::string, const Asset*> byId, byKey;
    Dict<std::string, std::vector<const Asset*>> byGroup, byLabel;
  };
  mutable Mappings _mappings;
};

struct LevelAssetInfo {
  int level = 0;
  std::vector<std::string> assetIds;
  RECORD(level, assetIds)
};

struct LevelAssetConfigurations {
  std::vector<LevelAssetInfo> levelInfos;
  RECORD(levelInfos)

  const std::vector<std::string>* GetLevelAssetIds(int level) const;
};

struct EventEntryAssetInfo {
  int index = 0;  // from 1
  std::vector<std::string> assetIds;
  RECORD(index, assetIds)
};

struct EventAssetInfo {
  std::string eventId;
  bool circular = false;    // its runs repeat the entries by a count of their own, not by the schedule's
  int unlockLevel = 0;      // the stylist level at which the first entry becomes due
  int firstEntryIndex = 0;  // 0: none
  std::vector<std::string> generalAssetIds;  // for every entry
  std::vector<EventEntryAssetInfo> entryInfos;
  RECORD(eventId, circular, unlockLevel, firstEntryIndex, generalAssetIds, entryInfos)

  std::vector<std::string> GetEntryAssetIds(int entryIndex) const;
};

struct EventAssetConfigurations {
  std::vector<EventAssetInfo> eventInfos;
  RECORD(eventInfos)

  const EventAssetInfo* GetEvent(std::string_view eventId) const;
  std::vector<std::string> GetEventAssetIds(std::string_view eventId, int eventIndex) const;
};

template <class TObject>
using GameAsset = LoadablePellanAsset<TObject>;
