// QebCore: the way to the publisher's services. Until they are connected, nothing raises its notices.
#pragma once
#include "engine/base/event.h"

struct QebCore {
  static inline Event<bool> PauseGameMusicEvent;  // true: an advertisement wants silence
};
