// The ways to today's tasks: they open by themselves once a day and as soon as they are done, have a button at home, a banner for
// each task, and the pieces of the weeks lead there wherever clothes are shown.
#include <algorithm>

#include "game/common/home_doors.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/events/ac_notification.h"
#include "game/events/daily_quest/daily_quest.h"
#include "game/events/daily_quest/daily_quest_popup.h"
#include "game/items/catalogue/prop_item_config.h"

// Connects today's tasks with the home screen, the banners and the places that show clothes. The
// registered callbacks fetch the module only when they are called, so the registration itself can
// run at program start. ShowToday and the banner both go through HomeDoors::Open, and the door
// registered here names DailyQuestPopup::Show as its way to open.
static DailyQuestModule& Quests() { return GameEntry::GetModule<DailyQuestModule>(); }

static constexpr const char* door = "DailyQuest";

static Task<PopupShowResult> ShowToday() {
  // The order matters: Unlock may open the feature just now, and Tick sets showPopup again for a
  // new day, so each comes before the question that depends on it.
  Quests().Unlock();
  if (!Quests().IsOpened()) co_return PopupShowResult::NotShow;
  Quests().Tick();
  // Once she has seen the popup today, it comes back by itself only for a present that waits.
  if (!Quests().Record().showPopup && !Quests().CanClaim()) co_return PopupShowResult::NotShow;
  co_return co_await HomeDoors::Open(door);
}

static bool IsGiving(std::string_view dressId) {
  return Quests().IsOpened() &&
         std::ranges::any_of(Quests().Sundays(), [dressId](const DailyQuestConfig* day) {
           // PresentOfWeek chooses by round, so from the second one on it is the fallback that is
           // compared.
           return Quests().PresentOfWeek(*day).rewardId == dressId;
         });
}

static const bool hasDoor =
    HomeDoors::Register({.name = door,
                         .isOn = [] { return Quests().IsOpened(); },
                         .open = &DailyQuestPopup::Show,
                         .isKnown = [] { return &Quests().Record().isButtonFlyPlayed; },
                         .popup = "DailyQuest",
                         .introduce = &ShowToday,
                         .hasDot = [] { return Quests().Record().showRedDot || Quests().CanClaim(); },
                         .isDoneToday = [] { return Quests().IsComplete() && !Quests().CanClaim(); },
                         .pieces = {.isActive = &IsGiving, .isGiving = true},
                         .tellsPieces = true,
                         .report = "daily_rewards",
                         .source = "click"});

// With the last task of the day the list opens by itself.
class DailyQuestBanner : public AcNotificationBase {
 public:
  bool IsCanShow() const override { return DoneTask() && !Quests().IsComplete(); }
  std::string GetTitle() const override {
    return GameMultilingualModule::GetLocalizationText("txt_DailyQuest_TaskCompleted");
  }
  // Needs a done task, so IsCanShow has to be asked first.
  std::string GetDes() const override { return DoneTask()->des(); }
  std::string GetButtonText() const override {
    return GameMultilingualModule::GetLocalizationText("text_Engagement_Notification_Button");
  }
  const IPropItemConfig* GetIconConfig() const override {
    // The caller gets a pointer, so the config lives on in a static and is built once.
    static const PropItemConfig icon = [] {
      PropItemConfig config;
      config.id = "Feature_DailyQuest";
      config.icon = "itemicon/icon_daily_quest";
      return config;
    }();
    return &icon;
  }
  void JumpGo() override { HomeDoors::Open(door, "click").Forget(); }

 private:
  // Looks only among today's tasks: once new ones are drawn, a banner for a task that is no longer
  // there finds null and isn't shown.
  Ref<EventMission> DoneTask() const {
    for (const Ref<EventMission>& task : Quests().Tasks())
      if (task->Config().id == data.subId && DailyQuestModule::IsDone(*task)) return task;
    return nullptr;
  }
};
AC_NOTIFICATION(AcNotificationType::DailyQuest, DailyQuestBanner)
