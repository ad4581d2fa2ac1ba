// Whoever shows her around can let the list move by itself.
#include "game/wardrobe/wardrobe_guide_control.h"

#include "engine/scene/rect_transform.h"
#include "engine/ui/canvas.h"
#include "engine/ui/scroll_view.h"
#include "tests/game/whole_game.h"

// A bare window with a scroll view is enough here. The guide gets its scroll view by hand, as no
// template fills the field in.
TEST_F(WholeGame, TheWardrobesListMovesByItselfAndTellsOnceAtItsEnd) {
  SceneObject* window =
      SceneObject::Create("window", Scenes::FindComponents<Canvas>().front()->Owner()).Get();
  window->Add<RectTransform>();
  window->Rect()->SetSize({100, 100});
  const Ref<ScrollView> scroll = window->Add<ScrollView>();
  SceneObject* content = SceneObject::Create("content", window).Get();
  content->Add<RectTransform>();
  // Content of 500 in a window of 100 leaves 400 to scroll. Position 1 is the top and 0 the
  // bottom.
  content->Rect()->SetSize({100, 500});
  scroll->content = content->Rect();
  const Ref<WardrobeGuideControl> guide = window->Add<WardrobeGuideControl>();
  guide->_scroll = scroll;
  scroll->SetVerticalPosition(0.5f);
  int ends = 0;
  guide->ShowScrollDown([&ends] { ++ends; });
  Frames(20);
  // The list moves by its whole range in a second, so 20 frames take a third off 0.5. The rest is
  // covered in about ten more, well within the next 60, and the end is told once.
  EXPECT_NEAR(scroll->Position().y, 0.5f - 20 / 60.0f, 0.03f);
  EXPECT_EQ(ends, 0);
  Frames(60);
  EXPECT_EQ(ends, 1);
  EXPECT_NEAR(scroll->Position().y, 0, 0.001f);
  // The call returns how many seconds the way up takes. Three frames are added because the
  // conversion to int cuts off a part.
  Frames(int(guide->ScrollUpToTarget() * 60) + 3);
  EXPECT_NEAR(scroll->Position().y, 1, 0.001f);
  window->Destroy();
}
