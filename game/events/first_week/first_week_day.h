// SevenDayItemView: a day of the first week, a pane of the window, and what it brings. All of the pane takes the tap: it
// collects today's present, or tells when the next one opens.
#pragma once
#include <functional>

#include "engine/scene/component.h"
#include "game/events/first_week/first_week.h"

class GameTipView;
class LoadableImage;
class QzButton;
class Text;

class SevenDayItemView : public Component {
 public:
  Ref<Text> m_TxtDate;
  Ref<SceneObject> m_DateGreyBg, m_DateFinishBg, m_GreyBg, m_NormalBg, m_FinishBg, m_FinishGo;
  Ref<QzButton> m_BtnClaim, m_BtnSelf;
  std::vector<Ref<LoadableImage>> m_ImageIcons;
  Ref<SceneObject> slots;       // of the icons
  bool isButtonBeside = false;  // there is room for both

  std::function<void()> onClaim;  // today's present was tapped
  void SetConfig(const SevenDayConfig& config);
  void OnUpdateState();
  float PlayDone();  // answers for how many seconds
  int Day() const { return day_; }
  COMPONENT(Component, m_TxtDate, m_DateGreyBg, m_DateFinishBg, m_GreyBg, m_NormalBg, m_FinishBg, m_FinishGo,
            m_BtnClaim, m_BtnSelf, m_ImageIcons, slots, isButtonBeside)

 protected:
  void OnCreated() override;
  void OnUpdate() override;

 private:
  void UpdateState(SevenDayState state);
  void FitIcons(bool isAboveButton);
  void ShowTip();
  std::string TimeLeft() const;

  Ref<GameTipView> tip_;
  int day_ = 0, icons_ = 0;
  SevenDayState state_ = SevenDayState::None;
};
