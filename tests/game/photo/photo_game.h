// A test that plays a photo shoot, from the first message to the post.
#pragma once
#include "game/common/dialogue/dialog_play_control.h"
#include "game/common/stage/stage.h"
#include "game/dressup/panel/dressup_main_control.h"
#include "game/events/challenge_dialog_player.h"
#include "game/missions/results/game_reward_view.h"
#include "game/photo/photo_choice.h"
#include "game/photo/photo_post.h"
#include "tests/game/whole_game.h"

// Steps that tap through a photo shoot in the order in which the game shows its views: Read for
// messages or Talk for a dialogue, then DressAndSubmit, then Post once the reward is claimed. Each
// waits for the view it needs, so the caller must have started the mission before.
class PhotoGame : public WholeGame {
 protected:
  static void Read() {
    while (ChallengeDialogPlayer* phone = Until<ChallengeDialogPlayer>()) {
      phone->HandleBackButtonPress();
      Frames(60);
      if (!Panels().GetUIByType<ChallengeDialogPlayer>()) return;
    }
  }

  static void Talk() {
    // Twenty taps at most, so a dialogue without an end can't hold up the test.
    for (int i = 0; i < 20 && Until<DialogPlayControl>(); ++i) {
      Panels().GetUIByType<DialogPlayControl>()->buttonNext->onClick();
      Frames(60);
      if (!Panels().GetUIByType<DialogPlayControl>()) return;
    }
  }

  // What she has won with it; null: it never came to that.
  template <class Rewards>
  static Rewards* DressAndSubmit(const std::vector<std::string>& look) {
    DressupMainControl* view = Until<DressupMainControl>();
    if (!view) return nullptr;
    Frames(60);
    // The look goes straight onto the figure, without the panel. The frames after it give the
    // clothes time before the look is submitted.
    Stage::Current()->Who(Stage::Client)->Wear(look).Forget();
    Frames(60);
    Tap(view->submit);
    GameRewardView* score = Until<GameRewardView>();
    if (!score) return nullptr;
    Tap(score->skipBtn);
    return Until<Rewards>();
  }

  static void Post(int photo) {
    SelfiePictureSelectPopup* choice = Until<SelfiePictureSelectPopup>();
    // A failed ASSERT leaves only Post; the test that called it goes on.
    ASSERT_TRUE(choice);
    EXPECT_FALSE(choice->buttonSubmit->Owner()->IsActive());
    Tap(choice->items[photo]->button);
    Tap(choice->buttonSubmit);
    SelfiePicturePostPopup* post = Until<SelfiePicturePostPopup>();
    ASSERT_TRUE(post);
    Tap(post->buttonPost);
    Frames(600);
    EXPECT_EQ(GameStateMgr::Instance().CurState, GameStateType::Home);
  }
};
