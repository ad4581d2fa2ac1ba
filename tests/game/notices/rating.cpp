/*
 * Follows the request for a rating from a player whose level is too low to one who gives two
 * stars, is led to the help panel and writes a mail. The panels come from tasks nobody waits for,
 * so Opened runs frames until one is there, 120 at most, and gives back null otherwise.
 */
#include "game/notices/rating.h"

#include "engine/device/browser.h"
#include "game/common/features.h"
#include "game/common/home_popups.h"
#include "game/common/level/stylist_xp_control.h"
#include "game/core/saving/storage_manager.h"
#include "game/ui/widgets/qz_button.h"
#include "tests/game/whole_game.h"

class RatingTest : public WholeGame {
 protected:
  static int Lit(const RateUsView& view) {
    return static_cast<int>(std::ranges::count_if(
        view.starButtons, [](const auto& star) { return star->Owner()->Find("filled")->IsActiveSelf(); }));
  }
  template <class Panel>
  Ref<Panel> Opened() {
    for (int i = 0; i < 120 && !Panels().GetUIByType<Panel>(); ++i) Frames(1);
    return Panels().GetUIByType<Panel>();
  }
};

TEST_F(RatingTest, AsksOnceAndListensToWhoIsNotHappy) {
  // Even when forced, the popup must stay away below its level.
  HomePopups::RunOne("RateUs", SingleShowMode::Force).Forget();
  Frames(30);
  EXPECT_FALSE(Panels().GetUIByType<RateUsView>());  // her level is too low
  while (GameEntry::GetModule<StylistXpControl>().Level() < Features::OpenLevel(FeatureID::RateUs))
    GameEntry::GetModule<StylistXpControl>().AddXP(50);
  HomePopups::RunOne("RateUs", SingleShowMode::Force).Forget();
  const Ref<RateUsView> view = Opened<RateUsView>();
  ASSERT_TRUE(view);
  // The buttons count from 0, so this is the fourth star.
  view->starButtons[3]->onClick();
  Frames(20);  // 0.33 s: they light up one after the other
  EXPECT_EQ(Lit(*view), 3);
  Frames(20);
  EXPECT_EQ(Lit(*view), 4);
  // Stars go out at once, without a frame in between.
  view->starButtons[1]->onClick();
  EXPECT_EQ(Lit(*view), 2);
  view->submitButton->onClick();

  std::string opened;
  Browser::OnOpened().Add([&](const std::string& address) { opened = address; });
  const Ref<HelpUsView> help = Opened<HelpUsView>();
  ASSERT_TRUE(help);
  help->contactButton->onClick();
  // The handler refers to a local variable and must be gone before the test ends.
  Browser::OnOpened().Clear();
  EXPECT_TRUE(opened.starts_with("mailto:"));
  Frames(60);
  EXPECT_EQ(GameEntry::GetModule<StorageManager>().StorageData().rateUsSaveData->rateUsCount, 1);
  HomePopups::RunOne("RateUs", SingleShowMode::Force).Forget();
  Frames(30);
  EXPECT_FALSE(Panels().GetUIByType<RateUsView>());
}
