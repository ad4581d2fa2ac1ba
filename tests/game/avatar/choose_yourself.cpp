// The first minute: the second face is marked, another one can be chosen, and what she puts on is what she has at home.
#include "game/common/choose_yourself.h"

#include "game/avatar/avatar_selection_text_tip.h"
#include "game/avatar/avatar_step_ui_control.h"
#include "game/characters/role/avatar_dress_data.h"
#include "game/common/pieces/piece_cell.h"
#include "game/common/stage/stage.h"
#include "game/core/analytics/game_analytics.h"
#include "game/items/inventory/prop_bag_data.h"
#include "game/ui/widgets/qz_button.h"
#include "tests/game/whole_game.h"

TEST_F(WholeGame, WhoIsChosenAndDressedStandsAtHome) {
  // Nobody waits for the task; it moves on with the frames that the test runs.
  ChooseYourself().Forget();
  Frames(120);
  const AvatarStepUIControl* steps = Panels().GetUIByType<AvatarStepUIControl>();
  ASSERT_TRUE(steps);
  // Asks the stage each time, because a chosen face may put another person in her place and an
  // older pointer would then be of no use.
  const auto herself = [] { return Stage::Current()->Who(Stage::Client); };
  ASSERT_TRUE(herself());
  EXPECT_EQ(herself()->Person(), "player_02");

  const auto faces = steps->selectionItemParent->GetAllInChildren<QzButton>();
  ASSERT_EQ(faces.size(), 3u);
  faces[0]->onClick();
  faces[2]->onClick();  // too quick: one change at a time
  // Pressed while the change to the first face is still going on. It must not lead to the next
  // step, and a tip appears instead.
  steps->nextButton->onClick();
  EXPECT_TRUE(steps->nextButton->Owner()->GetInChildren<AvatarSelectionTextTip>()) << "a face comes first";
  Frames(60);
  ASSERT_TRUE(herself());
  EXPECT_EQ(herself()->Person(), "player");

  // The same button again, now that the face is there, leads on to the clothes. The listener is
  // added after this click, so what the click itself tells at once isn't among the events.
  steps->nextButton->onClick();
  std::vector<std::string> events;
  const unsigned listening =
      GameAnalytics::OnEvent().Add([&](const std::string& name, const GameAnalytics::Parameters&) {
        if (name.starts_with("avatar_")) events.push_back(name);
      });
  Frames(60);
  // The cells are found by the id of their piece and not by their place, so the order in the list
  // doesn't matter.
  for (const PieceCell* cell : steps->pieces->GetAllInChildren<PieceCell>())
    if (cell->Piece()->ConfigId() == "dress_0017_01") cell->Owner()->Get<QzButton>()->onClick();
  Frames(60);
  steps->nextButton->onClick();
  Frames(200);
  // Has to go before the list of events that it refers to.
  GameAnalytics::OnEvent().Remove(listening);
  EXPECT_EQ(events, std::vector<std::string>{"avatar_look_submitted"}) << "of her clothes, and nothing else";
  EXPECT_FALSE(Panels().GetUIByType<AvatarStepUIControl>());
  ASSERT_TRUE(Home::Player());
  EXPECT_EQ(Home::Player()->Person(), "player");
  EXPECT_EQ(Home::Player()->Look().Of(DressCategory::Dress), "dress_0017_01");
  // What is saved must agree with whom we see at home.
  EXPECT_EQ(AvatarDressData::Load().configId, "player");
}
