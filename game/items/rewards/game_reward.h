// GameReward: something that the player is about to get. It is made from a record, shown, and granted:
//
//   Ref<GameReward> reward = GameEntry::GetModule<RewardModule>().GenerateReward(PropSource::MissionReward, record);
//   reward->DoReward();
//
// A gift pack gives what is in it. What a mystery box gives is drawn when it is granted; until then it shows
// itself.
#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/base/ref.h"
#include "game/items/catalogue/prop_category.h"
#include "game/items/inventory/game_prop_save_data.h"
#include "game/items/rewards/reward_config.h"
#include "game/items/rewards/rv_multiply_info.h"

class IPropItemConfig;

class GameReward : public Object {
 public:
  static constexpr int DEFAULT_BOOSTER_COUNT = 5;  // given when no piece is left for a mystery box

  GameReward(const RewardConfig& config, PropSource source);
  GameReward(const IPropItemConfig& config, int count, PropSource source);  // was granted elsewhere
  // A mystery box whose content is known already.
  static Ref<GameReward> RewardConfigSpecificItem(const RewardConfig& config, PropSource source,
                                                  std::string_view rewardId);

  // A second call grants again: shops sell the same reward many times.
  void DoReward();
  bool IsRewardDone() const { return rewarded_; }
  // Gives back what the reward holds of its sources, so that others can get it. A granted one only by force.
  void Recycle(bool isForceRecycle);

  const IPropItemConfig* sourceConfig() const { return itemGroupConfig_; }  // the pack or box itself
  const IPropItemConfig* propConfig() const { return propConfig_; }  // what is given; null before it is drawn
  const std::vector<RewardConfig>& giftPackProps() const { return giftPackProps_; }

  const std::string& RewardId() const { return rewardConfig_.rewardId; }
  const std::string& ID() const;
  std::string Name() const;
  std::string Desc() const;
  std::string IconName() const;
  std::string GetItemIconWhenDisplay() const;  // before the grant
  std::string GetItemNameWhenDisplay() const;
  PropCategory GetCategory() const;  // of a mystery box always that of the box
  PropSource Source() const { return source_; }
  bool IsReward() const;  // she has it already; true of all that can be had more than once
  bool IsMysteryReward() const { return isMysteryReward_; }
  bool IsGiftPack() const { return isGiftPack_; }

  // ---- amounts. What is shown includes the multiplication by a video as soon as the offer is attached.
  using MultiplyInfo = std::shared_ptr<const RvMultiplyInfo>;
  const MultiplyInfo& RvMultiplyInfo() const { return rvMultiplyInfo_; }
  void SetRvMultiplyInfo(MultiplyInfo info) { rvMultiplyInfo_ = std::move(info); }
  int Count() const { return GetFinalCountByRvMultiply(count_); }
  int SourceCount() const { return GetFinalCountByRvMultiply(rewardConfig_.count); }
  int BasicCount() const { return isMysteryReward_ ? rewardConfig_.count : count_; }
  int RvMultiplyCount() const { return GetFinalCountByRvMultiply(BasicCount()) - BasicCount(); }
  int GetFinalCountByRvMultiply(int count) const;
  void DoRvMultiReward();  // after the video: the extra amount alone

  bool IsEnableChangeCurrencyUI = true;  // a grant holds the counters until the reward has flown to them

 private:
  struct Grant {
    const IPropItemConfig* item;
    int count;
  };
  explicit GameReward(PropSource source) : source_(source) {}
  void OpenGiftPack();
  void DrawBooster();
  void Give(const Grant& grant) const;

  RewardConfig rewardConfig_;
  int count_ = 0;
  const IPropItemConfig* itemGroupConfig_ = nullptr;
  const IPropItemConfig* propConfig_ = nullptr;
  std::vector<RewardConfig> giftPackProps_;
  MultiplyInfo rvMultiplyInfo_;
  PropSource source_;
  bool isMysteryReward_ = false, isGiftPack_ = false, rewarded_ = false;
};
