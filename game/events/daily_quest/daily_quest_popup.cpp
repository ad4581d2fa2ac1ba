/*
 * Shows the day's tasks, the tape of days and the countdown, and leads her through her presents
 * one after the other. OnShow and reported progress both end in HandOut, which starts ShowPresents
 * unless showing_ says that it is still running. While it runs, LookAgain leaves the day alone and
 * ShowPresents calls Tick itself. Show waits for the panel's answer and sends her to the chosen
 * task once the panel is on its way out.
 */
#include "game/events/daily_quest/daily_quest_popup.h"

#include <algorithm>

#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"
#include "engine/motion/animator.h"
#include "engine/motion/tween.h"
#include "engine/scene/rect_transform.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/text.h"
#include "game/common/analytics/transaction.h"
#include "game/common/map_buttons.h"
#include "game/common/rewards/cloth_reward_popup.h"
#include "game/core/basics/game_global_util.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/events/activity_manager.h"
#include "game/events/daily_quest/daily_quest_tour.h"
#include "game/events/daily_quest/daily_quest_views.h"
#include "game/events/game_event_manager.h"
#include "game/items/rewards/game_reward_item_view.h"
#include "game/ui/panels/shield.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(DailyQuestPopup)

static DailyQuestModule& Quests() { return GameEntry::GetModule<DailyQuestModule>(); }
static std::string TextOf(std::string_view key) { return GameMultilingualModule::GetLocalizationText(key); }

Task<PopupShowResult> DailyQuestPopup::Show(std::string openType) {
  constexpr const char* path = "ui/DailyQuest/DailyQuestPopup";
  UIManager& panels = GameEntry::GetModule<UIManager>();
  // Without a day there is nothing to show, and a second popup isn't opened beside the first.
  if (!Quests().Today() || panels.GetUI(path)) co_return PopupShowResult::NotShow;
  const Ref<DailyQuestPopup> popup = co_await panels.OpenUI<DailyQuestPopup>(path);
  if (!popup) co_return PopupShowResult::NotShow;
  popup->popupOpenType = std::move(openType);
  const Ref<EventMission> task = co_await popup->answer_.Task();
  if (task) {
    co_await Until([popup] { return !popup || popup->IsDying(); });
    // Asked again, since the task may have gone during the wait.
    if (task) task->GoJumpLogic();
    co_return PopupShowResult::Interrupted;
  }
  co_await MapButtons::Refresh("DailyQuest");
  co_return PopupShowResult::Ended;
}

void DailyQuestPopup::OnCreated() {
  closeButton->onClick.Add<&DailyQuestPopup::ClosePanel>(this);
  for (const Ref<DailyQuestMissionView>& view : missionViews)
    view->onGo = [this](Ref<EventMission> task) {
      popupResult = "go";
      Answer(std::move(task));
    };
  GameEntry::GetModule<GameEventManager>().OnEventProgressChangedAction.Add(this, [this](EventMission&) {
    // Drawn before HandOut, which does nothing while presents are already being shown.
    ShowTasks();
    HandOut();
  });
}

void DailyQuestPopup::OnShow(const Arguments& args) {
  UIPanel::OnShow(args);
  if (!Quests().Today()) return ClosePanel();
  // Seen for today: ShowToday stays quiet until Tick sets showPopup again, unless a present waits.
  Quests().Edit().showRedDot = Quests().Edit().showPopup = false;
  GameEntry::GetModule<ActivityManager>().ClearNotificationDataByType(AcNotificationType::DailyQuest);
  Setup();
  HandOut();
}

void DailyQuestPopup::LookAgain() {
  // Past midnight with the day not yet changed, the clock stands at 0:00:00 instead of going
  // negative.
  const TimeSpan left = std::max(TimeSpan(), Quests().Record().missionEndTime - GameGlobalUtil::Now());
  const std::string clock =
      Format("{0}:{1:00}:{2:00}", left.Days() * 24 + left.Hours(), left.Minutes(), left.Seconds());
  countdownText->SetText(GameMultilingualModule::GetLocalizationText("txt_DailyQuest_UI_Countdown", clock));
  // A new day in the middle of ShowPresents would change Today between a present and its display.
  if (!showing_.IsDone() || !Quests().Tick()) return;
  Setup();
  leaf->Play("MissionStart");
}

bool DailyQuestPopup::OnBackButtonPress() {
  // The key is used up in either case; while blockInput is active it just doesn't close the panel.
  if (!blockInput->IsActiveSelf()) ClosePanel();
  return true;
}

// ---- what it shows

void DailyQuestPopup::Setup() {
  // Callers make sure that there is a day. The reward generated below is only for display; Claim
  // grants the one she gets.
  const DailyQuestConfig& today = *Quests().Today();
  dailyRewardView->InitUI(
      GameEntry::GetModule<RewardModule>().GenerateReward(PropSource::Default, today.RewardConfig));
  circleDaysText->SetText(std::to_string(today.Day));
  ShowTasks();
  ShowDays();
  ShowTape(false);
}

