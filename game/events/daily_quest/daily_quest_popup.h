// DailyQuestPopup: today's three tasks on a leaf of the calendar, what they bring, and the weeks on a dressmaker's tape. It hands
// out what is due as soon as it opens, and at midnight the next leaf comes before her eyes.
#pragma once
#include "game/common/home_popups.h"
#include "game/events/daily_quest/daily_quest.h"
#include "game/ui/panels/ui_panel.h"

class Animator;
class DailyQuestMissionView;
class DailyQuestWeeklyRewardView;
class GameRewardItemView;
class QzButton;
class ScrollView;
class Text;

class DailyQuestPopup : public AnsweredPanel<Ref<EventMission>> {  // the task that she went off to do, if any
 public:
  Ref<GameRewardItemView> dailyRewardView;
  Ref<Text> circleDaysText, completedDaysText, completedDaysInfo, countdownText;
  std::vector<Ref<DailyQuestMissionView>> missionViews;
  std::vector<Ref<DailyQuestWeeklyRewardView>> weeklyRewardViews;
  Ref<ScrollView> weeklyRewardScrollRect;
  Ref<SceneObject> mainProgressBar, blockInput;
  Ref<Animator> leaf;
  Ref<QzButton> closeButton;

  // Ends when it is closed. Interrupted: she does one of the tasks now.
  static Task<PopupShowResult> Show(std::string openType);
  void LookAgain();  // in each frame: how much time is left, and whether a new day has begun
  COMPONENT(UIPanel, dailyRewardView, circleDaysText, completedDaysText, completedDaysInfo, countdownText,
            missionViews, weeklyRewardViews, weeklyRewardScrollRect, mainProgressBar, blockInput, leaf,
            closeButton)

 protected:
  void OnCreated() override;
  void OnShow(const Arguments& args) override;
  void OnUpdate() override { LookAgain(); }
  bool OnBackButtonPress() override;

 private:
  void Setup();
  void ShowTasks();
  void ShowDays();
  void ShowTape(bool isGrowing);
  float Measured() const;  // of the tape, 0 to 1
  void HandOut();          // what is due, one after the other
  Task<> ShowPresents();
  Task<> ShowPresent(DailyQuestModule::Presents presents);

  Task<> showing_;
};
