// The ways to the album: it opens by itself once a day, and the evening before it begins something tells of it. It has a button
// at home, a banner for the stamp that a mission has earned, and its pieces lead to it wherever clothes are shown.
#include "game/common/deeds.h"
#include "game/common/home_doors.h"
#include "game/common/wardrobe/game_wardrobe_module.h"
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

static constexpr const char *door = "DailyActivityReward", *teaserName = "DailyActivityReward_Teaser";

// Reached both from the home popups and from the end of the first week; the mark lets only the
// first of them show it. It is set before the view opens, so a second call meanwhile is turned
// away too.
static Task<PopupShowResult> ShowTeaser() {
  if (HomePopups::WasShown(teaserName)) co_return PopupShowResult::NotShow;
  HomePopups::SetShown(teaserName);
  co_return co_await HomePopups::UntilClosed(DARTeaserView::path);
}

static Task<PopupShowResult> ShowToday() {
  if (!Stamps().ReachUnlockPoint()) co_return PopupShowResult::NotShow;
  // Does nothing if the album is unlocked already, as FollowFirstWeek usually sees to it. Whoever
  // came past that gets it here, and since it begins only with the next day, the teaser follows at
  // once.
  Stamps().Unlock();
  if (!Stamps().IsActive()) co_return co_await ShowTeaser();
  if (!Stamps().Current() || Stamps().Record().PopupDisplayedTime > GameGlobalUtil::Now())
    co_return PopupShowResult::NotShow;
  // The album is about to open by itself, so a banner that leads to it would tell nothing new.
  GameEntry::GetModule<ActivityManager>().ClearNotificationDataByType(
      AcNotificationType::DailyActivityReward);
  GameEntry::GetModule<GameWardrobeModule>().AddNewCollection(Stamps().Current()->collection);
  const PopupShowResult result = co_await HomeDoors::Open(door);
  // Only an album that really opened is quiet until the next day. If it couldn't open, the moment
  // stays as it was and a later call tries again.
  if (result != PopupShowResult::NotShow)
    Edit().PopupDisplayedTime = GameDay::Next(DailyActivityRewardsModule::firstHour);
  co_return result;
}

// The last present of the first week begins it. Who had opened the week by herself hears of it at once, all others when the
// next popup comes.
void DailyActivityRewardsModule::FollowFirstWeek() {
  GlobalEvent::AddEvent(EEventMisType::ClaimFirstWeekReward, this, [this](const Arguments& isOpenedByHer) {
    // If the album is unlocked already no teaser becomes due, so claiming again can't bring it
    // back.
    if (!ReachUnlockPoint() || Record().IsUnlocked) return;
    Unlock();
    isTeaserDue_ = isOpenedByHer.Get<bool>(0);
  });
  GlobalEvent::AddEvent(EEventMisType::CompleteFirstWeek, this, [this](const Arguments&) {
    // The flag is taken back as it is read, so the teaser is started once. It waits for this event
    // and not for the claim above, and nobody waits for its result.
    if (std::exchange(isTeaserDue_, false)) ShowTeaser().Forget();
  });
}

// Tells the popups how it ended: not opened counts as not shown, leaving for the missions as
// interrupted, and any other end as ended.
static Task<PopupShowResult> Open(std::string source) {
  const AlbumEnd end = co_await DARRewardView::Show(std::move(source));
  co_return end == AlbumEnd::NotOpen ? PopupShowResult::NotShow
  : end == AlbumEnd::Missions        ? PopupShowResult::Interrupted
                                     : PopupShowResult::Ended;
}

// Registered while the program starts, so the conditions are functions that look up the module
// only when they are asked. The button needs an active album, but the pieces ask only for
// ReachUnlockPoint: they lead here already on the evening before it begins. Only pieces of the
// current album count, by HasReward.
static const bool hasDoor = HomeDoors::Register(
    {.name = door,
     .isOn = [] { return Stamps().IsActive() && Stamps().Current(); },
     .open = &Open,
     .isKnown = [] { return &Stamps().Record().IsMapButtonEntranced; },
     .popup = "DailyActivityReward_InActive",
     .introduce = &ShowToday,
     .hasDot = [] { return Stamps().HasUnclaimed(); },
     .isDoneToday = [] { return Stamps().IsDoneToday(); },
     .pieces = {.isActive =
                    [](std::string_view id) { return Stamps().ReachUnlockPoint() && Stamps().HasReward(id); },
                .isGiving = true},
     .tellsPieces = true,
     .report = "daily_activity_reward",
     .source = "requiredClick"});

class AlbumBanner : public AcNotificationBase {
 public:
  // A stamp may have been claimed, or its album closed, while the banner waited; then it is passed
  // over.
  bool IsCanShow() const override { return Stamp() != nullptr; }
  std::string GetTitle() const override {
    return GameMultilingualModule::GetLocalizationText("txt_DailyActivityReward_UI_Title");
  }
  std::string GetDes() const override {
    return GameMultilingualModule::GetLocalizationText("txt_DailyActivityReward_UI_completeAnyMission");
  }
  const IPropItemConfig* GetIconConfig() const override {
    // Relies on IsCanShow having been true just before, as in ShowNext; without a stamp this would
    // follow a null pointer.
    return GameEntry::GetModule<GamePropManager>().GetItemConfig(Stamp()->row->reward1.rewardId);
  }
  void JumpGo() override { DARRewardView::Show("requiredClick", data.subId).Forget(); }

 private:
  // Searched anew at each call, as the state can change in between. Only the current album is
  // looked through, and the stamp must still be unclaimed.
  const AlbumStamp* Stamp() const {
    const Album* album = Stamps().Current();
    if (!album) return nullptr;
    for (const AlbumStamp& stamp : album->stamps)
      if (stamp.row->id == data.subId && Stamps().GetState(stamp) == StampState::Unclaimed) return &stamp;
    return nullptr;
  }
};
AC_NOTIFICATION(AcNotificationType::DailyActivityReward, AlbumBanner)
