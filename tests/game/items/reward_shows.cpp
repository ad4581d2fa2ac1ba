// Shows of rewards. What she owns is settled before; each show ends, whatever happens to it, and leaves the home as it was.
#include "game/common/rewards/cloth_reward_popup.h"
#include "game/common/rewards/event_reward_settlement_pop.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/rewards/multiply_reward_pop.h"
#include "game/ui/widgets/compact_number.h"
#include "game/ui/widgets/qz_button.h"
#include "tests/game/whole_game.h"

namespace {

// Rewards are granted before their show begins, so the inventory is ahead of the counters on the
// screen until the show is over. The tests compare these two while they step through the frames.
class RewardShows : public WholeGame {
 protected:
  // Generates and gives in one step; Coins has the new amount as soon as this returns.
  static RewardList Grant(const std::vector<RewardConfig>& configs) {
    const RewardList rewards =
        GameEntry::GetModule<RewardModule>().GenerateRewards(PropSource::Default, configs);
    GameEntry::GetModule<RewardModule>().DoReward(rewards);
    return rewards;
  }
  // Reads the number that the counter displays, not what she owns. The counter must exist in the
  // scene, since the result of the search is used unchecked.
  static int Shown(const char* counter) {
    const SceneObject* view = Scenes::FindObject(counter);
    return view->Find("amount")->Get<CurrencyText>()->number();
  }
  static int Coins() { return GameEntry::GetModule<GamePropManager>().SoftCurrencyCount(); }
  // Until it is over; in frames.
  static int Length(const Task<>& show) {
    // The limit keeps a show that never ends from hanging the test; the result is then 3000.
    int frames = 0;
    for (; !show.IsDone() && frames < 3000; ++frames) Frames(1);
    return frames;
  }
  // A space follows each name, the last one too, so the expected strings end with one.
  static std::string Names(const RewardList& rewards) {
    std::string names;
    for (const Ref<GameReward>& reward : rewards) names += reward->ID() + " ";
    return names;
  }
};

TEST_F(RewardShows, CountUpAsTheCoinsArrive) {
  // Has to be read before Grant, which adds the 100 coins at once.
  const int before = Coins();
  const Task<> show =
      MultiplyRewardPop::Show(Grant({{"SoftCurrency", 100}, {"dress_0001_01", 1}, {"SkipAds", 2}}));
  EXPECT_TRUE(MultiplyRewardPop::IsPlaying());
  // One second in, the coins have not arrived, so the counter still has the old amount although
  // she owns the new one.
  Frames(60);
  EXPECT_EQ(Shown("SoftCurrency"), before);
  EXPECT_EQ(Shown("SkipAds"), 0);  // has a counter only for the show
  EXPECT_LT(Length(show), 60 * 6);
  EXPECT_FALSE(MultiplyRewardPop::IsPlaying());
  EXPECT_EQ(Shown("SoftCurrency"), before + 100);
  EXPECT_FALSE(Scenes::FindObject("SkipAds")->IsActive());
}

TEST_F(RewardShows, EndAlsoWhenTheyAreClosedOrNothingCanFly) {
  const Task<> first = MultiplyRewardPop::Show(Grant({{"SoftCurrency", 100}}));
  const Task<> second = MultiplyRewardPop::Show(Grant({{"SoftCurrency", 30}}));  // waits
  Frames(80);
  // The first show is cut off in the middle. Its task must still end, and the waiting one must get
  // its turn.
  Panels().CloseUI("ui/MultiplyRewardPop");
  Frames(3);
  EXPECT_TRUE(first.IsDone());
  EXPECT_FALSE(second.IsDone());
  Length(second);
  // The counter has caught up with both grants, including the 100 coins whose show was closed.
  EXPECT_EQ(Shown("SoftCurrency"), Coins());

  // No frame runs between the call and the check: with nothing to fly, the task is already done
  // when it is returned. The empty list below behaves alike.
  const Task<> client = MultiplyRewardPop::Show(Grant({{"Client_02", 1}}));
  EXPECT_TRUE(client.IsDone());
  EXPECT_TRUE(ClothRewardPopup::OpenAsync({}).IsDone());
}

TEST_F(RewardShows, OpenGiftPacksAndPutMultipliedMoneyFirst) {
  const RewardList rewards = Grant({{"HardCurrency", 3}, {"SoftCurrency", 5}, {"dress_0001_01", 1}});
  EXPECT_EQ(Names(MultiplyRewardPop::GetRewards(rewards, false)), "HardCurrency SoftCurrency dress_0001_01 ");
  EXPECT_EQ(Names(MultiplyRewardPop::GetRewards(rewards, true)), "dress_0001_01 SoftCurrency HardCurrency ");
  RvMultiplyInfo info;
  info.config = {true, 2};
  // The list shares its rewards, so the next GetRewards sees this change. HardCurrency now moves
  // from the last place to the first, while SoftCurrency, which is not multiplied, stays behind
  // the dress.
  rewards[0]->SetRvMultiplyInfo(std::make_shared<const RvMultiplyInfo>(info));
  EXPECT_EQ(Names(MultiplyRewardPop::GetRewards(rewards, true)), "HardCurrency dress_0001_01 SoftCurrency ");
}

TEST_F(RewardShows, APieceIsCollectedOnce) {
  const Task<> show = ClothRewardPopup::OpenAsync(Grant({{"dress_0001_01", 1}}));
  Frames(30);
  auto* popup = dynamic_cast<ClothRewardPopup*>(Panels().GetUI("ui/ClothRewardPopup"));
  ASSERT_TRUE(popup);
  // The button appears some time after the popup; the test waits 60 more frames before it clicks.
  EXPECT_FALSE(popup->collectButton->Owner()->IsActive());
  Frames(60);
  // Both clicks come within one frame. If the second started another show, IsPlaying would still
  // be true after the first has ended.
  popup->collectButton->onClick();
  popup->collectButton->onClick();
  Frames(2);
  EXPECT_TRUE(MultiplyRewardPop::IsPlaying());
  Length(show);
  EXPECT_FALSE(MultiplyRewardPop::IsPlaying());
  Frames(30);
  EXPECT_FALSE(Panels().HasPopup());

  // Closing the popup without collecting must end the task as well, or its caller would wait
  // forever.
  const Task<> closed = ClothRewardPopup::OpenAsync(Grant({{"dress_0001_01", 1}}));
  Frames(10);
  Panels().CloseUI("ui/ClothRewardPopup");
  Frames(30);
  EXPECT_TRUE(closed.IsDone());
}

TEST_F(RewardShows, WhatAnEventOwesFliesPageByPage) {
  const int before = Coins();
  // Twelve separate records of 10 coins make the 120 that are expected at the end.
  std::vector<RewardConfig> owed(12, {"SoftCurrency", 10});  // more than the list shows at once
  const Task<> show =
      EventRewardSettlementPop2::Open("ui/popup_event_reward_settlement", {.rewards = Grant(owed)});
  Frames(30);
  auto* popup = dynamic_cast<EventRewardSettlementPop2*>(Panels().GetUI("ui/popup_event_reward_settlement"));
  ASSERT_TRUE(popup);
  popup->claimBtn->onClick();
  // Closing right after claiming must not cost her a page: the counter still has to reach the full
  // amount.
  popup->closeBtn->onClick();
  // Length gives up at 3000, so a smaller number means that the task really ended.
  EXPECT_LT(Length(show), 3000);
  Frames(60);
  EXPECT_EQ(Shown("SoftCurrency"), before + 120);
}

}  // namespace
