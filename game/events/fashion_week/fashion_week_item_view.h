// FashionWeekItemView: a level of the coat (parts/CoatRow): its button, and a pocket on each side.
#pragma once
#include <functional>

#include "engine/scene/component.h"

class Animator;
class FashionWeekEvent;
class FashionWeekItemNodeView;
class Text;
struct FashionWeekRewardConfig;

class FashionWeekItemView : public Component {
 public:
  Ref<FashionWeekItemNodeView> free, premium;
  Ref<SceneObject> button, buttonOff, buttonOn;
  Ref<Text> need;

  std::function<void(FashionWeekItemView&, bool isFree)> onClick;

  void Init(const FashionWeekEvent& event, const FashionWeekRewardConfig& level);
  bool SetReached(bool isReached, bool isAnimated);  // whether that is new
  void PlaceButton(float aside) const;               // where the open coat's edge is
  void UpdateState(const FashionWeekEvent& event);
  const FashionWeekRewardConfig& Level() const { return *level_; }
  COMPONENT(Component, free, premium, button, buttonOff, buttonOn, need)

 private:
  const FashionWeekRewardConfig* level_ = nullptr;
  bool isReached_ = false;
};
