// EngagementOfferMainPanel: the trunk, its tasks, and its price. What she has found since she last looked flies from its row into
// the trunk; the full one can be bought.
#pragma once
#include <deque>
#include <vector>

#include "engine/base/math.h"
#include "game/common/home_popups.h"
#include "game/events/event_mission.h"
#include "game/items/rewards/reward_module.h"
#include "game/ui/panels/ui_panel.h"

class Animator;
class EngagementEvent;
class EngagementMissionView;
class LoadableImage;
class LoadablePicture;
class PurchaseButtonView;
class QzButton;
class ScrollView;
class Text;

class EngagementOfferMainPanel
    : public AnsweredPanel<Ref<EventMission>> {  // the task that she went off to do
 public:
  Ref<LoadablePicture> place, person;
  Ref<Animator> m_RewardBox;
  std::vector<Ref<LoadableImage>> finds;  // in the trunk
  Ref<SceneObject> m_TimeText, share, list, m_GreyRoot, seal;
  Ref<ScrollView> m_ScollRect;
  Ref<Text> title, m_ProgressText, m_TextBuyDes, m_TextPrice, m_TextDiscount1;
  Ref<Text> m_TextPriceDiscount1, m_TextPriceDiscount2;  // the price before, on both buttons
  Color usual, full;                                     // of the number on the bar
  Ref<PurchaseButtonView> m_ButtonIAP;
  Ref<QzButton> m_ButtonClose, m_ButtonMaskClose;

  // Ends when it is closed. Interrupted: she does one of the tasks now.
  static Task<PopupShowResult> Show(std::string openType);
  COMPONENT(UIPanel, place, person, title, m_RewardBox, finds, m_TimeText, share, list, m_GreyRoot, seal,
            m_ScollRect, m_ProgressText, m_TextBuyDes, m_TextPrice, m_TextDiscount1, m_TextPriceDiscount1,
            m_TextPriceDiscount2, usual, full, m_ButtonIAP, m_ButtonClose, m_ButtonMaskClose)

 protected:
  void OnCreated() override;
  void OnShow(const Arguments& args) override;
  void OnPlayShowEnd() override;
  bool OnBackButtonPress() override;

 private:
  void ShowRows();
  void ShowState();
  SceneObject* PlaceOf(const EventMission& task) const;
  Task<> PlayUnlocks();
  Task<> FlyIn(Ref<EngagementMissionView> row);
  Task<> OnBought(RewardList rewards);

  Ref<EngagementEvent> event_;
  std::vector<Ref<EngagementMissionView>> rows_;
  bool isBuying_ = false, isOver_ = false;  // its time; a purchase under way ends first
};
