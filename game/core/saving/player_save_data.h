// The player's own name. A part of the saved document.
#pragma once
#include <string>

#include "engine/base/record.h"

struct PlayerSaveData {
  static constexpr int MAXNAMELENGTH = 16;
  static std::string Writable(const std::string& typed);  // what every screen can draw that shows her name

  std::string roleName = "You";
  bool IsNamed() const { return roleName != PlayerSaveData().roleName; }
  std::string ShownName() const;  // beside others; as long as she hasn't chosen one, "You" in her language
  SAVED_RECORD(roleName)
};
