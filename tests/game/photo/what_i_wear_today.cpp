// A day of What I wear today: three looks without a repeated piece, booked once each, and a photo of the last one.
#include "game/common/activities.h"
#include "game/core/analytics/game_analytics.h"
#include "game/core/saving/storage_manager.h"
#include "game/events/skippable_wait.h"
#include "game/items/catalogue/prop_id.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/missions/list/activity_main_view.h"
#include "game/missions/mission_manager.h"
#include "game/photo/zurizada/zurizada_card.h"
#include "game/photo/zurizada/zurizada_info_page.h"
#include "game/photo/zurizada/zurizada_module.h"
#include "game/photo/zurizada/zurizada_play.h"
#include "game/photo/zurizada/zurizada_reward_ui.h"
#include "game/photo/zurizada/zurizada_targets.h"
#include "game/ui/panels/confirm_popup.h"
#include "tests/game/common/analytics/events_told.h"
#include "tests/game/photo/photo_game.h"

// Plays the three looks of a day, partly through the views and partly on the day object itself,
// and checks coins, resting clothes and waits in between. Tests that need a day open one with
// OpenForDebugging first, as Day() is null when there is none. The clock now is moved on by two
// days to let the day run out, once during a look and once with its page open. What is reported
// about the looks is read from the analytics events.
class WhatIWearToday : public PhotoGame {
 protected:
  static ZurizadaDay* Day() { return GameEntry::GetModule<ZurizadaModule>().Current(); }
  static int Coins() { return GameEntry::GetModule<GamePropManager>().GetItemCount(PropID::SoftCurrency); }

  // The pieces are given to her before she wears them, so the look is made of her own clothes.
  // Null if one of the views never comes.
  static ZurizadaRewardUI* WearOwn(const std::vector<std::string>& look) {
    for (const std::string& id : look) GameEntry::GetModule<GamePropManager>().SetItem(id, 1, 1);
    return DressAndSubmit<ZurizadaRewardUI>(look);
  }
  // Declines the question that follows the claim. If no popup comes, the test goes on without it.
  static void ChangeBack() {
    ConfirmPopup* popup = Until<ConfirmPopup>();
    Frames(60);
    if (popup) popup->OnCancelButtonClicked();
  }
};

TEST_F(WhatIWearToday, TakesThreeLooksWithoutARepeatedPiece) {
  ZurizadaModule& module = GameEntry::GetModule<ZurizadaModule>();
  module.OpenForDebugging(0);
  ASSERT_TRUE(Day());
  EXPECT_EQ(Day()->Data().roundScores, std::vector({350, 360, 380}));

  const EventsTold events;

  // Lost: nothing rests, and she may try again after a while.
  const int coins = Coins();
  Day()->StartRound();
  // One point short of the first target, 350: the round pays 20 coins and remains the current one.
  const ZurizadaResult lost = Day()->FinishRound(349, {"Dress_WrapMidi"});
  EXPECT_FALSE(lost.isWin);
  EXPECT_EQ(Coins(), coins + 20);
  EXPECT_EQ(Day()->CurrentRound(), 1);
  EXPECT_TRUE(Day()->RestingClothes().empty());
  EXPECT_EQ(Day()->Wait().Price(), 3);
  // Pays the price that was just checked, and the wait is over although the clock hasn't moved.
  Day()->EndWait({.gems = 3}, "test");
  EXPECT_TRUE(Day()->Wait().IsOver());

  const Task<> first = PlayWhatIWearToday();
  Read();
  ZurizadaRewardUI* rewards = WearOwn({"Dress_WrapMidi", "Shoes_AnkleBoot"});
  ASSERT_TRUE(rewards);
  Tap(rewards->winClaimBtn);
  ChangeBack();
  Frames(600);
  EXPECT_TRUE(first.IsDone());
  // 20 coins from the lost look and 100 from the won one.
  EXPECT_EQ(Coins(), coins + 120);
  EXPECT_EQ(Day()->CurrentRound(), 2);
  const Dict<std::string, int> resting = Day()->RestingClothes();
  // The size counts too: nothing but the two pieces of the winning look may rest.
  EXPECT_TRUE(resting.contains("Dress_WrapMidi") && resting.contains("Shoes_AnkleBoot") &&
              resting.size() == 2);
  EXPECT_EQ(Day()->Wait().Price(), 9);

  // Its time is up while she plays: the looks count all the same, and then the day is over.
  Day()->EndWait({}, "test");
  const Task<> others = PlayWhatIWearToday();
  // The day has to outlive its own end while a look is being played, since Day() is still used
  // below.
  now = now.AddDays(2);
  rewards = WearOwn({"Dress_SatinSlip", "shoes_0012_01"});
  ASSERT_TRUE(rewards);
  EXPECT_FALSE(rewards->wait->rematchTimeRoot->Find("label")->IsActiveSelf()) << "the day ends first";
  Day()->EndWait({}, "test");
  // Goes on to the third look within the same task, so PlayWhatIWearToday isn't called again.
  Tap(rewards->btnStart);
  rewards = WearOwn({"Shirt_PeplumTop", "Skirt_CityPencil", "Shoes_DeckMoccasin"});
  ASSERT_TRUE(rewards);
  EXPECT_TRUE(Day()->IsComplete());
  // Looks were begun four times, as the first round was lost once and repeated. The repetition
  // isn't reported as a new round.
  EXPECT_EQ(events.Count("mission_available"), 3) << "once a round";
  Tap(rewards->winClaimBtn);
  ChangeBack();
  // Without the first selfie's question for a name, the photo choice follows at once, as Post
  // expects.
  GameEntry::GetModule<StorageManager>().Edit().missionData->firstSelfieMission = false;
  Post(0);
  EXPECT_TRUE(others.IsDone());
  EXPECT_EQ(module.LastIndex(), 1);
}

