/*
 * Keeps the pieces worn lately, the newest look in front, and reads from a piece's place how long
 * it has rested.
 */
#include "game/dressup/dressup_save_data.h"

#include <algorithm>

#include "engine/base/type_info.h"

REGISTER_TYPE(DressupSaveData)

void DressupSaveData::Remember(const std::vector<std::string>& look) {
  // The old places go first, so that a piece worn again stands there once.
  std::erase_if(lastLook, [&](const std::string& piece) { return std::ranges::count(look, piece) > 0; });
  lastLook.insert(lastLook.begin(), look.begin(), look.end());
  if (lastLook.size() > longAgo) lastLook.resize(longAgo);
}

int DressupSaveData::RestOf(const std::string& piece) const {
  const auto place = std::ranges::find(lastLook, piece);
  return place == lastLook.end() ? longAgo : int(place - lastLook.begin());
}
