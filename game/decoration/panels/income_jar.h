// DecoPassiveIncomeUI: the jar that finished studios fill with coins. While one misses a piece it stands still, and says why.
#pragma once
#include "engine/scene/component.h"

class Image;
class QzButton;
class Text;

class DecoPassiveIncomeUI : public Component {
 public:
  Ref<Image> _progress;
  Ref<SceneObject> _redDotGo;
  Ref<Text> _currencyText;
  Ref<QzButton> _claimButton, _unlockButton;  // this one: why it stands still
  COMPONENT(Component, _progress, _redDotGo, _currencyText, _claimButton, _unlockButton)

 protected:
  void OnCreated() override;
  void OnEnabled() override { Refresh(); }
  void OnDisabled() override;

 private:
  void Refresh();
  void Claim();
  void Explain();
};
