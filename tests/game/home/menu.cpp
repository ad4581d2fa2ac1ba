// The menu always leads back home.
#include "game/home/menu/game_menu_view.h"

#include "engine/loop/drive.h"
#include "engine/motion/animator.h"
#include "game/common/activities.h"
#include "game/wardrobe/wardrobe_view.h"
#include "tests/game/whole_game.h"

TEST_F(WholeGame, TheMenuLeadsBackHome) {
  GameMenuView& menu = *Panels().GetUIByType<GameMenuView>();
  GameMenuItemView *shop = nullptr, *wardrobe = nullptr;
  // The shop's item is needed further down, where its panel is swapped for something that can't
  // open.
  for (GameMenuItemView* place : menu.btnParent->GetAllInChildren<GameMenuItemView>())
    (place->m_GameStateType == GameStateType::Store ? shop : wardrobe) = place;

  // From one place to the next, while the first one still closes by its own button.
  menu.Open(GameStateType::Wardrobe);
  Frames(60);
  Panels().GetUIByType<WardrobePopupControl>()->ClosePanel();
  // Three frames are too few for the wardrobe to finish closing. Its late end must not count as a
  // return home once the shop is open.
  Frames(3);
  menu.Open(GameStateType::Store);
  Frames(60);
  EXPECT_FALSE(menu.IsHome());
  menu.GoHome();
  Frames(60);
  EXPECT_TRUE(menu.IsHome() && Home::IsIdle());

  shop->panel = "parts/Dot";  // is no panel
  menu.Open(GameStateType::Store);
  Frames(2);
  EXPECT_TRUE(menu.IsHome() && Home::IsIdle());
  // A place that failed to open must not block the next one.
  menu.Open(GameStateType::Wardrobe);
  Frames(60);
  EXPECT_FALSE(menu.IsHome());
}

TEST_F(WholeGame, TheMissionsAreOneTapAwayFromTheirOtherPages) {
  Activities::Open(ActivityType::Client);
  Frames(60);
  ASSERT_TRUE(Drive::FindVisible("ActivityMainView/clientTab/on"));
  Drive::FindVisible("MenuView/Mission")->Get<QzButton>()->onClick();
  Frames(60);
  EXPECT_TRUE(Drive::FindVisible("ActivityMainView/missionTab/on"));
}

TEST_F(WholeGame, TheMissionsSwellForWhoeverRestsAtHome) {
  const GameMenuView& menu = *Panels().GetUIByType<GameMenuView>();
  // Looks at the scale in each frame and keeps the peak, since the swelling is brief. Sixty frames
  // count as a second, and consecutive calls carry on from one another.
  const auto largest = [&](int seconds) {
    float scale = 0;
    for (int i = 0; i < seconds * 60; ++i) {
      Frames(1);
      scale = std::max(scale, menu.missionBtnAni->Owner()->LocalScale().x);
    }
    return scale;
  };
  // A touch starts the time of rest anew, so the seconds below count from here.
  Input::Feed({InputEvent::FingerDown, 0, {820, 1000}});
  Frames(1);
  Input::Feed({InputEvent::FingerUp, 0, {820, 1000}});
  Frames(1);
  EXPECT_NEAR(largest(3), 1, 0.001f);
  // The swell falls between the third and the fifth second of rest, then stays away for at least
  // the six seconds after.
  EXPECT_NEAR(largest(2), 1.04f, 0.005f);
  EXPECT_NEAR(largest(6), 1, 0.001f);
}
