// The tables of the studios: what can be put where, what keys open, what a finished studio earns. The build writes most of them
// from the sheets in content/furniture/shop; docs/studios.md tells how a piece, a colour and a studio are added.
#pragma once
#include <vector>

#include "engine/base/math.h"
#include "game/common/festival_furniture.h"
#include "game/core/tables/static_data.h"
#include "game/items/rewards/reward_config.h"

struct DecoTypeConfig : GameStaticData {  // a kind of place: sofas and armchairs are seats
  std::string name;
  RECORD_OF(GameStaticData, name)
};

struct DecoCategoryConfig : GameStaticData {
  std::string decoType, name, icon;
  bool festivalCategory = false;
  RECORD_OF(GameStaticData, decoType, name, icon, festivalCategory)
};

struct DecoStudioConfig : GameStaticData {
  std::string name, baseColor;
  std::string sceneObject;   // the room asset
  std::string previewImage;  // furnished, for popups and rewards
  std::string bgImage;       // what lies outside, behind the track of keys
  std::string selectionImage;
  RECORD_OF(GameStaticData, name, baseColor, sceneObject, previewImage, bgImage, selectionImage)
};

struct DecoPlacementConfig : GameStaticData {  // the same in every studio
  std::string scenePoint, decoType;
  std::string specificDecoCategory;  // narrows what it takes: ids with commas; empty: all of the type
  std::string name;
  RECORD_OF(GameStaticData, scenePoint, decoType, specificDecoCategory, name)
};

struct DecoItemConfig : GameStaticData {
  std::string decoCategory, name, icon;
  std::string sceneObject;         // the room asset; none for paint
  std::string unlockedWithStudio;  // it opens with that studio
  int unlockedWithPlayerLevel = 0;
  std::string studioExclusivity;  // it may only stand there
  std::string storeLockId;        // its price
  int order = 0;
  std::string excludedPlacementIds;
  std::string festivalLockId;
  ::FestivalType FestivalType = ::FestivalType::None;
  std::string festivalAutoPlacementID, aaTags;
  RECORD_OF(GameStaticData, decoCategory, name, icon, sceneObject, unlockedWithStudio,
            unlockedWithPlayerLevel, studioExclusivity, storeLockId, order, excludedPlacementIds,
            festivalLockId, FestivalType, festivalAutoPlacementID, aaTags)
};

struct DecoUnlockConfig : GameStaticData {  // a step of the track of keys
  int cumulativeKeys = 0;
  std::string studioId, placementId;  // ids with commas
  RECORD_OF(GameStaticData, cumulativeKeys, studioId, placementId)
};

struct DecoDefaultPlacementConfig : GameStaticData {  // what stands there before the place is hers
  std::string studioId, placementId, placedItemId;
  RECORD_OF(GameStaticData, studioId, placementId, placedItemId)
};

struct DecoPassiveIncomeConfig : GameStaticData {  // by the studio's id
  RewardConfig rewardPerHour{"SoftCurrency", 200};
  int maxStorage = 2400;
  RECORD_OF(GameStaticData, rewardPerHour, maxStorage)
};

struct DecoConfigJson {
  Dict<std::string, DecoUnlockConfig> decoUnlockConfig;
  Dict<std::string, DecoDefaultPlacementConfig> decoDefaultPlacementConfig;
  Dict<std::string, DecoTypeConfig> decoTypeConfig;
  Dict<std::string, DecoCategoryConfig> decoCategoryConfig;
  Dict<std::string, DecoStudioConfig> decoStudioConfig;
  Dict<std::string, DecoPlacementConfig> decoPlacementConfig;
  Dict<std::string, DecoItemConfig> decoItemConfig;
  Dict<std::string, DecoPassiveIncomeConfig> decoPassiveIncomeConfig;
  RECORD(decoUnlockConfig, decoDefaultPlacementConfig, decoTypeConfig, decoCategoryConfig, decoStudioConfig,
         decoPlacementConfig, decoItemConfig, decoPassiveIncomeConfig)
};

// ---- where things stand: written by the build, too

struct ScenePointInfo {
  std::string id;
  Vector3 position, rotation, scale{1, 1, 1};
  Vector3 iconOffset;  // of its sign
  RECORD(id, position, rotation, scale, iconOffset)
};
struct DecoStudioPoints {
  std::string id;
  Vector3 center;
  std::vector<ScenePointInfo> scenePoints;
  RECORD(id, center, scenePoints)
};
struct DecoStudioSettings {
  std::vector<DecoStudioPoints> datas;
  RECORD(datas)
};
struct DecoPaint {  // what a wallpaper or a floor is
  std::string id;
  Color color, above, print;
  std::string cloth;  // the texture of its print
  float tile = 40;
  RECORD(id, color, above, print, cloth, tile)
};
struct DecoPaintSettings {
  std::vector<DecoPaint> datas;
  RECORD(datas)
};
struct RoomDecoSettings {
  ::DecoStudioSettings DecoStudioSettings;
  ::DecoPaintSettings DecoPaintSettings;
  RECORD(DecoStudioSettings, DecoPaintSettings)
  static RoomDecoSettings Load();  // empty, and the log says why, when it can't be read
};

std::vector<std::string> SplitIds(std::string_view ids);  // "sofas, lamps": trimmed, each once
