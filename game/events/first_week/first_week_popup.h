// SevenDayPopup: the first week as a rainy window, whose panes are the days. What she takes falls into an upturned umbrella.
//
//   co_await SevenDayPopup::Show("auto");   // ends when it is closed, and after the last day when she has seen the end, too
#pragma once
#include "game/items/rewards/reward_module.h"
#include "game/ui/panels/ui_panel.h"

class Animator;
class FTUEUI;
class Image;
class QzButton;
class SevenDayItemView;
class Text;

class SevenDayPopup : public AnsweredPanel<> {  // true: the week is complete
 public:
  Ref<Text> m_TxtProgress;
  Ref<Image> m_TransProgress;
  Ref<SceneObject> m_RewardFlyTarget, m_Shield, pieces;
  Ref<Animator> voucherGraphic;  // the umbrella, if there is one
  Ref<QzButton> m_BtnClose;
  std::vector<Ref<SevenDayItemView>> m_ItemViews;

  static Task<bool> Show(std::string openType);  // false at once: it is open already, or can't be
  COMPONENT(UIPanel, m_TxtProgress, m_TransProgress, m_RewardFlyTarget, m_Shield, pieces, voucherGraphic,
            m_BtnClose, m_ItemViews)

 protected:
  void OnCreated() override;
  void OnShow(const Arguments& args) override;
  void OnPlayShowEnd() override;
  void OnDispose() override;
  bool OnBackButtonPress() override;

 private:
  Task<> ShowAround();
  Task<> Collect(Ref<SevenDayItemView> day);
  Task<> FlyIntoUmbrella(RewardList rewards);
  void ShowPieces();
  void ShowAmount(float amount);
  void SetLocked(bool isLocked);
  void Close();

  std::string reason_;  // in analytics, with the day that she sees
  bool isLocked_ = false;
};
