/*
 * Decides by name which groups of the catalogue the start waits for, and builds the ids of
 * prepared groups from fixed words and the caller's parts. Listed groups are compared by their
 * whole name; those of missions and levels, whose names go on with a part of their own, by prefix.
 */
#include "game/assets/game/game_asset_util.h"

#include <algorithm>

#include "engine/base/text.h"

namespace GameAssetUtil {

// These lists are filled at run time, so code that runs while the globals of other files are set
// up may find them empty.
const std::vector<std::string> ExcludeAAGroups = {"Built In Data"};
const std::vector<std::string> BuiltInAAGroups = {"Default Local Group", "NormalConfigure"};
const std::vector<std::string> LegacyLocalAAGroups = {"Audio", "Clip",           "Timeline",
                                                      "UI",    "AvatarAnimator", "HairIconMaterial"};
// IsAwaitedByStart looks for whole names, so the "Audio" above doesn't make the start wait for
// this one.
const std::vector<std::string> PreDownloadAAGroups = {"Audio_Remote"};

bool IsGeneratedLocalAAGroup(std::string_view aaGroupName) {
  return aaGroupName == AA_GROUP_BAG_DEFAULT_CONFIG || aaGroupName == AA_GROUP_BAG_DEFAULT_CONFIG_PLAYER ||
         aaGroupName == AA_GROUP_CUSTOM_DEFAULT || aaGroupName.starts_with(AA_GROUP_MISSION_GROUP_PREFIX) ||
         aaGroupName.starts_with(AA_GROUP_LEVEL_GROUP_PREFIX);
}

bool IsAwaitedByStart(std::string_view aaGroupName) {
  const auto has = [aaGroupName](const std::vector<std::string>& names) {
    return std::ranges::find(names, aaGroupName) != names.end();
  };
  return has(BuiltInAAGroups) || has(LegacyLocalAAGroups) || IsGeneratedLocalAAGroup(aaGroupName);
}

static std::string OfMission(std::string_view kind, int groupId, const std::string& missionId,
                             const std::string& suffix) {
  // Kind "missionGroup", group 3 and mission "12" give "missionGroup_3_12", and with suffix "a"
  // "missionGroup_3_12_a"; an empty suffix leaves no underscore behind.
  return Format("{0}_{1}_{2}", kind, groupId, missionId) + (suffix.empty() ? "" : "_" + suffix);
}

// The same catalogue group gets another id in each role: "UI" becomes "builtIn_aaGroup_UI",
// "primary_aaGroup_UI" or "pre_download_UI".
std::string GenerateBuiltInAssetGroupId(const std::string& aaGroupName) {
  return "builtIn_aaGroup_" + aaGroupName;
}
std::string GeneratePrimaryAssetGroupId(const std::string& aaGroupName) {
  return "primary_aaGroup_" + aaGroupName;
}
std::string GeneratePreDownloadAssetGroupId(const std::string& aaGroupName) {
  return "pre_download_" + aaGroupName;
}
std::string GenerateBagDefaultConfigAssetGroupId(bool forPlayer) {
  return forPlayer ? "bagDefaultConfig_player" : "bagDefaultConfig_client";
}
std::string GenerateMissionGroupAssetGroupId(int groupId, const std::string& missionId,
                                             const std::string& suffix) {
  return OfMission("missionGroup", groupId, missionId, suffix);
}
std::string GenerateSingleMissionAssetGroupId(int groupId, const std::string& missionId,
                                              const std::string& suffix) {
  return OfMission("singleMission", groupId, missionId, suffix);
}
std::string GenerateLevelUpAssetGroupId(int level) { return Format("level_{0}", level); }
std::string GenerateBotDressAssetGroupId(const std::string& botId) { return "botDress_" + botId; }
std::string GenerateCollectionGroupId(const std::string& collectionId) {
  return "collection_" + collectionId;
}

}  // namespace GameAssetUtil
