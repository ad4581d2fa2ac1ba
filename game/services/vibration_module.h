// VibrationModule: all that the phone does to the player's hand goes through its service.
#pragma once
#include <memory>
#include <string>

#include "engine/base/enumeration.h"
#include "engine/scene/component.h"
#include "game/core/start/framework_module.h"

ENUM(VibrationPresetType, int, None = -1, Selection = 0, Success = 1, Warning = 2, Failure = 3,
     LightImpact = 4, MediumImpact = 5, HeavyImpact = 6, RigidImpact = 7, SoftImpact = 8)

// A vibration of its own, prepared on an object.
class HapticSource : public Component {
 public:
  std::string clip;  // of content/settings/haptics.json
  COMPONENT(Component, clip)
};

// Plays its source a while after it has appeared: in time with a firework.
class FireworkVibration : public Component {
 public:
  Ref<HapticSource> SpringHapticSource;
  float Delay = 0;
  COMPONENT(Component, SpringHapticSource, Delay)

 protected:
  void OnStart() override;

 private:
  Routine PlayLater();
};

class IVibrationService {
 public:
  virtual ~IVibrationService() = default;
  virtual void PlayPreset(VibrationPresetType preset) = 0;
  virtual void PlayEmphasis(float amplitude, float frequency) = 0;  // 0 to 1
  virtual void PlaySource(const HapticSource* source) = 0;
};

// For devices that can't vibrate.
class DummyVibrationService : public IVibrationService {
 public:
  void PlayPreset(VibrationPresetType) override {}
  void PlayEmphasis(float, float) override {}
  void PlaySource(const HapticSource*) override {}
};

class VibrationModule : public FrameworkModule {
 public:
  void InitModule() override;  // from then on the device is shaken, unless the player doesn't want it
  IVibrationService& GetVibrationService() { return *service_; }
  void SetVibrationService(std::unique_ptr<IVibrationService> service) { service_ = std::move(service); }

 private:
  std::unique_ptr<IVibrationService> service_ = std::make_unique<DummyVibrationService>();
};
