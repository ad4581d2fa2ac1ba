// What an event adds to the rewards of a mission, and what those who take a share of them hear.
#include "game/items/rewards/extra_rewards.h"

#include "game/items/inventory/game_prop_manager.h"
#include "game/missions/mission_manager.h"
#include "tests/game/whole_game.h"

// The two sources below stay registered for the whole program, so outside these tests they must
// add nothing.
static bool isEventOn = false;
static std::vector<RewardConfig> CoinsFor(const Win& win) {
  if (!isEventOn || win.kind != WinKind::Mission) return {};
  // One amount for each star, paid when that star is new: two new stars give 1000 + 2000, and the
  // third one later gives 4000.
  return {{std::string(PropID::SoftCurrency), win.OfNewStars(1000, 2000, 4000)}};
}
// Doesn't look at the win at all. That a failed mission brings no gems must therefore come from
// the caller.
static std::vector<RewardConfig> GemsFor(const Win&) {
  return isEventOn ? std::vector<RewardConfig>{{std::string(PropID::HardCurrency), 7}}
                   : std::vector<RewardConfig>{};
}
// The names decide the order, not the registration: "a gem" sorts before "after gems", so gems
// lead the list although they are added second.
static const bool areRegistered =
    Registry<ExtraReward>::Add({"after gems", &CoinsFor}) && Registry<ExtraReward>::Add({"a gem", &GemsFor});

class ExtraRewardsOfMissions : public WholeGame {
 protected:
  ExtraRewardsOfMissions() {
    isEventOn = true;
    // Adds up by id, since one payment may hold several rewards of a kind.
    ExtraRewards::OnPaid.Add(&owner_, [this](const RewardList& rewards, bool) {
      for (const Ref<GameReward>& reward : rewards) paid[reward->ID()] += reward->BasicCount();
    });
  }
  ~ExtraRewardsOfMissions() override { isEventOn = false; }

  // What she has got beside the mission's own coins, and the first reward of the list.
  std::string Play(int stars) {
    ClientMission* mission = GameEntry::GetModule<MissionManager>().Find("0001");
    const ClientMissionConfig& config = mission->Config();
    // The index is the number of stars: one point below the first threshold gives none, and each
    // threshold gives exactly its star.
    const int scores[] = {config.requireScore - 1, config.requireScore, config.requireScore2,
                          config.requireScore3};
    const int coins = GameEntry::GetModule<GamePropManager>().SoftCurrencyCount(),
              gems = GameEntry::GetModule<GamePropManager>().HardCurrencyCount();
    paid = {};
    const MissionResult result = GameEntry::GetModule<MissionManager>().Finish(*mission, scores[stars]);
    const int moreCoins = GameEntry::GetModule<GamePropManager>().SoftCurrencyCount() - coins;
    // What listeners are told has to match what has really reached her purse.
    EXPECT_EQ(moreCoins, paid["SoftCurrency"]);
    EXPECT_EQ(GameEntry::GetModule<GamePropManager>().HardCurrencyCount() - gems, paid["HardCurrency"]);
    // The division cuts off the mission's own coins as long as they stay below 1000, so 3000 and a
    // few hundred read as 3.
    return Format("{0} {1}", moreCoins / 1000, result.rewards.front()->ID());
  }

  std::map<std::string, int> paid;

 private:
  Object owner_;
};

TEST_F(ExtraRewardsOfMissions, ComeWithTheNewStarsAndAreToldWhenPaid) {
  ASSERT_TRUE(areRegistered);
  EXPECT_TRUE(Play(0).starts_with("0 ")) << "who fails gets nothing of events";
  EXPECT_EQ(paid["HardCurrency"], 0);
  EXPECT_EQ(Play(2), "3 HardCurrency");  // each source has its place
  // Both stars were earned in the round before, so no coins come from the event; the gems come
  // again.
  EXPECT_EQ(Play(1), "0 HardCurrency");
  EXPECT_EQ(Play(3), "4 HardCurrency");
}
