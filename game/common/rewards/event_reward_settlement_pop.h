// EventRewardSettlementPop2: an event is over, and this is what she had won there but never fetched. Each event has a
// template of its own for it.
//
//   co_await EventRewardSettlementPop2::Open("ui/GTL_EndRewardPopup", {.rewards = granted, .eventExtra = "GetTheLook"});
//
// The rewards are hers before it opens. It ends when they have flown home.
#pragma once
#include <string>

#include "engine/base/task.h"
#include "game/items/rewards/reward_module.h"
#include "game/ui/panels/ui_panel.h"

class GameRewardItemView;
class LoadablePicture;
class QzButton;
class ScrollView;
class Text;

struct EventRewardSettlementData {
  std::string title, title2;  // texts; empty: those of the template
  RewardList rewards;
  std::string eventExtra;  // the event's name in analytics
  std::string person;      // picture of who says goodbye; empty: that of the template
};

class EventRewardSettlementPop2 : public UIPanel {
 public:
  Ref<Text> titleTxt1, titleTxt2;
  Ref<QzButton> claimBtn, closeBtn;
  Ref<ScrollView> scrollRect;
  Ref<SceneObject> items;                     // of the list
  Ref<GameRewardItemView> rewardItemPrefabs;  // the original of the cells
  Ref<LoadablePicture> person;

  static Task<> Open(std::string path, EventRewardSettlementData data);
  COMPONENT(UIPanel, titleTxt1, titleTxt2, claimBtn, closeBtn, scrollRect, items, rewardItemPrefabs, person)

 protected:
  void OnCreated() override;
  void OnDestroyed() override;
  bool OnBackButtonPress() override;
  virtual void ShowUI(EventRewardSettlementData data);

 private:
  Task<> Claim();
  RewardList InSight() const;

  EventRewardSettlementData data_;
  TaskSource<> end_;
  bool isClaimed_ = false;
};
