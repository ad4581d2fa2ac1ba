// MissionProgress: on a mission's card, how far its client is on her way to this phone. Until she is here, the mission
// can't begin: a bubble says so, and after a failure the next tap fetches her anew.
#pragma once
#include "engine/scene/component.h"
#include "game/assets/strategic/strategic_progress.h"

class ClientMission;
class DressupPurchaseTip;
class Image;
class LoadableImage;

class MissionProgress : public Component {
 public:
  Ref<DressupPurchaseTip> prepareTip;
  Ref<SceneObject> prepareLoading;  // hidden once she is here
  Ref<Image> indicator;
  Ref<LoadableImage> client;

  void OnMissionInfoShowed(const ClientMission& mission);
  bool CheckForAcceptMission();
  COMPONENT(Component, prepareTip, prepareLoading, indicator, client)

 private:
  void Prepare();
  void OnUpdated(float progress);
  void OnCompleted();

  std::string missionId_;
  Ref<StrategicProgress> progress_;
};
