/*
 * Collects the clips that the haptics play into one string, each followed by a space, and compares
 * it with what the player should have felt. The fixture makes the storage and the vibration module
 * by hand. One test calls the vibration service directly, with the player's switch on and then
 * off; the other lets frames run until the fireworks play their sources themselves.
 */
#include "game/services/vibration_module.h"

#include "engine/device/haptics.h"
#include "engine/loop/frame.h"
#include "engine/scene/scene_object.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "tests/game/core/core_test.h"
#include "tests/source_folder.h"

// What the player would feel on a phone.
class VibrationModuleTest : public CoreTest {
 protected:
  VibrationModuleTest() {
    GameFolders().readOnly = SourceFile("/content");
    // The storage is registered and initialised before the vibration module, whose service heeds
    // the Vibration switch kept in it.
    madeModule<StorageManager> = storage.Get();
    storage->InitModule();
    module->InitModule();
    Haptics::OnPlayed().Add([this](const std::string& clip) { felt += clip + " "; });
  }
  ~VibrationModuleTest() override {
    EndAllFrames();
    Haptics::Close();
    // Registered by hand, so it is taken out by hand, before the storage goes with the fixture's
    // members.
    madeModule<StorageManager> = nullptr;
  }
  const Ref<StorageManager> storage = MakeRef<StorageManager>();
  const Ref<VibrationModule> module = MakeRef<VibrationModule>();
  std::string felt;
};

TEST_F(VibrationModuleTest, PlaysEachPresetWhileThePlayerWantsIt) {
  std::string all;
  for (const VibrationPresetType preset : AllOf<VibrationPresetType>()) {
    module->GetVibrationService().PlayPreset(preset);
    // None is played like the others but must leave no clip behind, so it is missing from what is
    // expected.
    if (preset != VibrationPresetType::None) all += NameOf(preset) + " ";
  }
  EXPECT_EQ(felt, all);
  const Ref<HapticSource> source = SceneObject::Create("source")->Add<HapticSource>();
  source->clip = "Spring";
  module->GetVibrationService().PlaySource(source.Get());
  // Neither a null source nor one played with the switch off adds a clip, so just one Spring
  // follows the presets.
  module->GetVibrationService().PlaySource(nullptr);
  storage->Edit().Vibration = false;
  module->GetVibrationService().PlaySource(source.Get());
  EXPECT_EQ(felt, all + "Spring ");
}

TEST_F(VibrationModuleTest, ShakesWithAFireworkThatIsStillThere) {
  // The fireworks are not handed a module, so this test registers the one that they are to shake
  // with, and takes it out at its end.
  madeModule<VibrationModule> = module.Get();
  std::vector<Ref<SceneObject>> fireworks;
  for (const char* name : {"fired", "put away"}) {
    const Ref<SceneObject>& firework = fireworks.emplace_back(SceneObject::Create(name));
    const Ref<HapticSource> source = firework->Add<HapticSource>();
    source->clip = "Spring";
    const Ref<FireworkVibration> vibration = firework->Add<FireworkVibration>();
    vibration->SpringHapticSource = source;
    vibration->Delay = 0.5f;
  }
  const auto frames = [](int count) {
    for (int i = 0; i < count; ++i) RunFrame(0.05f);
  };
  // 8 frames of 0.05 are 0.4 seconds, short of the delay of 0.5; the next 8 lead to 0.8, well past
  // it.
  frames(8);
  EXPECT_EQ(felt, "");
  // Put away at 0.4 seconds, before its delay is over, so that one Spring is felt and not two.
  fireworks.back()->SetActive(false);
  frames(8);
  module->GetVibrationService().PlayEmphasis(0.9f, 0.9f);
  EXPECT_EQ(felt, "Spring Pulse ");
  madeModule<VibrationModule> = nullptr;
}
