// MissionInfoView: the card of a mission: its story, what each star takes and gives, and the button that begins it.
#pragma once
#include "engine/scene/component.h"
#include "game/missions/list/activity_page.h"

class ClientMission;
class LoadablePicture;
class MissionProgress;
class QzButton;
class StarRow;
class Text;

class MissionInfoView : public Component, public IActivityPopup {
 public:
  Ref<Text> title, story;
  Ref<LoadablePicture> place, person;
  Ref<SceneObject> badges, rewards;
  Ref<QzButton> close, accept;
  Ref<MissionProgress> progress;

  std::function<void()> onClose;
  std::function<void(ClientMission&)> onAccept;

  void SetMission(ClientMission& mission, bool canBegin);
  void Show() override;
  void Hide() override;
  const ClientMission* Mission() const { return isHiding_ ? nullptr : mission_; }  // null while it is hidden
  COMPONENT(Component, title, story, place, person, badges, rewards, close, accept, progress)

 protected:
  void OnCreated() override;

 private:
  ClientMission* mission_ = nullptr;
  bool isHiding_ = true;
};
