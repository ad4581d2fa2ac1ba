// ContestVoteLeavePop: at the end of a round, or when she wants to go before: Nico shows what her votes have brought. Collecting it
// is going.
#pragma once
#include "game/ui/panels/ui_panel.h"

class LoadableImage;
class QzButton;
class Text;

class ContestVoteLeavePop : public AnsweredPanel<> {
 public:
  Ref<QzButton> _closeBtn, m_BtnKeep, m_BtnLeave;
  Ref<LoadableImage> m_Icon;
  Ref<Text> m_TxtCount;

  // True: she leaves, and has her energy. When it can't be asked, another round follows, but the back key leads out.
  static Task<bool> Ask(bool isRoundOver);
  COMPONENT(AnsweredPanel, _closeBtn, m_BtnKeep, m_BtnLeave, m_Icon, m_TxtCount)

 protected:
  void OnCreated() override;
  bool OnBackButtonPress() override;

 private:
  Task<> Leave();
  void Keep();
  bool isLeaving_ = false;
};
