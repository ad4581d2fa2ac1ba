// EngagementMissionView: a task that finds something for the trunk, and what that is.
#pragma once
#include <functional>

#include "engine/scene/component.h"
#include "game/events/event_mission.h"

class GameTipView;
class Image;
class LoadableImage;
class QzButton;
class Text;

class EngagementMissionView : public Component {
 public:
  Ref<SceneObject> m_RootNormal, m_RootComplete, m_FrameGrey, m_FrameGreen, m_RootCount, fill;
  Ref<SceneObject> first, later;  // the button "Go" of the first open task, and of the others
  Ref<Text> m_TextDes1, m_TextCount, m_ProgressText;
  Ref<LoadableImage> m_LoadableIcon;
  Ref<Image> cell;
  Ref<QzButton> m_LockLevelButton;

  std::function<void(Ref<EventMission>)> onGo;
  void Show(Ref<EventMission> task, bool isFound, bool isFirst);
  float PlayUnlock();  // it is found now: answers for how many seconds
  const Ref<EventMission>& Task() const { return task_; }
  COMPONENT(Component, m_RootNormal, m_RootComplete, m_FrameGrey, m_FrameGreen, m_RootCount, fill, first,
            later, m_TextDes1, m_TextCount, m_ProgressText, m_LoadableIcon, cell, m_LockLevelButton)

 protected:
  void OnCreated() override;

 private:
  void ShowFound(bool isFound);
  Ref<EventMission> task_;
  Ref<GameTipView> tip_;
};
