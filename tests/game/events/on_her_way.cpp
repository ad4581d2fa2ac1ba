// What modes share on the way to a dress-up and after it: messages on the phone, the walk, waits that can be skipped, prizes.
#include "game/common/stage/stage.h"
#include "game/core/basics/game_global_util.h"
#include "game/core/tables/multilingual_module.h"
#include "game/events/challenge_dialog_item.h"
#include "game/events/challenge_rank_reward_ui.h"
#include "game/events/rival_names.h"
#include "game/events/skippable_wait.h"
#include "game/events/walk_in.h"
#include "game/ui/widgets/qz_button.h"
#include "tests/game/whole_game.h"

namespace {

struct OnHerWay : WholeGame {
  static void Tap(ChallengeDialogPlayer& phone) {
    PointerEvent event;
    phone.OnPointerClick(event);
    Frames(60);
  }
};

TEST_F(OnHerWay, MessagesWaitForHerAndTheLastOneEndsThem) {
  std::vector<bool> written;
  const Task<bool> reading = ChallengeDialogPlayer::Play(
      "ui/OOTDDialogPlayer",
      {{.text = "Brunch at eleven. What does one wear?"}, {.isHers = true, .text = "Something."}},
      [&](bool isHers, bool) { written.push_back(isHers); });
  Frames(60 * 10);
  EXPECT_EQ(written, (std::vector<bool>{false}));  // the first one waits for an answer
  ChallengeDialogPlayer& phone = *Panels().GetUIByType<ChallengeDialogPlayer>();
  Tap(phone);
  EXPECT_EQ(written, (std::vector<bool>{false, true}));
  EXPECT_FALSE(reading.IsDone());
  Tap(phone);
  Frames(60 * 2);
  EXPECT_TRUE(reading.IsDone());
}

TEST_F(OnHerWay, WhoeverWaitsForMessagesGoesOnWhenTheyAreClosed) {
  const Task<bool> reading = ChallengeDialogPlayer::Play("ui/OOTDDialogPlayer", {{.text = "Hello"}});
  Frames(30);
  Panels().CloseUI("ui/OOTDDialogPlayer");
  Frames(30);
  EXPECT_TRUE(reading.Result());
}

TEST_F(OnHerWay, SheMayTurnBackInsteadOfReading) {
  const Task<bool> reading = ChallengeDialogPlayer::Play("ui/OOTDDialogPlayer", {{.text = "Hello"}});
  Frames(30);
  Panels().GetUIByType<ChallengeDialogPlayer>()->backButton->onClick();
  Frames(30);
  EXPECT_FALSE(reading.Result());
}

TEST_F(OnHerWay, AWalkEndsOnceHoweverItEnds) {
  Task<WalkEnd> walk = WalkIn::Play({});
  Frames(20);
  ChallengeEnterControl& way = *Panels().GetUIByType<ChallengeEnterControl>();
  way._skipButton->onClick();
  way._skipButton->onClick();
  Frames(60);
  EXPECT_EQ(walk.Result(), WalkEnd::Skipped);
  EXPECT_FALSE(Panels().GetUIByType<ChallengeEnterControl>());

  walk = WalkIn::Play({.scene = "nobody knows it"});
  Frames(60);
  EXPECT_EQ(walk.Result(), WalkEnd::Walked);
}

TEST_F(OnHerWay, PricesOfWaitsCountBegunSteps) {
  const auto priceOf = [](double minutes) {
    return SkippableWait{.end = GameGlobalUtil::Now().AddSeconds(minutes * 60), .gems = 5, .minutes = 30}
        .Price();
  };
  EXPECT_EQ(priceOf(61), 15);
  EXPECT_EQ(priceOf(60), 10);
  EXPECT_EQ(priceOf(0.5), 5);
  EXPECT_EQ(priceOf(0), 0);
  EXPECT_EQ(priceOf(-10), 0);
}

TEST_F(OnHerWay, PlacesReadAsInHerLanguage) {
  GameMultilingualModule::SetCurrentLanguage(GameLanguage::English);
  std::string places;
  for (const int place : {1, 2, 3, 4, 11, 12, 13, 21, 22, 101}) places += PlaceText(place) + " ";
  EXPECT_EQ(places, "1st 2nd 3rd 4th 11th 12th 13th 21st 22nd 101st ");
  GameMultilingualModule::SetCurrentLanguage(GameLanguage::German);
  EXPECT_EQ(PlaceText(1), "1");
}

TEST_F(OnHerWay, APrizeIsCollectedOnce) {
  const RewardList rewards =
      GameEntry::GetModule<RewardModule>().GenerateRewards(PropSource::MissionReward, {{"HardCurrency", 10}});
  const Task<bool> prize = ChallengeRankRewardUI::Show({.rewards = rewards, .place = 2});
  Frames(60 * 2);
  ChallengeRankRewardUI& panel = *Panels().GetUIByType<ChallengeRankRewardUI>();
  panel.winClaimBtn->onClick();
  panel.claimNextBtn->onClick();
  Frames(60 * 6);
  ASSERT_TRUE(prize.IsDone());
  EXPECT_FALSE(prize.Result());
}

TEST_F(OnHerWay, APrizeMayLeadOn) {
  const Task<bool> prize =
      ChallengeRankRewardUI::Show({.rewards = GameEntry::GetModule<RewardModule>().GenerateRewards(
                                       PropSource::MissionReward, {{"HardCurrency", 10}}),
                                   .next = "Next week"});
  Frames(60 * 2);
  const QzButton& next = *Panels().GetUIByType<ChallengeRankRewardUI>()->claimNextBtn;
  EXPECT_TRUE(next.Owner()->IsActive());
  next.onClick();
  Frames(60 * 6);
  EXPECT_TRUE(prize.IsDone() && prize.Result());
}

}  // namespace
