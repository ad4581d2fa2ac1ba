// StorageData: the player's whole state, saved as one JSON document. Each feature owns one record in it; a new one has
// its record among `features`, and needs no line here:
//
//   const int last = GameEntry::GetModule<StorageManager>().StorageData().mazeSaveData->lastIndex;
//   GameEntry::GetModule<StorageManager>().Edit().mazeSaveData->lastIndex = 3;  // written once at the end of the frame
//
// The names and the order of the fields are those of the stored text. A record's constructor leaves its lists
// empty: stored entries are added to what it put in.
#pragma once
#include <cstdint>

#include "engine/base/enumeration.h"
#include "game/core/saving/saved_record.h"

ENUM(QualityLevel, int, None = 0, Low = 1, High = 5)

struct RewardModuleSaveData;

struct StorageData {
  Saved<struct InstallationSaveData> installationData;
  Saved<struct GamePropSaveData> propData;
  Saved<struct GameMissionData> missionData;
  Saved<struct StylistXpSaveData> stylistXpData;
  Saved<struct GameActivityData> activityData;
  Saved<struct WardrobeSaveData> wardrobe;
  Saved<struct DressupSaveData> dressupData;
  Saved<struct GTLEventData> gtlEventData;
  Saved<struct NewFTUESaveData> NewFtueSaveData;
  Saved<struct FTUESaveData> ftueSaveData;  // of an older tutorial: kept for whoever reads it
  Saved<struct ShopSaveData> shopSaveData;
  Saved<struct ProgressShopSaveData> progressShopData_Obsolete;
  Saved<struct ChallengeSaveData> challengeSaveData;
  Saved<struct AvatarDressData> AvatarDressData;
  Saved<struct SevenDaySaveData> sevenDayData;
  Saved<struct DailyActivityRewardsSaveData> dailyActivityRewardsSaveData;
  Saved<struct DailyQuestSaveData> DailyQuestSaveData;
  Saved<struct PlayerSaveData> playerData;
  Saved<struct ContestSaveData> contestSaveData;
  Saved<struct PiggyBankSaveData> piggyBankData;
  Saved<struct StoreSaleSaveData> storeSaleSaveData;
  Saved<struct ABTestSaveData> abTestSaveData;
  Saved<struct FashionWeekSaveData> fashionWeekSaveData;
  Saved<struct CollectionUnlockSaveData> collectionUnlockSaveData;
  Saved<struct DynamicOfferSaveData> dynamicOfferData;
  Saved<struct BirthstoneOfferSaveData> birthstoneOfferData;
  Saved<struct RvStrategySaveData> rvStrategySaveData;
  Saved<struct StarterOfferSaveData> starterOfferData;
  Saved<struct ZurizadaSaveData> zurizadaSaveData;
  Saved<struct MazeSaveData> mazeSaveData;
  Saved<struct FortuneWheelSaveData> fortuneWheelSaveData;
  Saved<struct RateUsSaveData> rateUsSaveData;
  Saved<struct RequestNotificationPermissionSaveData> requestNotificationPermissionSaveData;
  Saved<struct HiddenSaveData> hiddenSaveData;
  Saved<struct SortingSaveData> sortingSaveData;
  Saved<struct GameEventSelfieMissionDBData> gameEventSelfieMissionDBData;
  Saved<struct FestivalSaveData> festivalSaveData;
  Saved<struct FestivalSpecialOfferSaveData> festivalSpecialOfferSaveData;
  Saved<struct FantasySaleSaveData> FantasySaleSaveData;
  Saved<struct RoomDecoSaveData> roomDecoSaveData;
  Saved<struct TopStylistSaveData> topStylistSaveData;
  Saved<struct TiskaVersionNotificationSaveData> versionNotification;
  Saved<RewardModuleSaveData> rewardModuleSaveData;
  Saved<struct EngagementSaveData> engagementSaveData;
  Saved<struct HairOfferSaveData> hairOfferSaveData;
  Saved<struct SdkEventSaveData> sdkEventSaveData;
  Saved<struct ZodiacSaveData> zodiacSaveData;
  Saved<struct ExclusiveVipSaveData> exclusiveVipSaveData;
  SavedRecords features;  // of all others
  int version = 0;
  bool Music = true, Sound = true, Vibration = true;
  int TargetFPS = 0;                                   // 0: not chosen by the player
  ::QualityLevel QualityLevel = ::QualityLevel::None;  // none: not chosen by the player
  std::int64_t time = 0;                               // of the last save, in ticks of the game clock

  SAVED_RECORD(installationData, propData, missionData, stylistXpData, activityData, wardrobe, dressupData,
               gtlEventData, NewFtueSaveData, ftueSaveData, shopSaveData, progressShopData_Obsolete,
               challengeSaveData, AvatarDressData, sevenDayData, dailyActivityRewardsSaveData,
               DailyQuestSaveData, playerData, contestSaveData, piggyBankData, storeSaleSaveData,
               abTestSaveData, fashionWeekSaveData, collectionUnlockSaveData, dynamicOfferData,
               birthstoneOfferData, rvStrategySaveData, starterOfferData, zurizadaSaveData, mazeSaveData,
               fortuneWheelSaveData, rateUsSaveData, requestNotificationPermissionSaveData, hiddenSaveData,
               sortingSaveData, gameEventSelfieMissionDBData, festivalSaveData, festivalSpecialOfferSaveData,
               FantasySaleSaveData, roomDecoSaveData, topStylistSaveData, versionNotification,
               rewardModuleSaveData, engagementSaveData, hairOfferSaveData, sdkEventSaveData, zodiacSaveData,
               exclusiveVipSaveData, features, version, Music, Sound, Vibration, TargetFPS, QualityLevel,
               time)

  void SetDirty() { dirty_ = true; }
  void ResetDirty() { dirty_ = false; }
  bool Dirty() const { return dirty_; }

  bool HasLostValues() const;  // some could not be read

  // None when the text can't be read; the log says why.
  static std::unique_ptr<StorageData> FromJson(std::string_view text);

 private:
  bool dirty_ = false, hasLostFields_ = false;
};

struct StylistProgress {  // 0 while there is no stylist
  int level = 0;
  std::int64_t xp = 0;
  explicit StylistProgress(const StorageData& document);
};
