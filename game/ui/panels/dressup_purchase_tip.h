// DressupPurchaseTip: a bubble that comes, stays a while or until a tap, and goes.
#pragma once
#include <functional>
#include <string>

#include "engine/scene/component.h"

class Animator;

class DressupPurchaseTip : public Component {
 public:
  Ref<Animator> animator;  // the one beside it when none is named
  std::string m_EventKey;  // reported to analytics when it shows; empty: nothing is
  std::function<void()> OnTipsShowEnd;

  void Show(float delayTime);
  void Hide();
  COMPONENT(Component, animator)

 protected:
  void OnCreated() override;
  void OnUpdate() override;

 private:
  std::int64_t shownInFrame_ = 0;
  int pending_ = 0;  // the call that hides it, or that ends the hiding
  bool isShown_ = false;
};
