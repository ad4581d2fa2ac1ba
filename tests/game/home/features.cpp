// What opens with a level is presented then, once, and nothing else comes with it.
#include "game/common/features.h"

#include "game/common/home_popups.h"
#include "game/common/level/stylist_xp_config.h"
#include "game/common/level/stylist_xp_control.h"
#include "game/core/tables/feature_open_config.h"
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

TEST_F(WholeGame, AGuideThatShowsAFeatureFirstIsItsPresentation) {
  Features::Await(Features::OpenLevel(FeatureID::OOTD));
  HomePopups::SetShown("OOTD_Preview");
  const Task<bool> introduction = Features::Introduce();
  ASSERT_TRUE(introduction.IsDone());
  EXPECT_FALSE(introduction.Result());
  EXPECT_FALSE(Features::IsAwaited());
}

namespace {

struct NobodyAnswers {
  NobodyAnswers() { Options().services = "http://127.0.0.1:9"; }
};
struct WithoutNetwork : NobodyAnswers, WholeGame {};

// A popup without its pictures is none, and who never meets it never hears of the mode.
TEST_F(WithoutNetwork, AFeatureWaitsForItsPictures) {
  const int level = Features::OpenLevel(FeatureID::FashionContest);
  GameEntry::GetModule<StylistXpControl>().AddXP(StylistLevels::XpOf(level));
  Features::Await(level);
  const Task<bool> early = Features::Introduce();
  Frames(90);
  ASSERT_TRUE(early.IsDone());
  EXPECT_FALSE(early.Result());
  EXPECT_TRUE(Features::IsAwaited());

  auto& rows = StaticDataService<FeatureOpenConfigJson>::Instance().GameData.featureOpenConfigs;
  rows[NameOf(FeatureID::FashionContest)].assets = "";  // they have come
  const Task<bool> introduction = Features::Introduce();
  Frames(90);
  EXPECT_TRUE(Panels().GetUI("ui/ContestPreviewPopup"));
}

}  // namespace
