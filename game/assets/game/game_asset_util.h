// GameAssetUtil: the names that the game's asset logic shares: files, groups of the catalogue, ids and
// priorities of the groups that are prepared, and the moments and actions under which they are registered.
#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace GameAssetUtil {

// ---- files, below the read-only folder
inline constexpr const char* RESOURCES_PATH_PROGRESS_LOADING = "asset_system/ui_progress_loading";
// LoadStreamingConfigurationAsync puts a "/" between the folder and this path, so it begins
// without one.
inline constexpr const char* CONFIGURATION_PATH = "asset_system/asset_configurations.json";
inline constexpr const char* CONFIGURATION_PATH_LEVEL = "asset_system/asset_configurations_level.json";
inline constexpr const char* CONFIGURATION_PATH_EVENT = "asset_system/asset_configurations_event.json";
// A key of the preferences, not a file. Under another text, settings that were saved with this one
// would no longer be found.
inline constexpr const char* STORAGE_KEY_SYSTEM_SETTINGS = "asset_system_settings";

inline constexpr int EVNET_ENTRY_DEFAULT_INDEX = 1;  // entries of an event count from here
inline constexpr int EVNET_ENTRY_INVALID_INDEX = 0;

// ---- groups of the catalogue
inline constexpr const char* AA_GROUP_OOTD = "OOTD";
// IsAwaitedByStart knows none of the names from here to AA_GROUP_ROOM_DECO_OTHER, so the start
// doesn't wait for them.
inline constexpr const char* AA_GROUP_SELFIE = "Selfie";
inline constexpr const char* AA_GROUP_FASHION_CONTEST = "Contest";
inline constexpr const char* AA_GROUP_ZURIZADA = "Zurizada";
inline constexpr const char* AA_GROUP_HOME_RV = "HomeRV";
inline constexpr const char* AA_GROUP_EVENT_SELFIE = "EventSelfie";
inline constexpr const char* AA_GROUP_WHEEL = "Wheel";
inline constexpr const char* AA_GROUP_TOP_STYLIST = "TopStylist";
inline constexpr const char* AA_GROUP_ROOM_DECO_ELEMENT = "RoomDeco_Element";
inline constexpr const char* AA_GROUP_ROOM_DECO_UI = "RoomDeco_UI";
inline constexpr const char* AA_GROUP_ROOM_DECO_OTHER = "RoomDeco_Other";
// IsGeneratedLocalAAGroup compares this and the next two names whole, so another name that merely
// begins with "BagDefaultConfig" isn't covered.
inline constexpr const char* AA_GROUP_BAG_DEFAULT_CONFIG = "BagDefaultConfig";
inline constexpr const char* AA_GROUP_BAG_DEFAULT_CONFIG_PLAYER = "BagDefaultConfig_Player";
inline constexpr const char* AA_GROUP_CUSTOM_DEFAULT = "CustomDefault";
// The underscore belongs to the prefix: "MissionGroup_7" is a generated group, "MissionGroup"
// isn't.
inline constexpr const char* AA_GROUP_MISSION_GROUP_PREFIX = "MissionGroup_";
inline constexpr const char* AA_GROUP_LEVEL_GROUP_PREFIX = "LevelGroup_";

extern const std::vector<std::string> ExcludeAAGroups;  // never prepared
extern const std::vector<std::string> BuiltInAAGroups;
extern const std::vector<std::string> LegacyLocalAAGroups;  // prepared when the game starts, as primary ones
extern const std::vector<std::string> PreDownloadAAGroups;
bool IsGeneratedLocalAAGroup(std::string_view aaGroupName);
// Joins the built-in, the legacy and the generated names; a new list that the start has to wait
// for must be added to it.
bool IsAwaitedByStart(std::string_view aaGroupName);  // so only what ships may bear that name

