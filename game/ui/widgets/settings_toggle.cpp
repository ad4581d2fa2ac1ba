/*
 * Drops a tap that comes while the toggle can't be used or before the style's duration has passed
 * since the last accepted one; dropped taps don't prolong the wait.
 */
#include "game/ui/widgets/settings_toggle.h"

#include "engine/base/clock.h"
#include "engine/base/type_info.h"
#include "engine/ui/style.h"
#include "game/sound/ui_sound.h"

REGISTER_TYPE(SettingsToggle)

void SettingsToggle::OnPointerClick(PointerEvent& event) {
  const double now = FrameClock::Current().realTime;
  if (now < readyAt_ || !IsInteractable()) return;
  readyAt_ = now + Style::Duration("toggle");
  Toggle::OnPointerClick(event);
  UISound::PlaySfx("audio/sfx/tap_dialog");
}
