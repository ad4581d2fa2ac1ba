// A piece that stands in several studios moves from the one that she chooses.
#include "game/decoration/panels/replace_pop.h"

#include "game/decoration/panels/studio_item.h"
#include "game/ui/widgets/qz_button.h"
#include "tests/game/decoration/decoration_test.h"

// The task that Ask returns ends only after she confirms, and its result is the studio that the
// piece leaves.
TEST_F(StudiosTest, SheSaysFromWhichStudioAPieceMoves) {
  Open(first);
  Open(second);
  const Task<DecoStudio*> answer = DecoItemReplacePop::Ask(
      *Piece("s_sofa_001"), {{&first, 1}, {&second, 2}}, *studios.elements.Studio("studio_003"));
  Frames(120);
  const Ref<DecoItemReplacePop> panel = Panels().GetUIByType<DecoItemReplacePop>();
  ASSERT_TRUE(panel);
  // The last item stands for the last studio offered, here the second; choosing it alone doesn't
  // answer, the confirm button does.
  panel->pages->GetAllInChildren<DecoStudioItem>().back()->_onClick->onClick();
  panel->_confirmButton->onClick();
  Frames(120);
  ASSERT_TRUE(answer.IsDone());
  EXPECT_EQ(answer.Result(), &second);
  EXPECT_EQ(log.Unexpected(), "");
}
