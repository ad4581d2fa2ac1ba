// The room of the home takes other paint and gets its own back.
#include "game/home/studio/scene_painter.h"

#include "engine/space/room_renderer.h"
#include "tests/game/whole_game.h"

TEST_F(WholeGame, SurfacesGiveBackThePaintOfTheirLastPainter) {
  SceneObject* home = Scenes::FindObject("homeRoom");
  ASSERT_TRUE(home);
  RoomRenderer& room = *home->Get<RoomRenderer>();
  ASSERT_TRUE(room.IsShown());
  const Ref<ScenePainter> painter = home->Add<ScenePainter>();
  painter->room = &room;
  // `own` is what PaintOf gives for a surface without foreign paint.
  const Color mint{0.6f, 0.9f, 0.8f, 1}, plum{0.5f, 0.2f, 0.4f, 1}, own{0, 0, 0, 0};

  EXPECT_EQ(painter->Paint({}), -1);
  EXPECT_EQ(painter->Paint({{"sky", mint}, {"", mint}}), -1);
  // The wall now has two layers, mint below plum, while the floor has mint alone. The numbers
  // returned are what UnPaint takes.
  const int first = painter->Paint({{"wall", mint}, {"floor", mint}}),
            second = painter->Paint({{"wall", plum}});
  EXPECT_EQ(first, 0);
  EXPECT_EQ(second, 1);
  // Taking away the lower layer leaves plum on the wall but bares the floor.
  painter->UnPaint(first);
  EXPECT_EQ(room.PaintOf("wall"), plum);
  EXPECT_EQ(room.PaintOf("floor"), own);
  // Numbers that belong to no layer change nothing, so the -1 of a failed Paint may be passed on.
  painter->UnPaint(-1);
  painter->UnPaint(7);
  EXPECT_EQ(room.PaintOf("wall"), plum);
  painter->UnPaint(second);
  EXPECT_EQ(room.PaintOf("wall"), own);
}
