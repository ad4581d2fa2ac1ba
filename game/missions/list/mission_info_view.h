// MissionInfoView: the card of a mission: its story, what each star takes and gives, and the button that begins it.
#pragma once
#include "engine/scene/component.h"

class ClientMission;
class LoadablePicture;
class MissionProgress;
class QzButton;
class StarRow;
class Text;

class MissionInfoView : public Component {
 public:
  Ref<Text> title, story;
  Ref<LoadablePicture> place, person;
  Ref<SceneObject> badges, rewards;
  Ref<QzButton> close, accept;
  Ref<MissionProgress> progress;

  std::function<void()> onClose;
  std::function<void(ClientMission&)> onAccept;

  void Show(ClientMission& mission, bool canBegin);
  void Hide();
  const ClientMission* Mission() const { return mission_; }  // null while it is hidden
  COMPONENT(Component, title, story, place, person, badges, rewards, close, accept, progress)

 protected:
  void OnCreated() override;

 private:
  ClientMission* mission_ = nullptr;
};
