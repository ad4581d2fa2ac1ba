// ContestNoEnoughPop: she lacks energy for a contest, or rubies for a piece.
#pragma once
#include "game/ui/panels/ui_panel.h"

class LoadableImage;
class QzButton;
class Text;

class ContestNoEnoughPop : public AnsweredPanel<> {
 public:
  Ref<QzButton> _closeBtn, m_BtnOK;
  Ref<LoadableImage> m_Icon;
  Ref<Text> _title;

  static Task<bool> Show(std::string propId);  // true: she wants to do something about it
  COMPONENT(AnsweredPanel, _closeBtn, m_BtnOK, m_Icon, _title)

 protected:
  void OnCreated() override;
  bool OnBackButtonPress() override;
};
