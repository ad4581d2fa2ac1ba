// Of all events that could decorate the player's room, the one that began last does.
#include "engine/scene/scene_object.h"
#include "game/home/scene_decoration_control.h"
#include "tests/game/whole_game.h"

TEST_F(WholeGame, TheNewestEventDecoratesTheRoom) {
  SceneObject& place = *SceneDecorationControl::Instance()->Owner();
  const auto shown = [&] {
    Frames(1);
    return place.Children().empty() ? "" : place.Children().front()->name;
  };
  std::optional<DecorationItemData> festival;
  HomeDecorations::Register("Festival", [&] { return festival; });
  HomeDecorations::Register("Maze", [] {
    return std::optional(DecorationItemData{DateTime(100), "parts/GiftBox"});
  });
  EXPECT_EQ(shown(), "Object");
  festival = {DateTime(200), "parts/BigStars"};
  HomeDecorations::SetShown(false);
  HomeDecorations::Update();
  EXPECT_EQ(shown(), "Object");  // nobody sees it now
  HomeDecorations::SetShown(true);
  EXPECT_EQ(shown(), "StarRow");
  HomeDecorations::Unregister("Festival");
  EXPECT_EQ(shown(), "Object");
  HomeDecorations::Unregister("Maze");
  EXPECT_EQ(shown(), "boxes");  // her own
}
