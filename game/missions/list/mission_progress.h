// MissionProgress: the gate of every mode: how far all that it shows is on its way to this phone. Until that is here,
// the mode can't begin: a bubble says why, and after a failure the next tap fetches it anew.
//
// A mission's card shows its client there. The part StartProgress lies over the start button of any other mode, and
// names its feature (game/common/asset_moments.h).
#pragma once
#include "engine/scene/component.h"
#include "game/assets/strategic/strategic_progress.h"

class ClientMission;
class DressupPurchaseTip;
class Image;
class LoadableImage;
class Text;

class MissionProgress : public Component {
 public:
  std::string feature;  // empty: the card says which mission it is
  Ref<DressupPurchaseTip> prepareTip;
  Ref<Text> label;                  // in that bubble
  Ref<SceneObject> prepareLoading;  // hidden once all is here
  Ref<Image> indicator;
  Ref<LoadableImage> client;

  void OnMissionInfoShowed(const ClientMission& mission);
  bool CheckForAcceptMission();
  COMPONENT(Component, feature, prepareTip, label, prepareLoading, indicator, client)

 protected:
  void OnEnabled() override;

 private:
  void Prepare();
  void OnUpdated(float progress);
  void OnCompleted();

  std::string missionId_;
  Ref<StrategicProgress> progress_;
  double begun_ = 0;  // the fetching, in seconds of the game
};
