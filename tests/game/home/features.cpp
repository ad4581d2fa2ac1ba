// What opens with a level is presented then, once, and nothing else comes with it.
#include "game/common/features.h"

#include "game/common/level/stylist_xp_config.h"
#include "game/common/level/stylist_xp_control.h"
#include "game/notices/rating.h"
#include "tests/game/whole_game.h"

TEST_F(WholeGame, AFeatureIsPresentedWithItsLevel) {
  const int level = Features::OpenLevel(FeatureID::RateUs);
  EXPECT_EQ(Features::OpenLevel(FeatureID::FashionMerge), Features::never);
  EXPECT_FALSE(Features::IsOpen(FeatureID::RateUs));
  Features::Await(level + 1);
  EXPECT_FALSE(Features::IsAwaited());  // nothing opens with it

  GameEntry::GetModule<StylistXpControl>().AddXP(StylistLevels::XpOf(level));
  Features::Await(level);
  const Task<bool> introduction = Features::Introduce();
  Frames(120);
  const Ref<RateUsView> view = Panels().GetUIByType<RateUsView>();
  ASSERT_TRUE(view);
  view->ClosePanel();
  Frames(120);
  ASSERT_TRUE(introduction.IsDone());
  EXPECT_TRUE(introduction.Result());
  EXPECT_EQ(log.Unexpected(), "");  // each row is about a feature
}
