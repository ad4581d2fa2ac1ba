#include "game/services/vibration_module.h"

#include "engine/device/haptics.h"
#include "engine/loop/frame.h"
#include "engine/scene/scene_object.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "tests/game/core/core_test.h"

// What the player would feel on a phone.
class VibrationModuleTest : public CoreTest {
 protected:
  VibrationModuleTest() {
    GameFolders().readOnly = SOURCE_DIR "/content";
    moduleType<StorageManager>.module = storage.Get();
    storage->InitModule();
    module->InitModule();
    Haptics::OnPlayed().Add([this](const std::string& clip) { felt += clip + " "; });
  }
  ~VibrationModuleTest() override {
    EndAllFrames();
    Haptics::Close();
    moduleType<StorageManager>.module = nullptr;
  }
  const Ref<StorageManager> storage = MakeRef<StorageManager>();
  const Ref<VibrationModule> module = MakeRef<VibrationModule>();
  std::string felt;
};

TEST_F(VibrationModuleTest, PlaysEachPresetWhileThePlayerWantsIt) {
  std::string all;
  for (const VibrationPresetType preset : AllOf<VibrationPresetType>()) {
    module->GetVibrationService().PlayPreset(preset);
    if (preset != VibrationPresetType::None) all += NameOf(preset) + " ";
  }
  EXPECT_EQ(felt, all);
  const Ref<HapticSource> source = SceneObject::Create("source")->Add<HapticSource>();
  source->clip = "Spring";
  module->GetVibrationService().PlaySource(source.Get());
  module->GetVibrationService().PlaySource(nullptr);
  storage->Edit().Vibration = false;
  module->GetVibrationService().PlaySource(source.Get());
  EXPECT_EQ(felt, all + "Spring ");
}
