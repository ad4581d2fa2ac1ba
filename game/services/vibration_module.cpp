/*
 * Plays vibrations on the device as long as the player's setting allows it. InitModule puts the
 * device's service in place of the dummy, so callers use the same interface before and after.
 */
#include "game/services/vibration_module.h"

#include "engine/base/type_info.h"
#include "engine/device/haptics.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"

REGISTER_TYPE(HapticSource)
REGISTER_TYPE(FireworkVibration)

GAME_MODULE(VibrationModule)

class DeviceVibrationService : public IVibrationService {
 public:
  // The preset's name is the clip's name: Success plays "Success".
  void PlayPreset(VibrationPresetType preset) override { Play(NameOf(preset)); }
  void PlayEmphasis(float amplitude, float frequency) override {
    if (IsOn()) Haptics::Pulse(amplitude, frequency);
  }
  void PlaySource(const HapticSource* source) override {
    if (source) Play(source->clip);
  }

 private:
  // Read at every call, so a changed setting counts from the next vibration.
  static bool IsOn() { return GameEntry::GetModule<StorageManager>().StorageData().Vibration; }
  static void Play(const std::string& clip) {
    if (IsOn()) Haptics::Play(clip);
  }
};

void VibrationModule::InitModule() { SetVibrationService(std::make_unique<DeviceVibrationService>()); }

void FireworkVibration::OnStart() { StartRoutine(PlayLater()); }

Routine FireworkVibration::PlayLater() {
  // The service is fetched after the wait, so a replaced one is never used.
  co_await Seconds(Delay);
  GameEntry::GetModule<VibrationModule>().GetVibrationService().PlaySource(SpringHapticSource.Get());
}
