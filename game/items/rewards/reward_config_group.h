// RewardConfigGroup: rewards that name no single thing but a source of things: a mystery box, or everything
// that "Level_Client" hands out. What is taken from a source stays taken until the game ends or the reward is
// given back.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/dict.h"
#include "game/items/rewards/reward_config.h"

struct PropItemConfig_Dress;

class RewardConfigGroup {
 public:
  static constexpr std::string_view MYSTERY_ITEM_REWARD = "Mystery_Item",
                                    MYSTERY_BOOSTER_REWARD = "MysteryBooster";

  RewardConfigGroup();  // from the tables as they are now

  // All answers are ids of props, empty when there is nothing. A source that is empty gives a booster.
  std::string GetRewardByRewardType(std::string_view key);
  std::string GetReward(std::string_view key);  // the next client, collection or thing to wear

  // All that is left of a source, and what the reward group of this name holds.
  std::vector<RewardConfig> GetRewardsByRewardType(std::string_view key);
  void RecycleRewardLock(std::string_view rewardId);

  // Something to wear that the player lacks, of the collections that she owns.
  std::string MysteryItem() const;
  bool IsSource(std::string_view key) const;
  bool HasMysteryItem() const { return !MysteryItems().empty(); }
  // For a kind of clothes that she owns.
  std::string MysteryBooster() const;

 private:
  struct RewardIdToLock {
    std::string id;
    bool lockState = false;  // handed out
  };
  using Source = std::vector<RewardIdToLock>;
  using Sources = Dict<std::string, Source>;

  template <class T>
  static void Fill(Sources& sources, const std::vector<const T*>& rows, std::string_view withoutSource);
  static std::string Take(Sources& sources, std::string_view key);
  std::vector<const PropItemConfig_Dress*> MysteryItems() const;

  Sources clients_, collections_, items_;  // by the name of the source, each in the order of its index
};
