/*
 * Ties the studios to the rest of the game: it builds their rules from the tables, registers the
 * menu place, a session parameter and the early asset download, and turns key changes into a
 * banner. InitModule has to run before the elements, keys or income are asked for anything.
 * Whether the feature is open, introduced or past its first guides is worked out from level, debug
 * preference and save each time, so no flag here can fall behind.
 */
#include "game/decoration/room_deco_module.h"

#include "engine/device/preferences.h"
#include "game/assets/game/game_asset_util.h"
#include "game/common/analytics/transaction.h"
#include "game/common/asset_moments.h"
#include "game/common/features.h"
#include "game/common/menu_places.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/general_data.h"
#include "game/events/activity_manager.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/services/analytics/session_events.h"

GAME_MODULE(RoomDecoModule)

static const bool hasMenuPlace = Registry<MenuPlace>::Add(
    {.place = GameStateType::Decoration,
     .exists = [] { return GameEntry::GetModule<RoomDecoModule>().IsIntroduced(); },
     .isHere =
         [] {
           // With no main studio to be found there is nothing to wait for, so the menu may lead
           // there.
           const DecoStudio* home =
               GameEntry::GetModule<RoomDecoModule>().elements.Studio(RoomDecoSaveData::Read().MainStudio());
           return !home || RoomDecoModule::IsHere(*home);
         }});

// Until the feature is introduced an empty string is sent in place of the main studio's id.
static const bool isRoomTold =
    Registry<SessionParameter>::Add({"room_running", [] {
                                       return GameEntry::GetModule<RoomDecoModule>().IsIntroduced()
                                                  ? RoomDecoSaveData::Read().MainStudio()
                                                  : std::string();
                                     }});

// The download may begin five levels ahead: a feature opening at level 20 is fetched from level
// 15.
static const bool areAssetsFetched = Registry<FeatureAssets>::Add(
    {.groupId = GameAssetUtil::GenerateRoomDecoAssetGroupId(),
     .catalogueGroups = {GameAssetUtil::AA_GROUP_ROOM_DECO_ELEMENT},
     .priority = GameAssetUtil::GenerateRoomDecoAssetPriority(),
     .fromLevel = [] { return Features::OpenLevel(FeatureID::RoomDecoration) - 5; }});

// The elements are built first, because the catalogue, the keys and the income all work from them.
// Listening to props comes last, as the handler asks the keys for a pending step.
void RoomDecoModule::InitModule() {
  const DecoConfigJson& tables = StaticDataService<DecoConfigJson>::Instance().GameData;
  elements.Build(tables, RoomDecoSettings::Load());
  elements.AddToCatalogue();
  keys.Build(tables, elements);
  income.Start(elements, events);
  GameEntry::GetModule<GamePropManager>().OnPropChanged.Add<&RoomDecoModule::OnPropChanged>(this);
}

// One banner tells of all that her keys have opened by then.
void RoomDecoModule::OnPropChanged(PropCategory category, const std::string&, int) {
  // Other props change too, so they are sorted out first. Keys that come before the introduction,
  // or that complete no step, raise no banner.
  if (category != PropCategory::RoomDecoKey || !IsIntroduced() || !keys.PendingStep()) return;
  ActivityManager& banners = GameEntry::GetModule<ActivityManager>();
  // The old banner is taken away before the new one is added, so several key gains in a row don't
  // pile up.
  banners.ClearNotificationDataByType(AcNotificationType::RoomDeco);
  banners.AddNotificationData({.mainId = "room_deco_notification", .type = AcNotificationType::RoomDeco});
}

bool RoomDecoModule::IsOpen() const {
  return Features::IsOpen(FeatureID::RoomDecoration) ||
         Preferences::GetInt("DebugKey_RoomDeco_ForceUnlock") == 1;
}

// Both are needed: a saved guide doesn't count while the feature itself is closed.
bool RoomDecoModule::IsIntroduced() const {
  return IsOpen() && RoomDecoSaveData::Read().WasPlayed(DecoGuideName::Opening);
}

static bool AreHere(const std::string& id, std::vector<std::string> rooms) {
  return AssetMoments::IsHere({.groupId = "room_deco_" + id,
                               .assetIds = std::move(rooms),
                               .priority = GameAssetUtil::GenerateRoomDecoNecessaryAssetPriority(),
                               .interactionId = "show_room_deco"});
}

// Asks for the shell and for the scene object of each piece shown. Paint is passed over, since it
// has no room of its own to load; an empty place adds nothing.
bool RoomDecoModule::IsHere(const DecoStudio& studio) {
  std::vector<std::string> rooms{studio.row->sceneObject};
  for (const DecoPlacement* place : studio.placements)
    if (const DecoItem* item = place->Shown(); item && !item->IsPaint())
      rooms.push_back(item->row->sceneObject);
  return AreHere(studio.row->id, std::move(rooms));
}
bool RoomDecoModule::IsHere(const DecoItem& item) {
  // Paint answers at once, without asking for any asset.
  return item.IsPaint() || AreHere(item.row->id, {item.row->sceneObject});
}

// The fallback counts when the key is missing; a key that is present but empty gives the empty
// text.
static std::string Setting(std::string_view key, const char* otherwise) {
  return GeneralDataMgr::HasKey(key) ? GeneralDataMgr::GetString(key) : otherwise;
}
std::string RoomDecoModule::FirstPiece() {
  return Setting("RoomDeco_FTUE_Reward_ItemId", "s_green_plant_001");
}
std::string RoomDecoModule::FirstGuest() { return Setting("RoomDeco_FTUE_ClientID", "Client_01"); }

// The count is turned into rewards and given in one go, booked under the tutorial's reason; what
// Give returns goes back to the caller.
RewardList RoomDecoModule::GiveFirst(const std::string& id, int count) {
  const RewardList rewards =
      GameEntry::GetModule<RewardModule>().GenerateRewards(PropSource::Default, {{id, count}});
  return Give(rewards, {.button = "nice", .reason = "room_tutorial"});
}

// Both guides must be saved as played; one of them alone leaves the intro unfinished.
bool RoomDecoModule::IsIntroOver() const {
  const RoomDecoSaveData& saved = RoomDecoSaveData::Read();
  return saved.WasPlayed(DecoGuideName::FirstKeys) && saved.WasPlayed(DecoGuideName::FirstPiece);
}
