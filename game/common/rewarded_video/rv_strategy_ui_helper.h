// RvStrategyUIHelper: makes a button ask for a video. The parts VideoButton and SmallVideoButton have one:
//
//   button->onClick.Add(this, [this] {
//     rvHelper->TryToShowRv("rv_DailyGift", [=](const RvWatchResult& result) { if (result.IsPaid()) GrantGift(); });
//   });
//
// Without a video the button is grey, and a tap says why. While she holds tickets, it shows their sign.
#pragma once
#include <vector>

#include "engine/scene/component.h"
#include "engine/ui/image.h"
#include "game/common/rewarded_video/rv_strategy_analytics.h"

class GameTipView;

class RvStrategyUIHelper : public Component {
 public:
  Ref<Image> sign;
  SpriteName videoSprite, ticketSprite;
  Event<bool> OnRvReadyChanged;

  void SetEventParameter(RvEventParameter parameter);
  // The answer comes once, also when the button is gone by then. There is none if no video can be had, or if the
  // last answer is still to come.
  void TryToShowRv(const std::string& location, RvStrategyModule::EndAction endAction,
                   std::optional<SkipTicketExtraInfo> extraInfo = {});
  bool IsRvShowing() const { return isShowing_; }
  void HideTip();
  COMPONENT(Component, sign, videoSprite, ticketSprite)

 protected:
  void OnCreated() override;
  void OnEnabled() override;

 private:
  void Refresh();
  void ShowTip();

  std::vector<Ref<Graphic>> graphics_;
  Ref<GameTipView> tip_;
  std::optional<RvEventParameter> eventParameter_;
  bool isReady_ = true, isShowing_ = false, isOfferSent_ = false;
};
