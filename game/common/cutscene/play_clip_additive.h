// PlayClipAdditive: lays a clip over what the cut-scene on the same object plays on an animator: she nods while she walks.
#pragma once
#include "engine/motion/animator.h"

class PlayClipAdditive : public Component {
 public:
  Ref<Animator> who;
  std::string clip;               // as in a PoseClip
  std::vector<std::string> mask;  // the bones that it moves; without any, all
  float startClipTime = 0;        // of its length; or seconds, when it runs along with the cut-scene
  bool continuousUpdate = true;
  COMPONENT(Component, who, clip, mask, startClipTime, continuousUpdate)

 protected:
  void OnUpdate() override;
  void OnDestroyed() override;

 private:
  Ref<LaidClip> laid_;
  float startDirectorTime_ = 0;
};
