// The ways to the album: it opens by itself once a day, and the evening before it begins something tells of it. It has a button
// at home, a banner for the stamp that a mission has earned, and its pieces lead to it wherever clothes are shown.
#include "game/common/deeds.h"
#include "game/common/dress_shops.h"
#include "game/common/home_popups.h"
#include "game/common/map_buttons.h"
#include "game/common/wardrobe/game_wardrobe_module.h"
#include "game/core/analytics/ui_interaction.h"
#include "game/core/basics/game_day.h"
#include "game/core/basics/global_event.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/events/ac_notification.h"
#include "game/events/album/album.h"
#include "game/events/album/album_popup.h"
#include "game/events/album/album_teaser.h"
#include "game/items/inventory/game_prop_manager.h"

static DailyActivityRewardsModule& Stamps() { return GameEntry::GetModule<DailyActivityRewardsModule>(); }
static DailyActivityRewardsSaveData& Edit() {
  return *GameEntry::GetModule<StorageManager>().Edit().dailyActivityRewardsSaveData;
}

static constexpr const char *popupName = "DailyActivityReward_InActive",
                            *teaserName = "DailyActivityReward_Teaser";

static Task<PopupShowResult> ShowTeaser() {
  if (HomePopups::WasShown(teaserName)) co_return PopupShowResult::NotShow;
  HomePopups::SetShown(teaserName);
  co_return co_await HomePopups::UntilClosed(DARTeaserView::path);
}

static Task<PopupShowResult> ShowToday() {
  if (!Stamps().ReachUnlockPoint()) co_return PopupShowResult::NotShow;
  Stamps().Unlock();
  if (!Stamps().IsActive()) co_return co_await ShowTeaser();
  if (!Stamps().Current() || Stamps().Record().PopupDisplayedTime > GameGlobalUtil::Now())
    co_return PopupShowResult::NotShow;
  GameEntry::GetModule<ActivityManager>().ClearNotificationDataByType(
      AcNotificationType::DailyActivityReward);
  GameEntry::GetModule<GameWardrobeModule>().AddNewCollection(Stamps().Current()->collection);
  HomePopups::SetShown(popupName);
  const AlbumEnd end = co_await DARRewardView::Show("auto");
  if (end == AlbumEnd::NotOpen) co_return PopupShowResult::NotShow;
  Edit().PopupDisplayedTime = GameDay::Next(DailyActivityRewardsModule::firstHour);
  co_return end == AlbumEnd::Missions ? PopupShowResult::Interrupted : PopupShowResult::Ended;
}
HOME_POPUP(popupName, ShowToday)

// The last present of the first week begins it. Who had opened the week by herself hears of it at once, all others when the
// next popup comes.
void DailyActivityRewardsModule::FollowFirstWeek() {
  GlobalEvent::AddEvent(EEventMisType::ClaimFirstWeekReward, this, [this](const Arguments& isOpenedByHer) {
    if (!ReachUnlockPoint() || Record().IsUnlocked) return;
    Unlock();
    isTeaserDue_ = isOpenedByHer.Get<bool>(0);
  });
  GlobalEvent::AddEvent(EEventMisType::CompleteFirstWeek, this, [this](const Arguments&) {
    if (std::exchange(isTeaserDue_, false)) ShowTeaser().Forget();
  });
}

static void Open() { DARRewardView::Show("requiredClick").Forget(); }

static const bool isButtonRegistered = MapButtons::Register(
    {.name = "DailyActivityReward",
     .path = [] { return std::string("ui/DailyActivityReward/DailyActivityRewardMapButton"); },
     .isDue =
         [] {
           const bool knowsIt = Stamps().Record().IsMapButtonEntranced || HomePopups::WasShown(popupName);
           return Stamps().IsActive() && Stamps().Current() && knowsIt;
         },
     .onClick =
         [] {
           SendUIInteraction("icon", "daily_activity_reward", "click");
           Open();
         },
     .hasDot = [] { return Stamps().HasUnclaimed(); },
     .isNew = [] { return !Stamps().Record().IsMapButtonEntranced; },
     .markSeen = [] { Edit().IsMapButtonEntranced = true; }});

static bool IsGiving(std::string_view dressId) {
  return Stamps().ReachUnlockPoint() && Stamps().HasReward(dressId);
}
static bool ShowStampOf(std::string_view dressId) {
  if (!IsGiving(dressId)) return false;
  SendUIInteraction("icon", std::string(dressId), "click");
  Open();
  return true;
}
static const bool isShopRegistered =
    DressShops::Register({.place = DressShop::DailyActivity, .isActive = IsGiving, .showPopup = ShowStampOf});

class AlbumBanner : public AcNotificationBase {
 public:
  bool IsCanShow() const override { return Stamp() != nullptr; }
  std::string GetTitle() const override {
    return GameMultilingualModule::GetLocalizationText("txt_DailyActivityReward_UI_Title");
  }
  std::string GetDes() const override {
    return GameMultilingualModule::GetLocalizationText("txt_DailyActivityReward_UI_completeAnyMission");
  }
  const IPropItemConfig* GetIconConfig() const override {
    return GameEntry::GetModule<GamePropManager>().GetItemConfig(Stamp()->row->reward1.rewardId);
  }
  void JumpGo() override { DARRewardView::Show("requiredClick", data.subId).Forget(); }

 private:
  const AlbumStamp* Stamp() const {
    const Album* album = Stamps().Current();
    if (!album) return nullptr;
    for (const AlbumStamp& stamp : album->stamps)
      if (stamp.row->id == data.subId && Stamps().GetState(stamp) == StampState::Unclaimed) return &stamp;
    return nullptr;
  }
};
AC_NOTIFICATION(AcNotificationType::DailyActivityReward, AlbumBanner)
