// The ways to today's tasks: they open by themselves once a day and as soon as they are done, have a button at home, a banner for
// each task, and the pieces of the weeks lead there wherever clothes are shown.
#include <algorithm>

#include "game/common/dress_shops.h"
#include "game/common/home_popups.h"
#include "game/common/map_buttons.h"
#include "game/core/analytics/ui_interaction.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/events/ac_notification.h"
#include "game/events/daily_quest/daily_quest.h"
#include "game/events/daily_quest/daily_quest_popup.h"
#include "game/items/catalogue/prop_item_config.h"

static DailyQuestModule& Quests() { return GameEntry::GetModule<DailyQuestModule>(); }

static constexpr const char* popupName = "DailyQuest";

static Task<PopupShowResult> ShowToday() {
  Quests().Unlock();
  if (!Quests().IsOpened()) co_return PopupShowResult::NotShow;
  Quests().Tick();
  if (!Quests().Record().showPopup && !Quests().CanClaim()) co_return PopupShowResult::NotShow;
  HomePopups::SetShown(popupName);
  co_return co_await DailyQuestPopup::Show("auto");
}
HOME_POPUP(popupName, ShowToday)

static void Open() { DailyQuestPopup::Show("click").Forget(); }

static const bool isButtonRegistered =
    MapButtons::Register({.name = "DailyQuest",
                          .path = [] { return std::string("ui/DailyQuest/DailyQuest_MapButton"); },
                          .isDue =
                              [] {
                                const bool knowsIt =
                                    Quests().Record().isButtonFlyPlayed || HomePopups::WasShown(popupName);
                                return Quests().IsOpened() && knowsIt;
                              },
                          .onClick =
                              [] {
                                SendUIInteraction("icon", "daily_rewards", "click");
                                Open();
                              },
                          .hasDot = [] { return Quests().Record().showRedDot || Quests().CanClaim(); },
                          .isNew = [] { return !Quests().Record().isButtonFlyPlayed; },
                          .markSeen = [] { Quests().Edit().isButtonFlyPlayed = true; }});

static bool IsGiving(std::string_view dressId) {
  return Quests().IsOpened() &&
         std::ranges::any_of(Quests().Sundays(), [dressId](const DailyQuestConfig* day) {
           return Quests().PresentOfWeek(*day).rewardId == dressId;
         });
}
static bool ShowWeekOf(std::string_view dressId) {
  if (!IsGiving(dressId)) return false;
  SendUIInteraction("icon", std::string(dressId), "click");
  Open();
  return true;
}
static const bool isShopRegistered =
    DressShops::Register({.place = DressShop::DailyQuest, .isActive = IsGiving, .showPopup = ShowWeekOf});

// With the last task of the day the list opens by itself.
class DailyQuestBanner : public AcNotificationBase {
 public:
  bool IsCanShow() const override { return DoneTask() && !Quests().IsComplete(); }
  std::string GetTitle() const override {
    return GameMultilingualModule::GetLocalizationText("txt_DailyQuest_TaskCompleted");
  }
  std::string GetDes() const override { return DoneTask()->des(); }
  std::string GetButtonText() const override {
    return GameMultilingualModule::GetLocalizationText("text_Engagement_Notification_Button");
  }
  const IPropItemConfig* GetIconConfig() const override {
    static const PropItemConfig icon = [] {
      PropItemConfig config;
      config.id = "Feature_DailyQuest";
      config.icon = "itemicon/icon_daily_quest";
      return config;
    }();
    return &icon;
  }
  void JumpGo() override { Open(); }

 private:
  Ref<EventMission> DoneTask() const {
    for (const Ref<EventMission>& task : Quests().Tasks())
      if (task->Config().id == data.subId && DailyQuestModule::IsDone(*task)) return task;
    return nullptr;
  }
};
AC_NOTIFICATION(AcNotificationType::DailyQuest, DailyQuestBanner)
