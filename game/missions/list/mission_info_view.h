// MissionInfoView: the card of a mission: its story, what each star takes and gives, and the button that begins it.
#pragma once
#include "game/missions/list/activity_card.h"

class ClientMission;
class LoadablePicture;
class MissionProgress;
class QzButton;
class StarRow;
class Text;

class MissionInfoView : public ActivityCard {
 public:
  Ref<Text> title, story;
  Ref<LoadablePicture> place, person;
  Ref<SceneObject> badges, rewards;
  Ref<QzButton> close, accept;
  Ref<MissionProgress> progress;

  std::function<void()> onClose;
  std::function<void(ClientMission&)> onAccept;

  void SetMission(ClientMission& mission, bool canBegin);
  const ClientMission* Mission() const { return IsHiding() ? nullptr : mission_; }  // null while it is hidden
  COMPONENT(ActivityCard, title, story, place, person, badges, rewards, close, accept, progress)

 protected:
  void OnCreated() override;

 private:
  ClientMission* mission_ = nullptr;
};