// ---- priorities of prepared groups; higher ones are downloaded first
inline constexpr int GROUP_PRIORITY_PRE_DOWNLOAD = 40;
inline constexpr int GROUP_PRIORITY_MISSION_GROUP = 30;
inline constexpr int GROUP_PRIORITY_LEVEL_UP = 20;
inline constexpr int GROUP_PRIORITY_DEFAULT = 10;
inline constexpr int GROUP_PRIORITY_BAG_DEFAULT_CONFIG = 10;
// The values from here to GROUP_PRIORITY_COLLECTION_GROUP lie between 15 and 25, under missions
// from 30 and pre-downloads at 40. Equal ones, such as the 20 of GROUP_PRIORITY_LEVEL_UP and
// GROUP_PRIORITY_HOME_RV, put neither group first.
inline constexpr int GROUP_PRIORITY_OOTD = 18;
inline constexpr int GROUP_PRIORITY_SELFIE = 17;
inline constexpr int GROUP_PRIORITY_FASHION_CONTEST = 16;
inline constexpr int GROUP_PRIORITY_ZURIZADA = 19;
inline constexpr int GROUP_PRIORITY_HOME_RV = 20;
inline constexpr int GROUP_PRIORITY_EVENT_SELFIE = 21;
inline constexpr int GROUP_PRIORITY_WHEEL = 22;
inline constexpr int GROUP_PRIORITY_FESTIVAL = 23;
inline constexpr int GROUP_PRIORITY_TOP_STYLIST = 23;
inline constexpr int GROUP_PRIORITY_ROOM_DECO = 24;
inline constexpr int GROUP_PRIORITY_ZODIAC = 25;
inline constexpr int GROUP_PRIORITY_COLLECTION_GROUP = 15;
// Larger than each base above, so what is prepared at game start goes ahead: a collection gets 115
// and passes a pre-download at 40. With missions this holds as long as their own priority stays
// small.
inline constexpr int GROUP_PRIORITY_ADD_ON_GAME_START = 100;

constexpr int GeneratePriority(int priority, bool onGameStart) {
  return priority + (onGameStart ? GROUP_PRIORITY_ADD_ON_GAME_START : 0);
}
// The client's missions lie 10 above the others. Priority 2 gives 32 without forClient, 42 with it
// and 142 with it at game start. Keep priorities under 10: a 10 without forClient gives 40, the
// same as a 0 with it.
constexpr int GenerateMissionPriority(int priority, bool forClient, bool onGameStart) {
  return GeneratePriority(priority + GROUP_PRIORITY_MISSION_GROUP + (forClient ? 10 : 0), onGameStart);
}
// Gives 20, or 120 at game start, whatever the level, so levels aren't ordered among themselves.
constexpr int GenerateLevelUpPriority(bool onGameStart) {
  return GeneratePriority(GROUP_PRIORITY_LEVEL_UP, onGameStart);
}
// The player's bag comes one step before the client's: 11 to 10, or 111 to 110 at game start.
constexpr int GenerateBagDefaultConfigPriority(bool forPlayer, bool onGameStart) {
  return GeneratePriority(GROUP_PRIORITY_BAG_DEFAULT_CONFIG + (forPlayer ? 1 : 0), onGameStart);
}
constexpr int GenerateCollectionPriority(bool onGameStart) {
  return GeneratePriority(GROUP_PRIORITY_COLLECTION_GROUP, onGameStart);
}
// Has no variant for the game start: 40 puts it before the fixed values below, the highest of
// which is 34, but behind whatever got the extra 100.
constexpr int GeneratePreDownloadPriority() { return GROUP_PRIORITY_PRE_DOWNLOAD; }
constexpr int GenerateOOTDBasicAssetPriority() { return GROUP_PRIORITY_OOTD; }
constexpr int GenerateSelfieAssetPriority() { return GROUP_PRIORITY_SELFIE; }
constexpr int GenerateFashionContestAssetPriority() { return GROUP_PRIORITY_FASHION_CONTEST; }
constexpr int GenerateZurizadaAssetPriority() { return GROUP_PRIORITY_ZURIZADA; }
constexpr int GenerateHomeRVAssetPriority() { return GROUP_PRIORITY_HOME_RV; }
constexpr int GenerateEventSelfieAssetPriority() { return GROUP_PRIORITY_EVENT_SELFIE; }
constexpr int GenerateWheelAssetPriority() { return GROUP_PRIORITY_WHEEL; }
constexpr int GenerateTopStylistAssetPriority() { return GROUP_PRIORITY_TOP_STYLIST; }
// Shares the 23 of GROUP_PRIORITY_TOP_STYLIST, so changing that one moves both.
constexpr int GenerateBotDressPriority() { return GROUP_PRIORITY_TOP_STYLIST; }
constexpr int GenerateRoomDecoAssetPriority() { return GROUP_PRIORITY_ROOM_DECO; }
// 24 + 10 = 34: before the other room decoration, and also before missions of priority 0 to 3
// without forClient, which have 30 to 33 outside the game start.
constexpr int GenerateRoomDecoNecessaryAssetPriority() { return GROUP_PRIORITY_ROOM_DECO + 10; }