void DailyQuestPopup::ShowTasks() {
  const std::vector<Ref<EventMission>>& tasks = Quests().Tasks();
  bool isFirst = true;
  for (std::size_t i = 0; i < missionViews.size(); ++i) {
    missionViews[i]->Owner()->SetActive(i < tasks.size());
    if (i >= tasks.size()) continue;
    missionViews[i]->Show(tasks[i], isFirst);
    // isFirst stays true up to and including the first open task: with only the first one done,
    // views 1 and 2 get true and view 3 gets false.
    if (!DailyQuestModule::IsDone(*tasks[i])) isFirst = false;
  }
}

void DailyQuestPopup::ShowDays() {
  const int days = Quests().Record().completedDays;
  completedDaysText->SetText(std::to_string(days));
  completedDaysInfo->SetText(
      TextOf(days == 1 ? "txt_DailyQuest_UI_CompletedDay" : "txt_DailyQuest_UI_CompletedDays"));
  const std::vector<const DailyQuestConfig*> sundays = Quests().Sundays();
  for (std::size_t i = 0; i < weeklyRewardViews.size(); ++i) {
    weeklyRewardViews[i]->Owner()->SetActive(i < sundays.size());
    if (i < sundays.size()) weeklyRewardViews[i]->Show(*sundays[i]);
  }
}

float DailyQuestPopup::Measured() const {
  const DailyQuestConfig& today = *Quests().Today();
  // Day 7 of 28 stands at 6/28 until its present is taken, then at 7/28.
  return float(today.Day - (Quests().IsTaken(today) ? 0 : 1)) / float(std::max(1, Quests().Days()));
}

void DailyQuestPopup::ShowTape(bool isGrowing) {
  RectTransform* const tape = mainProgressBar->Rect();
  if (isGrowing) {
    Tween::Value(mainProgressBar.Get(), tape->anchorMax.x, Measured(), 0.7f, [tape](float share) {
      tape->anchorMax.x = share;
    }).Easing(Ease::SineInOut);
    return;
  }
  tape->anchorMax.x = Measured();
  constexpr int seenAtFirst = 14, untilEnd = 7;  // days: in the last week its present is in sight
  // Up to day 14 the tape is at its start, day 17 gives 3/7, and from day 21 on it is at its end.
  const float passed = float(Quests().Today()->Day - seenAtFirst);
  weeklyRewardScrollRect->SetHorizontalPosition(Clamp01(passed / float(untilEnd)));
}

// ---- what it hands out

void DailyQuestPopup::HandOut() {
  // Nothing is lost by leaving: the running loop asks CanClaim again after each present.
  if (!showing_.IsDone()) return;
  showing_ = ShowPresents();
  showing_.Forget();
}

Task<> DailyQuestPopup::ShowPresents() {
  const Shield shield(blockInput);
  // The tour comes first, because finishing it can complete the task that the day was waiting for.
  co_await DailyQuestTour::Show(this);
  while (!IsDying() && Quests().CanClaim()) {
    // Claimed before it is shown, so closing the panel midway costs her nothing.
    co_await ShowPresent(Quests().Claim()).Ended();
    if (IsDying()) co_return;
    Quests().Tick();  // it may be past midnight
    Setup();
  }
}

static void Tell(const RewardList& rewards, const std::string& button) {
  if (rewards.empty()) return;
  // Claim has already counted the day, hence the - 1: with 28 days, 28 completed is still round 1
  // and 29 is round 2.
  const int round = (Quests().Record().completedDays - 1) / std::max(1, Quests().Days()) + 1;
  Tell(rewards, {.button = Format("{0}_{1}", button, round), .reason = "daily_reward_day_complete"});
}

Task<> DailyQuestPopup::ShowPresent(DailyQuestModule::Presents presents) {
  const DailyQuestConfig& today = *Quests().Today();
  Tell(presents.day, "daily_" + today.id);
  if (const DailyQuestWeeklyRewardConfig* week = Quests().WeekOf(today))
    Tell(presents.week, "weekly_" + week->id);
  ShowTasks();
  leaf->Play("MissionComplete");
  co_await Seconds(0.6f);  // she sees the last task done
  co_await ClothRewardPopup::OpenAsync(presents.day, {.title = TextOf("txt_DailyQuest_UI_Complete"),
                                                      .subTitle = TextOf("txt_DailyQuest_UI_Daily"),
                                                      .isForced = true});
  if (IsDying()) co_return;
  ShowDays();
  ShowTape(true);
  // Longer than the 0.7 seconds in which the tape grows.
  co_await Seconds(0.8f);
  if (presents.week.empty()) co_return;
  co_await ClothRewardPopup::OpenAsync(presents.week, {.title = TextOf("txt_DailyQuest_UI_Complete"),
                                                       .subTitle = TextOf("txt_DailyQuest_UI_Weekly"),
                                                       .isForced = true});
  // Claim names a collection only when she has all of it and it wasn't announced before.
  if (!presents.collection.empty()) co_await HomePopups::UntilClosed("ui/DailyQuest/DailyQuestFinishPopup");
}