// A look that she has lost begins as "retry" where she goes on at once, and as "incomplete" when she comes back to it.
TEST_F(WhatIWearToday, TellsHowALookBegins) {
  ZurizadaModule& module = GameEntry::GetModule<ZurizadaModule>();
  module.OpenForDebugging(0);
  std::vector<std::string> begun;
  // The module serves as the key by which the listener is removed again. That has to happen before
  // the test ends, because the lambda refers to the local list begun.
  GameAnalytics::OnEvent().Add(&module,
                               [&](const std::string& name, const GameAnalytics::Parameters& values) {
                                 if (name == "mission_started")
                                   begun.push_back(values.Find("mission_started_type")->Text());
                               });
  Day()->StartRound();
  // A score of 0 loses each time, so the same round begins three times in all: once anew, once
  // directly after the loss, once later.
  for (const bool goesOn : {true, false}) {
    Day()->FinishRound(0, {});
    Day()->StartRound(goesOn);
  }
  GameAnalytics::OnEvent().RemoveAll(&module);
  EXPECT_EQ(begun, (std::vector<std::string>{"new", "retry", "incomplete"}));
}

TEST_F(WhatIWearToday, AsksForWhatThePlayerCanDoInTens) {
  // The target is the smaller of what is wanted and what is possible. The possible is rounded
  // down, 2547 to 2540, so that it can still be reached. The wanted goes to the nearest ten, and a
  // half to the even one: 124.5 tens become 1240, 125.5 tens become 1260.
  const struct {
    float wanted;
    int most, target;
  } cases[] = {{1200, 5000, 1200}, {3000, 2547, 2540}, {1245, 5000, 1240}, {1255, 5000, 1260}, {0, 0, 0}};
  for (const auto& entry : cases)
    EXPECT_EQ(ZurizadaTargets::Target(entry.wanted, entry.most), entry.target) << entry.wanted;
}

TEST_F(WhatIWearToday, ItsPageAndItsCardLeaveWithTheDay) {
  GameEntry::GetModule<ZurizadaModule>().OpenForDebugging(0);
  Activities::Open(ActivityType::Events);
  const ActivityMainView* panel = Until<ActivityMainView>();
  ASSERT_TRUE(panel);
  Frames(120);
  panel->Owner()->GetInChildren<ZurizadaCard>()->_expandButton->onClick();
  Frames(60);
  ASSERT_TRUE(panel && panel->Owner()->GetInChildren<ZurizadaInfoPage>());
  // Only the clock moves; nothing is tapped. The panel itself has to notice that the day is over,
  // drop card and info page, and show its own page again.
  now = now.AddDays(2);
  Frames(120);
  EXPECT_FALSE(Day());
  EXPECT_FALSE(panel->Owner()->GetInChildren<ZurizadaInfoPage>());
  EXPECT_TRUE(panel->page->IsActive());
  EXPECT_FALSE(panel->Owner()->GetInChildren<ZurizadaCard>());
}