// ---- ids of prepared groups
std::string GenerateBuiltInAssetGroupId(const std::string& aaGroupName);
std::string GeneratePrimaryAssetGroupId(const std::string& aaGroupName);
std::string GeneratePreDownloadAssetGroupId(const std::string& aaGroupName);
std::string GenerateBagDefaultConfigAssetGroupId(bool forPlayer);
// Ids of mission groups and of single missions begin with different words, so the same group,
// mission and suffix can't clash.
std::string GenerateMissionGroupAssetGroupId(int groupId, const std::string& missionId,
                                             const std::string& suffix);
std::string GenerateSingleMissionAssetGroupId(int groupId, const std::string& missionId,
                                              const std::string& suffix);
std::string GenerateLevelUpAssetGroupId(int level);
std::string GenerateBotDressAssetGroupId(const std::string& botId);
std::string GenerateCollectionGroupId(const std::string& collectionId);
// The ids from here on take no part from the caller, so each names one fixed group. Compare them
// through std::string or std::string_view; two plain pointers are compared by address.
constexpr const char* GenerateOOTDBasicAssetGroupId() { return "ootd_basic"; }
constexpr const char* GenerateSelfieAssetGroupId() { return "selfie_basic"; }
constexpr const char* GenerateFashionContestAssetGroupId() { return "fashion_contest_basic"; }
constexpr const char* GenerateZurizadaAssetGroupId() { return "zurizada_basic"; }
constexpr const char* GenerateHomeRVAssetGroupId() { return "homeRV_basic"; }
constexpr const char* GenerateEventSelfieAssetGroupId() { return "event_selfie_basic"; }
constexpr const char* GenerateWheelAssetGroupId() { return "wheel_basic"; }
constexpr const char* GenerateTopStylistAssetGroupId() { return "top_stylist_basic"; }
constexpr const char* GenerateRoomDecoAssetGroupId() { return "room_deco_all"; }
// Kept apart from "room_deco_all" in its id as in its priority, 34 instead of 24.
constexpr const char* GenerateRoomDecoNecessaryAssetGroupId() { return "room_deco_necessary"; }

// ---- moments of the game
inline constexpr const char* TIMING_MISSION_GROUP_UNLOCKED = "mission_group_unlocked";
inline constexpr const char* TIMING_LEVEL_UP = "level_up";
inline constexpr const char* TIMING_PRE_DOWNLOAD = "pre_download";
inline constexpr const char* TIMING_COLLECTION_GROUP_UNLOCKED = "collection_group_unlocked";
inline constexpr const char* TIMING_ASSET_GROUP_DOWNLOAD = "asset_group_download";

// ---- actions of the player; those that end in "_" go on with an id
inline constexpr const char* INTERACTION_SHOW_MISSION_INFO = "show_mission_info_";
inline constexpr const char* INTERACTION_OOTD_BASIC = "show_ootd_mission_info";
inline constexpr const char* INTERACTION_OOTD_BOT_DRESS = "ootd_bot_dress_";
inline constexpr const char* INTERACTION_SHOW_FASHION_CONTEST = "show_fashion_contest_info_";
inline constexpr const char* INTERACTION_SHOW_ZURIZADA = "show_zurizada_mission_info";
inline constexpr const char* INTERACTION_SHOW_EVENT_SELFIE = "show_event_selfie_mission_info";
inline constexpr const char* INTERACTION_SHOW_TOP_STYLIST = "show_topstylist_mission_info";
inline constexpr const char* INTERACTION_SHOW_HOME_RV = "show_home_rv";
inline constexpr const char* INTERACTION_SHOW_WHEEL = "show_wheel";

}  // namespace GameAssetUtil
