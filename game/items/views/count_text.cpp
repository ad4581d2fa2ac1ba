/*
 * Writes a count as number text, followed by a space and the localised unit for stylist points.
 */
#include "game/items/views/count_text.h"

#include "game/core/tables/multilingual_module.h"
#include "game/core/tables/number_text.h"

std::string CountText(PropCategory category, int count) {
  if (category != PropCategory::StylistPoint) return NumberText(count);
  return NumberText(count) + " " + GameMultilingualModule::GetLocalizationText("txt_Level_Points");
}
