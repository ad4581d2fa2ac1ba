// Haptics: what the player feels in her hand. A clip is a few pulses of the phone's motor; they are written in
// content/settings/haptics.json. Without a motor nothing happens, but OnPlayed tells all the same.
#pragma once
#include <string>

#include "engine/base/event.h"

namespace Haptics {

void Play(const std::string& clip);  // an unknown one does nothing
Event<const std::string&>& OnPlayed();
void Close();

}  // namespace Haptics
