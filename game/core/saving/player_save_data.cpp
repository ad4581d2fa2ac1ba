/*
 * Cleans a typed name down to printable ASCII without leading spaces, and picks the name to show.
 */
#include "game/core/saving/player_save_data.h"

#include "engine/base/type_info.h"
#include "game/core/tables/multilingual_module.h"

REGISTER_TYPE(PlayerSaveData)

std::string PlayerSaveData::Writable(const std::string& typed) {
  std::string name;
  for (const char character : typed)
    if (character >= ' ' && character <= '~' && (character != ' ' || !name.empty())) name += character;
  // Each character kept is a single byte, so the cut can't split one.
  if (name.size() > MAXNAMELENGTH) name.resize(MAXNAMELENGTH);
  return name;
}

std::string PlayerSaveData::ShownName() const {
  return IsNamed() ? roleName
                   : GameMultilingualModule::GetLocalizationText("txt_MissionDialog_NameBubble_001");
}
