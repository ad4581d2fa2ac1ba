// Haptics: what the player feels in her hand. A clip is a few pulses of the phone's motor; they are written in
// content/settings/haptics.json. Without a motor nothing happens, but OnPlayed tells all the same.
#pragma once
#include <string>

#include "engine/base/event.h"

namespace Haptics {

void Play(const std::string& clip);           // an unknown one does nothing
void Pulse(float strength, float sharpness);  // one pulse, both 0 to 1: a sharp one is short. Told as "Pulse"
Event<const std::string&>& OnPlayed();
void Close();

}  // namespace Haptics
