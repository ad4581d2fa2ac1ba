// What a tip says, and how.
#pragma once
#include <optional>
#include <string>

#include "engine/base/math.h"

struct GameTipInfoData {
  std::string info;
  std::string eventKey;          // for analytics
  bool eventSendEnable = false;  // tells them that the player saw it
  std::optional<Vector3> posOffset;
  std::optional<float> delayTime;  // how long it stays; 2 s

  static GameTipInfoData FromTextKey(const std::string& multKey);  // the text of that key
  GameTipInfoData& SetSendEnable(bool enable) {
    eventSendEnable = enable;
    return *this;
  }
};
