// RewardedAdView: stands in for a video. She may leave it at once, without a reward, or after five seconds with one.
// The game hears what it hears on a phone: silence, a pause, and both ends.
#pragma once
#include <functional>

#include "engine/scene/component.h"

class Button;
class Image;
class Text;

class RewardedAdView : public Component {
 public:
  static constexpr float length = 5;  // seconds
  std::function<void(bool isWatched)> OnEnd;

  Ref<Button> skip, close;
  Ref<Text> seconds;
  Ref<Image> ring;  // runs full

  static Ref<RewardedAdView> Open();
  COMPONENT(Component, skip, close, seconds, ring)

 protected:
  void OnCreated() override;
  void OnLateUpdate() override;
  void OnDestroyed() override;

 private:
  void End(bool isWatched);
  bool IsPlaying() const { return isPlaying_; }
  float played_ = 0;
  bool isPlaying_ = false;
};
