// A talk can always be ended: by taps, by waiting, by a choice, by skipping, and when its panel goes.
#include "engine/ui/text.h"
#include "game/common/dialogue/dialog_play_control.h"
#include "game/common/dialogue/dialog_text.h"
#include "game/common/dialogue/speech_bubble.h"
#include "game/ui/widgets/qz_button.h"
#include "tests/game/whole_game.h"

class Dialogue : public WholeGame {
 protected:
  // Rows of a dialogue in the order of their index, as the table may have them in any.
  static DialogConfigData& Add(const std::string& dialogue, int index, DialogSideType side) {
    // The id serves as the text too: row 1 of "talk" says "talk1", which lets a test tell by Said
    // which line is shown.
    const std::string id = dialogue + std::to_string(index);
    DialogConfigData& line = StaticDataService<DialogConfigDataJson>::Instance().GameData.dialogConfig[id];
    // The table outlives a single test, so an older row of the same id is emptied first; a
    // leftover nextDialogID or option would lead the talk elsewhere.
    line = {};
    line.dialogId = dialogue;
    line.index = index;
    line.sideType = side;
    line.roleId = "[PlayerName]";
    line.text = id;
    return line;
  }
  void Begin(const std::string& dialogue, bool canSkip = true) {
    // Done anew for each talk, after the test has added its rows. Rows for a talk belong before
    // its Begin.
    GameEntry::GetModule<GameDialogModule>().InitModule();
    talk = DialogPlayControl::Play({.dialogId = dialogue, .canSkip = canSkip});
    Frames(1);
  }
  static DialogPlayControl* Panel() { return Panels().GetUIByType<DialogPlayControl>(); }
  static void Tap(const Ref<QzButton>& button) {
    button->onClick();
    Frames(1);
  }
  // Needs an open panel, since Panel gives null once the talk has closed it.
  static std::string Said() { return Panel()->bubble->content->Owner()->Get<Text>()->text; }

  Task<DialogEnd> talk;
};

TEST_F(Dialogue, GoesOnByTapsAndItsLastLineLeavesByItself) {
  // Added in reverse on purpose: the talk has to begin with index 1, not with the row added first.
  Add("talk", 2, DialogSideType::Right);
  Add("talk", 1, DialogSideType::None);
  Begin("talk");
  EXPECT_EQ(Said(), "talk1");
  Frames(600);
  EXPECT_EQ(Said(), "talk1");  // it waits
  Tap(Panel()->buttonNext);
  EXPECT_EQ(Said(), "talk2");
  // The line is still being typed, so this tap only completes it.
  Tap(Panel()->buttonNext);  // all of it, and no further
  EXPECT_FALSE(Panel()->bubble->IsTyping());
  Frames(15);
  Tap(Panel()->buttonNext);  // the second one of a hasty pair
  // With the frame that each tap runs, 1 + 15 + 1 + 84 = 101 frames have gone by since the line
  // was completed, and the hasty second tap hasn't ended the talk. After 60 more the last line has
  // left by itself.
  Frames(84);
  EXPECT_FALSE(talk.IsDone());
  Frames(60);
  ASSERT_TRUE(talk.IsDone());
  EXPECT_EQ(talk.Result().key, DialogCustomKey::None);
}

TEST_F(Dialogue, AChoiceWaitsHoweverSheGotThereAndLeadsOn) {
  Add("talk", 1, DialogSideType::Right);
  // The last line of "talk" leads to "question", so skipping has to go on into the next dialogue
  // and halt at the choice there.
  Add("talk", 2, DialogSideType::Right).nextDialogID = "question";
  DialogConfigData& choice = Add("question", 1, DialogSideType::Left);
  choice.option1 = {.text = "on", .actionType = DialogActionType::NextDialog, .nextDialogID = "answer"};
  choice.option2 = {
      .text = "again", .actionType = DialogActionType::Close, .customKey = DialogCustomKey::MissionTryAgain};
  Add("answer", 1, DialogSideType::Left).nextDialogID = "question";
  Begin("talk");
  Tap(Panel()->buttonSkip);
  // No amount of waiting here answers for her, and the skip button is gone while the choice is
  // open.
  Frames(600);
  ASSERT_FALSE(talk.IsDone());
  EXPECT_FALSE(Panel()->buttonSkip->Owner()->IsActive());
  Tap(Panel()->bubble->button1);
  EXPECT_EQ(Said(), "answer1");
  // With auto-play on, "answer1" leaves without a tap and the talk returns to "question", where it
  // waits again for button2.
  Tap(Panel()->buttonAutoPlay);
  Frames(300);
  Tap(Panel()->bubble->button2);
  Frames(60);
  ASSERT_TRUE(talk.IsDone());
  EXPECT_EQ(talk.Result().key, DialogCustomKey::MissionTryAgain);
  // The result also hands back the auto-play setting, so it has to survive the change of
  // dialogues.
  EXPECT_TRUE(talk.Result().isAutoPlay);
}

TEST_F(Dialogue, EndsWhereItHasNoEnd) {
  // No rows exist under this name; the task must end all the same, or its caller would wait
  // forever.
  Begin("nothing");
  EXPECT_TRUE(talk.IsDone());

  // Two dialogues that lead to each other with no choice between them. Skipping must notice the
  // circle and end instead of running round it.
  Add("round", 1, DialogSideType::Left).nextDialogID = "about";
  Add("about", 1, DialogSideType::Left).nextDialogID = "round";
  Begin("round");
  Tap(Panel()->buttonSkip);
  Frames(60);
  EXPECT_TRUE(talk.IsDone());

  Begin("round");
  // The panel is closed from outside, without a tap or a choice, and the task still has to finish.
  Panels().CloseUI(Panel());
  Frames(60);
  EXPECT_TRUE(talk.IsDone());
}
