// UISound: the sounds of buttons and panels, by asset id.
#pragma once
#include <string>

#include "engine/base/event.h"

struct UISound {
  static void PlaySfx(const std::string& clipName) { OnPlay()(clipName); }
  static Event<const std::string&>& OnPlay();  // for whoever has a loudspeaker
};
