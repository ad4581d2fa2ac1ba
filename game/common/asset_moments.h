// Moments at which the game fetches what a player is about to need (game/downloads). Each ends by itself, also without a
// network, and at once when everything is on the device.
#pragma once
#include <string>
#include <vector>

#include "engine/base/task.h"
#include "game/assets/strategic/strategic_progress.h"
#include "game/core/start/registry.h"

// What a feature needs besides what ships: fetched some levels before it opens, and when she comes to it.
//
//   static const bool isFetched = Registry<FeatureAssets>::Add({.groupId = "wheel_basic", .catalogueGroups = {"Wheel"}, ...});
struct FeatureAssets {
  std::string groupId;
  std::vector<std::string> catalogueGroups, assetIds;
  std::vector<std::string> (*ofToday)() = nullptr;  // more of them, which change with its run
  int priority = 0;
  std::string interactionId;     // her coming to it
  int (*fromLevel)() = nullptr;  // of the stylist
};

struct AssetMoments {
  // The game starts. It ends when all is here that the first screen needs; the rest follows by itself.
  static Task<> OnGameStart();
  // She looks at a mission's card: its client comes before everything else.
  static Task<> OnMissionInfoShowed(std::string missionId, Ref<StrategicProgress> progress);
  // It is hers to play now: all that it needs comes, then what the one after it needs. True once both are here.
  static Task<bool> OnMissionUnlocked(std::string missionId, bool onGameStart);

  // Whether it can be shown now. Whatever is missing is on its way then.
  static bool IsFeatureHere(const std::string& groupId);
  static bool IsHere(const FeatureAssets& feature);
  // She looks at the button that begins it.
  static Task<> OnFeatureShowed(std::string groupId, Ref<StrategicProgress> progress);

  static bool IsPieceHere(const std::string& dressId);  // what it looks like
  static bool IsPersonHere(const std::string& person);  // her face, her hair and her own clothes

  // All that these pieces look like, as one group to fetch. Null when they need nothing.
  static Ref<AssetGroup> GroupOf(const std::vector<std::string>& dressIds, const std::string& groupId);
};
