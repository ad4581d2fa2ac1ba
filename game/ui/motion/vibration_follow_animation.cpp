/*
 * Turns the word that an animation event passes into a call on the vibration service: two words
 * pick presets, the third plays the component's own source.
 */
#include "game/ui/motion/vibration_follow_animation.h"

#include "engine/base/type_info.h"
#include "engine/scene/operation.h"
#include "game/core/start/game_entry.h"
#include "game/services/vibration_module.h"

REGISTER_TYPE(VibrationFollowAnimation)
OPERATIONS(VibrationFollowAnimation, OnVibrate)

void VibrationFollowAnimation::OnVibrate(std::string vibrationType) {
  // The words must match exactly; with another, such as "soft", nothing is played.
  IVibrationService& service = GameEntry::GetModule<VibrationModule>().GetVibrationService();
  if (vibrationType == "Soft") service.PlayPreset(VibrationPresetType::SoftImpact);
  if (vibrationType == "Light") service.PlayPreset(VibrationPresetType::LightImpact);
  if (vibrationType == "Wobble") service.PlaySource(SpringHapticSource.Get());
}
