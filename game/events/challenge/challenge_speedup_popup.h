// ChallengeSpeedupPopup: between two battles: how long she still waits, and how she can play on at once.
#pragma once
#include "game/ui/panels/ui_panel.h"

class ChallengeStandingView;
class QzButton;
class Text;
class WaitView;

class ChallengeSpeedupPopup : public AnsweredPanel<> {
 public:
  Ref<Text> m_TextTitle;
  Ref<ChallengeStandingView> standing;
  Ref<QzButton> btnClose, btnStart;
  Ref<WaitView> wait;

  static Task<bool> Ask();  // true: the next battle begins
  COMPONENT(AnsweredPanel<>, m_TextTitle, standing, btnClose, btnStart, wait)

 protected:
  void OnCreated() override;
  bool OnBackButtonPress() override;
};
