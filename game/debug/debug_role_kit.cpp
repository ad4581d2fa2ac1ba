// The debug panel's rows for the role test scenes, and for skin that is pushed below cloth.
#include "game/characters/extras/cloth_fit.h"
#include "game/core/start/game_entry.h"
#include "game/debug/debug_layer.h"
#include "game/role_kit/test_scene.h"

// Makes the action for a button. Only the pointer to the name is captured, not the text, so the
// name has to live as long as the button does. The literals passed below live as long as the
// program.
static std::function<void()> Opens(const char* sceneName) {
  return [sceneName] {
    // The panel is told to close before the scene is opened, while the click is still being
    // handled.
    DebugLayer::Close();
    TestScene::Open(sceneName);
  };
}

START_UP_STEP("DemoDebugLayer.Add", [] {
  DebugLayer::Config()
      .GetTab(GameDebugTabs::Home)
      ->AddDefaultPrefabs("Morph Test")
      ->AddButtons({{"Morph Test Scene", Opens("MorphTest")},
                    {"Clipping Test Scene", Opens("ClippingTest")},
                    {"Makeup Test Scene", Opens("MakeupTest")}});
})

START_UP_STEP("ClothExtraManager.AddDebug", [] {
  DebugLayer::Config()
      .GetTab(GameDebugTabs::Dress_Wardrobe)
      ->AddDefaultPrefabs("Cloth Fit")
      ->AddToggle({MakeRef<DebugLayerToggleData>(
          "Enable", [] { return ClothFit::isEnabled; }, [](bool isOn) { ClothFit::isEnabled = isOn; })});
})
