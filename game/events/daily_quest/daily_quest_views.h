// The rows of today's list: a task with its progress, and what a seventh day brings.
#pragma once
#include <functional>

#include "engine/ui/image.h"
#include "game/events/daily_quest/daily_quest.h"

class GameTipView;
class LoadableImage;
class QzButton;
class Text;

class DailyQuestMissionView : public Component {
 public:
  Ref<Text> missionDescriptionText, progressOverlayText;
  Ref<Image> progressBar;
  SpriteName fullBar;
  Color fullColor;
  Ref<SceneObject> first, later;  // the button "Go" of the first open task, and of the others
  Ref<SceneObject> completedIcon;
  Ref<QzButton> lockButton;

  std::function<void(Ref<EventMission>)> onGo;
  void Show(Ref<EventMission> task, bool isFirst);
  void SetProgressBar(float share);
  COMPONENT(Component, missionDescriptionText, progressOverlayText, progressBar, fullBar, fullColor, first,
            later, completedIcon, lockButton)

 protected:
  void OnCreated() override;

 private:
  Ref<EventMission> task_;
  Ref<GameTipView> tip_;
  SpriteName usualBar_;
  Color usualColor_;
};

class DailyQuestWeeklyRewardView : public Component {
 public:
  Ref<LoadableImage> rewardView;
  Ref<Text> dayText, count;  // count: of gems and the like
  Ref<SceneObject> completedIcon;
  Ref<QzButton> button;
  void Show(const DailyQuestConfig& sunday);
  COMPONENT(Component, rewardView, dayText, count, completedIcon, button)

 protected:
  void OnCreated() override;

 private:
  Ref<GameTipView> tip_;
  std::string name_;  // of what it brings
};
