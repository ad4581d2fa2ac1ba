/*
 * Gathers the fields of one wheel from the event table and tells whether they make a wheel that
 * can be turned.
 */
#include "game/events/fortune_wheel/fortune_wheel_config.h"

#include <algorithm>

#include "engine/base/type_info.h"

REGISTER_TYPE(FortuneWheelConfig)
REGISTER_TYPE(FortuneWheelEventConfig)
TABLE_HOLDER(FortuneWheelConfigJson)

WheelFields FortuneWheelTables::Find(const std::string& group) {
  WheelFields fields;
  for (const auto& [id, field] :
       StaticDataService<FortuneWheelConfigJson>::Instance().GameData.fortuneWheelEventConfig)
    if (field.wheelGroupId == group) fields.push_back(&field);
  // Stable, so the fields behind the jackpot keep the order in which the table gave them.
  std::ranges::stable_partition(fields, [](const FortuneWheelEventConfig* field) { return field->jackPot; });
  return fields;
}

bool FortuneWheelTables::IsSound(const WheelFields& fields) {
  const auto isPresent = [](const FortuneWheelEventConfig* field) {
    return field->weight >= 0 && field->reward.IsValid() && field->reward.count > 0;
  };
  const auto canBeDrawn = [](const FortuneWheelEventConfig* field) { return field->weight > 0; };
  // A weight of 0 is allowed for a single field, but if all had it there would be nothing to draw.
  // Exactly one jackpot means that it stands at index 0 and nowhere else.
  return fields.size() == FIELDS && std::ranges::all_of(fields, isPresent) &&
         std::ranges::any_of(fields, canBeDrawn) &&
         std::ranges::count_if(fields, &FortuneWheelEventConfig::jackPot) == 1;
}
