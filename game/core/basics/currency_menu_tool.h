// The counters at the top of the home screen, for those who change the player's money.
#pragma once
#include "engine/base/enumeration.h"
#include "game/core/basics/global_event.h"

ENUM(MenuEventType, int, PlayRewardAniFinish = 0, CurrencyAutoChange = 1)

struct CurrencyMenuTool {
  // Off: the counters hold their numbers until flying rewards reach them. Whoever turns it off, and whoever
  // grants rewards without showing them, turns it on again.
  static void SetAutoChange(bool isAuto) {
    GlobalEvent::DispatchEvent(MenuEventType::CurrencyAutoChange, isAuto);
  }
};
