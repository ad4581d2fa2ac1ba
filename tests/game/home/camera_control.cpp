// Whoever asks by a signal gets the view that fits.
#include "game/home/camera_control.h"

#include "game/common/stage/camera_signals.h"
#include "game/common/stage/stage.h"
#include "game/core/basics/global_event.h"
#include "game/items/catalogue/dress_category.h"
#include "tests/game/whole_game.h"

TEST_F(WholeGame, CameraSignalsChooseAView) {
  const auto after = [](auto key, auto... what) {
    GlobalEvent::DispatchEvent(key, what...);
    return std::string(Stage::Current()->LooksAt());
  };
  for (const auto& [name, value] : Enumerators(EnumText(DressCameraType())))  // each view is in the scene
    after(CameraControlType::Dress, static_cast<DressCameraType>(value));
  EXPECT_EQ(log.Unexpected(), "");
  EXPECT_EQ(after(CameraControlType::Dress, DressCameraType::DressCategory, DressCategory::Necklace),
            "dressingHead");
  EXPECT_EQ(after(CameraControlType::Dress, DressCameraType::DressCategory, DressCategory::None),
            "dressingHead");
  EXPECT_EQ(after(CameraControlType::Menu, GameStateType::Store), "dressingHead");
  EXPECT_EQ(after(CameraControlType::Menu, GameStateType::Home), "home");
  for (CameraControl* control : Scenes::FindComponents<CameraControl>()) control->ignoresSignals = true;
  EXPECT_EQ(after(CameraControlType::Dress, DressCameraType::Full), "home");
}
