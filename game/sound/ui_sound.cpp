/*
 * Holds the one event, made on first use, that all callers share.
 */
#include "game/sound/ui_sound.h"

Event<const std::string&>& UISound::OnPlay() {
  static Event<const std::string&> onPlay;
  return onPlay;
}
