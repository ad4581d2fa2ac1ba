// The player's own name. A part of the saved document.
#pragma once
#include <string>

#include "engine/base/record.h"

struct PlayerSaveData {
  std::string roleName = "You";
  RECORD(roleName)
};
