// ClientInfoView: the card of a client: who she is, and what was done for her so far.
#pragma once
#include "game/missions/list/activity_card.h"

class ClientMission;
class LoadablePicture;
class QzButton;
class Text;
struct ClientData;
struct ClientMissionConfig;

class ClientInfoView : public ActivityCard {
 public:
  Ref<Text> title, story;
  Ref<LoadablePicture> place, person;
  Ref<SceneObject> missions;
  Ref<SceneObject> playAgain;  // tells where missions still have stars to win
  Ref<QzButton> close;
  std::function<void(ClientMission&)> onChoose;
  std::function<void()> onClose;

  void SetClient(const ClientData& client);
  COMPONENT(ActivityCard, title, story, place, person, missions, playAgain, close)

 protected:
  void OnCreated() override;

 private:
  void AddMission(SceneObject& row, const ClientMissionConfig& config);
};
