// Whatever happens in a battle of the evening show: in the end she stands in her room, and can play.
#include "game/characters/role/role.h"
#include "game/common/stage/stage.h"
#include "game/core/start/game_entry.h"
#include "game/dressup/panel/dressup_main_control.h"
#include "game/events/top_stylist/top_stylist_battle_reward_ui.h"
#include "game/events/top_stylist/top_stylist_battle_view.h"
#include "game/events/top_stylist/top_stylist_event.h"
#include "game/events/top_stylist/top_stylist_play.h"
#include "game/events/top_stylist/top_stylist_record.h"
#include "game/items/catalogue/prop_id.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/rewards/stylist_points.h"
#include "tests/game/whole_game.h"

namespace {

struct TopStylistWay : WholeGame {
  TopStylistWay() {
    AddStylistPoints(100000);
    Show().CheckGenerateEvent();
    TopStylistSaveData& saved = TopStylistRecord::Edit();
    saved.hasBattleEntered = saved.currentData->hasBattleEntered = true;  // she knows the way
  }
  static TopStylistModule& Show() { return GameEntry::GetModule<TopStylistModule>(); }
  static void Wait(const Task<>& task) {
    for (int i = 0; i < 6000 && !task.IsDone(); ++i) Frames(1);
  }
};

TEST_F(TopStylistWay, EndsAtHomeWhenSheIsLostOnIt) {
  const Task<> play = PlayTopStylist();
  EXPECT_TRUE(Show().IsPlaying());
  EXPECT_TRUE(PlayTopStylist().IsDone()) << "a second battle beside the first";
  Until<DressupMainControl>();  // she walks for a while
  ASSERT_TRUE(Until<DressupMainControl>());
  Frames(60);
  Stage::Current()->clientRoot->GetInChildren<Role>()->Owner()->Destroy();
  Frames(10);
  Panels().CloseAllUIByLayer("ScreenLayer");
  Wait(play);
  EXPECT_TRUE(play.IsDone());
  EXPECT_FALSE(Show().IsPlaying());
  EXPECT_TRUE(Show().CanPlay());
  EXPECT_EQ(TopStylistRecord::Battle()->battleId, "Sparkle");
  EXPECT_TRUE(Home::Player()->Owner()->IsActive());
}

// She has put on nothing at all, nor touched the screen.
TEST_F(TopStylistWay, PaysWhoeverOnlyWaits) {
  const int coins = GameEntry::GetModule<GamePropManager>().GetItemCount(std::string(PropID::SoftCurrency));
  const Task<> play = PlayTopStylist();
  TopStylistBattleRewardUI* presents = nullptr;
  for (int i = 0; i < 10 && !presents; ++i) presents = Until<TopStylistBattleRewardUI>();
  ASSERT_TRUE(presents);
  EXPECT_EQ(TopStylistRecord::Battle()->battleId, "SundayPark") << "it is over before she sees them";
  Tap(presents->claimButton);
  Wait(play);
  EXPECT_TRUE(play.IsDone());
  EXPECT_EQ(GameEntry::GetModule<GamePropManager>().GetItemCount(std::string(PropID::SoftCurrency)),
            coins + 100);
}

// The panel that shows her points is lost: the round counts as if the game had ended in it.
TEST_F(TopStylistWay, GoesOnWithoutItsScores) {
  const Task<> play = PlayTopStylist();
  TopStylistBattleView* scores = nullptr;
  for (int i = 0; i < 10 && !scores; ++i) scores = Until<TopStylistBattleView>();
  ASSERT_TRUE(scores);
  Frames(200);
  scores->Owner()->Destroy();
  TopStylistBattleRewardUI* presents = Until<TopStylistBattleRewardUI>();
  ASSERT_TRUE(presents);
  Tap(presents->claimButton);
  Wait(play);
  EXPECT_TRUE(play.IsDone());
}

}  // namespace
