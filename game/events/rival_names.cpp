/*
 * Deals out names from the table in the order that NonRepeatRandom draws, and writes a place as
 * the current language reads it.
 */
#include "game/events/rival_names.h"

#include "engine/base/type_info.h"
#include "game/core/tables/multilingual_module.h"

REGISTER_TYPE(NpcNameConfig)
TABLE_HOLDER(NpcNameConfigJson)

static std::vector<std::string> AllNames() {
  std::vector<std::string> names;
  for (const auto& [id, row] : StaticDataService<NpcNameConfigJson>::Instance().GameData.ootdNpcNameConfig)
    names.push_back(row.npcName);
  return names;
}

// Relies on names_ being declared before order_: it is filled by the time its size is read.
RivalNames::RivalNames() : names_(AllNames()), order_(int(names_.size())) {}

std::string RivalNames::Next() { return names_.empty() ? std::string() : names_[order_.RandomId()]; }

std::string PlaceText(int place) {
  const std::string number = std::to_string(place);
  if (GameMultilingualModule::CurrentLanguage() != GameLanguage::English) return number;
  const char* const endings[] = {"th", "st", "nd", "rd"};
  // 11 to 13 take "th" in spite of their last digit; 22 gets "nd" and 27 "th".
  const int last = place >= 11 && place <= 13 ? 0 : place % 10;
  return number + endings[last <= 3 ? last : 0];
}
