// The flash of a camera hides a change of the scene.
#include "game/dressup/panel/dressup_shot_view.h"

#include "engine/ui/graphic.h"
#include "game/core/basics/global_event.h"
#include "tests/game/whole_game.h"

// Opens the flash and notes, at the moment its event arrives, how opaque the white image is: it
// must be fully white just then. The listener is added before the panel opens, and after 60 frames
// the event has come once and the panel is gone.
TEST_F(WholeGame, AFlashTellsWhenAllIsWhite) {
  float alpha = 0;
  int told = 0;
  const Ref<SceneObject> listener = SceneObject::Create("listener");
  GlobalEvent::AddEvent("DressShotEventUI", listener.Get(), [&](const Arguments& args) {
    ++told;
    EXPECT_EQ(args.Get<DressUpShotType>(0), DressUpShotType::EnterDress);
    alpha = Panels().GetUIByType<DressUpShotView>()->whiteImage->Get<Graphic>()->color.a;
  });
  Panels().OpenUI("ui/DressUpShotView", Arguments(DressUpShotType::EnterDress)).Forget();
  Frames(60);
  EXPECT_EQ(told, 1);
  EXPECT_NEAR(alpha, 1, 0.01f);
  EXPECT_FALSE(Panels().GetUIByType<DressUpShotView>());
  listener->Destroy();
}
