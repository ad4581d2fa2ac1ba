// Videos that the home offers by itself: by turns, in peace, and for something that she can use.
#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/button.h"
#include "game/common/level/stylist_xp_control.h"
#include "game/decoration/room_deco_module.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/rewarded_video/ads/rewarded_ad_view.h"
#include "game/rewarded_video/home/home_rv_config.h"
#include "game/rewarded_video/home/home_rv_panel.h"
#include "game/ui/widgets/qz_button.h"
#include "tests/game/whole_game.h"

namespace {

// The shipped table gives way to three rows, so the level alone decides what can be drawn and a
// random choice has a certain answer. At level 6 both coins and gems are open, but coins came
// last, so gems must follow; at 7 it is the other way round. At 8 gems have ended, and coins may
// repeat.
TEST(HomeRvRewards, NeverComeTwiceInARowUnlessNothingElseIsThere) {
  auto& rows = StaticDataService<HomeRvConfigJson>::Instance().GameData.homeRvConfigs;
  const Dict<std::string, HomeRvConfig> shipped = std::exchange(rows, {});
  const auto add = [&](const char* id, int from, int to, const char* reward) {
    HomeRvConfig& row = rows[id];
    row.id = id;
    row.RVType = HomeRvType::HomeRV;
    row.seLevelMin = from;
    // Zero sets no upper limit: coins still come at level 8, while gems, open from 6 to 7, are
    // gone by then.
    row.seLevelMax = to;
    row.rewards = {{reward, 1}};
  };
  add("coins", 5, 0, "SoftCurrency");
  add("gems", 6, 7, "HardCurrency");
  add("maze", 1, 0, "MazeCoin");  // no maze, no use
  HomeRvRewardSelector selector(HomeRvType::HomeRV);
  const auto next = [&](int level) {
    const HomeRvConfig* row = selector.GetRandomItem(level);
    return row ? row->id : "";
  };
  EXPECT_EQ(next(4), "");
  EXPECT_EQ(next(5), "coins");
  EXPECT_EQ(next(5), "coins");
  EXPECT_EQ(next(6), "gems");
  EXPECT_EQ(next(7), "coins");
  EXPECT_EQ(next(8), "coins");
  EXPECT_EQ(HomeRvRewardSelector(HomeRvType::MovingCat).GetRandomItem(9), nullptr);
  // The table belongs to a service that outlives this test, so without this line later tests would
  // draw from the three rows above.
  rows = shipped;
}

class HomeOffers : public WholeGame {
 protected:
  HomeOffers() { GameEntry::GetModule<StylistXpControl>().AddXP(100000); }
  static HomeRvUIPanel* Card() { return Panels().GetUIByType<HomeRvUIPanel>(); }
  static bool WaitForCard(int seconds) {
    // Steps one frame at a time, counting 60 to a second, and stops at the first frame that has a
    // card.
    for (int i = 0; i < seconds * 60 && !Card(); ++i) Frames(1);
    return Card();
  }
  // The offer is drawn at random, so the test can't know what it will pay. The sum of both
  // currencies and the boosters grows whichever of them it is.
  static int Owned() {
    const GamePropManager& props = GameEntry::GetModule<GamePropManager>();
    int sum = props.SoftCurrencyCount() + props.HardCurrencyCount();
    for (const std::string_view booster : PropID::BoosterIds) sum += props.GetItemCount(booster);
    return sum;
  }
};

TEST_F(HomeOffers, WaitStepAsideAndPay) {
  EXPECT_FALSE(WaitForCard(20));
  ASSERT_TRUE(WaitForCard(80));  // after the first cat
  const Ref<HomeRvUIPanel> card = Card();
  Frames(60);
  const float place = card->button->Owner()->Position().x;
  Panels().OpenUI("ui/ConfirmPopup").Forget();
  Frames(40);
  // While the popup is open the card has to move more than 300 units to the left; once it is
  // closed, the card must return to exactly the same x.
  EXPECT_LT(card->button->Owner()->Position().x, place - 300);
  Panels().CloseUI("ui/ConfirmPopup");
  Frames(90);
  EXPECT_EQ(card->button->Owner()->Position().x, place);

  const int before = Owned();
  card->button->onClick();
  // At 60 frames a second this is a little over five seconds, long enough for closing the video to
  // count as watching it.
  Frames(320);
  RewardedAdView* ad = Scenes::FindComponent<RewardedAdView>();
  ASSERT_TRUE(ad);
  ad->close->onClick();
  card->Owner()->Destroy();  // it is hers, with or without a show
  Frames(2);
  EXPECT_GT(Owned(), before);
  EXPECT_FALSE(Scenes::FindComponent<RewardedAdView>());
}

TEST_F(HomeOffers, ComeAgainAfterTheyWereLeft) {
  ASSERT_TRUE(WaitForCard(100));
  for (int i = 0; i < 60 * 20 && Card(); ++i) Frames(1);
  EXPECT_FALSE(Card());
  EXPECT_TRUE(WaitForCard(15));
}

TEST_F(HomeOffers, BringPresentsOfTheirOwnToHerStudio) {
  for (const char* guide : {DecoGuideName::Opening, DecoGuideName::Menu, DecoGuideName::FirstKeys,
                            DecoGuideName::FirstPiece, DecoGuideName::NewStudio, DecoGuideName::Home})
    RoomDecoSaveData::SetPlayed(guide);
  Panels().OpenUI("ui/room_deco/DecoMainView").Forget();
  ASSERT_TRUE(WaitForCard(40));
  const std::string present = Card()->reward->Children().front()->name;
  EXPECT_TRUE(present == "SoftCurrency" || present == "HardCurrency" || present == "Booster_Shoes")
      << present;
}

TEST_F(HomeOffers, SeveralRewardsFitTheCard) {
  HomeRvConfig two;
  two.rewards = {{"SoftCurrency", 150}, {"Booster_Dress", 1}};
  HomeRvUIPanel::OpenOffer(two, 10).Forget();
  Frames(60);
  ASSERT_TRUE(Card());
  const Rect card = Card()->button->Owner()->Rect()->WorldBounds();
  const std::vector<Ref<SceneObject>>& cells = Card()->reward->Children();
  ASSERT_EQ(cells.size(), 2u);
  EXPECT_GE(cells[0]->Rect()->WorldBounds().x, card.x);
  // The second cell may begin at most one unit before the first one ends, so the two stand side by
  // side.
  EXPECT_GE(cells[1]->Rect()->WorldBounds().x,
            cells[0]->Rect()->WorldBounds().x + cells[0]->Rect()->WorldBounds().width - 1);
}

}  // namespace
