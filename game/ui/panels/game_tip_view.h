// GameTipView: a bubble with a short text beside the thing that it explains. A tap anywhere sends it away.
//
//   const Ref<GameTipView> tip = GameTipView::Create(lockedButton);
//   tip->SetText(text);
//   tip->Show();
#pragma once
#include <functional>

#include "engine/scene/component.h"
#include "game/ui/panels/game_tip_info_data.h"

class Animator;
class RectTransform;
class Text;

class GameTipView : public Component {
 public:
  Ref<Text> textTip;
  Ref<Animator> animator;              // may be absent
  Ref<RectTransform> backgroundTrans;  // grows with the text
  Ref<RectTransform> tail;             // points at what it explains
  bool fixHeightEnable = true;
  float addHeight = 0, minHeight = 100;
  std::string showClip, hideClip;  // states of the animator
  bool autoHideEnable = false;
  float autoHideTime = 3;
  std::function<void()> OnHideTips;

  static Ref<GameTipView> Create(SceneObject* parent);
  void SetTipData(const GameTipInfoData& infoData);
  void SetText(const std::string& tip);
  void UpdateHeight();
  void Show();
  void Hide();
  bool InShow() const { return isShown_; }
  bool OnInputAction() const;  // the player touched the screen in this frame
  COMPONENT(Component, textTip, animator, backgroundTrans, tail, fixHeightEnable, addHeight, minHeight,
            showClip, hideClip, autoHideEnable, autoHideTime)

 protected:
  void OnUpdate() override;

 private:
  void EndHide();
  void StayOnScreen();
  std::optional<GameTipInfoData> tipInfoData_;  // told to analytics when it shows
  std::int64_t shownInFrame_ = 0;
  int autoHide_ = 0, hide_ = 0;  // pending calls
  float aside_ = 0;              // how far it stands from its usual place
  bool isShown_ = false;
};
