// AvatarDressData: the saved look of the player's own character. A part of the saved document.
#pragma once
#include "engine/base/dict.h"
#include "engine/base/record.h"
#include "game/characters/role/role.h"

struct AvatarDressData {
  bool valid = false;  // false: the player has none yet
  std::string configId;
  std::vector<std::string> clothIds, makeupIds;
  Dict<std::string, bool> hideAccessory;  // by Cloth_Dress and Cloth_Hair: it has one, and she left it off
  MorphyType morphyType = MorphyType::Normal;
  SAVED_RECORD(valid, configId, clothIds, makeupIds, hideAccessory, morphyType)

  std::vector<std::string> AllIds() const;
  void HideOrnaments(Role& player) const;  // those that she had left off

  static const AvatarDressData& Load();  // what is saved; for a new player the first face in her own clothes
  static void Save(const Role& player);
};
