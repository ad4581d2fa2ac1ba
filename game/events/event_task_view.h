// EventTaskView: a task in an event's page, with the piece that it brings. What can be collected calls for it; what is done,
// or waits for other tasks, lies flat.
#pragma once
#include "engine/ui/image.h"
#include "game/events/event_mission.h"

class LoadableImage;
class QzButton;
class Slider;
class Text;

class EventTaskView : public Component {
 public:
  Ref<SceneObject> open, waits, past;  // the row's three looks
  Ref<Text> des, progress;
  Ref<Slider> share;
  Ref<LoadableImage> icon;
  Ref<Image> rarity;
  Ref<SceneObject> count;  // on its cell, where it brings several
  Ref<SceneObject> complete;
  Ref<Image> fill;  // of the bar, with other colours once it is full
  SpriteName fullBar;
  Color fullColor;
  Ref<QzButton> goBtn, claim, lockBtn;
  std::function<void(EventTaskView&)> onClaim;

  void Show(Ref<EventMission> task);
  EventMission& Task() const { return *task_; }
  COMPONENT(Component, open, waits, past, des, progress, share, icon, rarity, count, complete, goBtn, claim,
            lockBtn, fill, fullBar, fullColor)

 protected:
  void OnCreated() override;

 private:
  Ref<EventMission> task_;
  SpriteName usualBar_;
  Color usualColor_;
};
