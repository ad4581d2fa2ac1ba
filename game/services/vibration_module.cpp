#include "game/services/vibration_module.h"

#include "engine/base/type_info.h"
#include "engine/device/haptics.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"

REGISTER_TYPE(HapticSource)

GAME_MODULE(VibrationModule, VibrationModule)

class DeviceVibrationService : public IVibrationService {
 public:
  void PlayPreset(VibrationPresetType preset) override { Play(NameOf(preset)); }
  void PlaySource(const HapticSource* source) override {
    if (source) Play(source->clip);
  }

 private:
  static void Play(const std::string& clip) {
    if (GameEntry::StorageManager().StorageData().Vibration) Haptics::Play(clip);
  }
};

void VibrationModule::InitModule() { SetVibrationService(std::make_unique<DeviceVibrationService>()); }
