// The back key belongs to what is in front: only at home, with nothing else on its way, does it end the game.
#include "engine/loop/application.h"
#include "game/core/device/engine_alert_view.h"
#include "game/home/game_main_manager.h"
#include "game/home/menu/game_menu_view.h"
#include "tests/game/whole_game.h"

namespace {

struct BackKey : WholeGame {
  static void PressTwice() {
    for (int i = 0; i < 2; ++i) {
      Input::Feed({.kind = InputEvent::Back});
      Frames(3);
    }
  }
};

TEST_F(BackKey, PressedTwiceLeavesWhatIsOpenAndNotTheGame) {
  struct Case {
    const char* name;
    std::function<void()> open;
  };
  GameMenuView& menu = *GameMainManager::Instance()->Menu();
  const Case cases[] = {
      {"the settings", [] { Panels().OpenUI("ui/SettingsPanel").Forget(); }},
      {"the levels", [] { Panels().OpenUI("ui/StylistXpPanel").Forget(); }},
      {"the wardrobe, left by the menu",
       [&] {
         menu.Open(GameStateType::Wardrobe);
         Frames(60);
         menu.Open(GameStateType::Home);
       }},
      {"a question of the phone",
       [] { EngineAlertView::Open("Privacy", "May we?", {"Yes", "No"}, [](int) {}); }},
      {"a client on her way", [] { EXPECT_TRUE(Home::Leave()); }},
  };
  for (const Case& one : cases) {
    SCOPED_TRACE(one.name);
    one.open();
    Frames(5);
    PressTwice();
    EXPECT_FALSE(Application::IsQuitting());
    Frames(60);
    for (EngineAlertView* alert : Scenes::FindComponents<EngineAlertView>()) alert->Owner()->Destroy();
  }
  EXPECT_NE(GameStateMgr::Instance().CurState, GameStateType::None);
}

TEST_F(BackKey, LocksOfOneNameAreFreedOneByOne) {
  Home::LockTouch("flight");
  Home::LockTouch("flight");
  Home::FreeTouch("flight");
  EXPECT_FALSE(Home::IsIdle());
  Home::FreeTouch("flight");
  EXPECT_TRUE(Home::IsIdle());
}

}  // namespace
