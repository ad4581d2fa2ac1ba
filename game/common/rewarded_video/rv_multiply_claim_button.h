// RvMultiplyUIClaimButton: makes a VideoButton say "Double rewards", on a panel that shows what she has just got.
//
//   doubleButton->Init({.config = row.star3_Multiplication, .rewards = result.rewards, ...}, [=] { Collect(); });
//
// The rest of the doubled amounts is granted as soon as she has watched; then `onClaimed` is called, also when the
// panel is gone. It works once.
#pragma once
#include "engine/scene/component.h"
#include "game/common/rewarded_video/rv_strategy_ui_helper.h"
#include "game/items/rewards/reward_module.h"

class Text;

struct RvMultiplyOffer {
  RvMultiplyConfig config;
  RewardList rewards;
  std::string origin, type, missionType;  // for analytics: "0003", "mission3Star", "client"
  std::string reason;                     // of what it brings; empty: "rv_mission3Star"
  std::string location;                   // empty: the present scene
};

class RvMultiplyUIClaimButton : public Component {
 public:
  Ref<Text> label;

  // Hides itself if there is nothing to multiply or no video now.
  void Init(RvMultiplyOffer offer, std::function<void()> onClaimed);
  COMPONENT(Component, label)

 protected:
  void OnCreated() override;

 private:
  void Ask();

  RvMultiplyOffer offer_;
  GameReward::MultiplyInfo info_;
  std::function<void()> onClaimed_;
  bool isClaimed_ = false;
};

struct RvMultiplyUtil {
  static RvMultiplyUIInfo GetUIInfo(float coefficient);
  static bool RewardCanMultipliedForRv(
      std::string_view rewardPropId);  // money and boosters, not things to wear
};
