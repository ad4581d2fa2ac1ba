// A wish of a mission: so many worn pieces of a kind, a colour and themes. One that names nothing asks for anything.
#pragma once
#include <string>

#include "engine/base/record.h"
#include "game/items/catalogue/dress_category.h"
#include "game/items/catalogue/dress_traits.h"

struct PropItemConfig_Dress;

struct RequirementConfig {
  int multiple = 0;  // pieces; below 2 it is one
  DressCategory category = DressCategory::None;
  DressTag2 tag = DressTag2::None, tag2 = DressTag2::None;
  DressColor color = DressColor::None;
  RECORD(multiple, category, tag, tag2, color)

  bool IsAnyItem() const { return ConditionCount() == 0; }
  int ConditionCount() const;
  int NeedCount() const { return multiple > 1 ? multiple : 1; }
  bool IsFit(const PropItemConfig_Dress& dress) const;
  std::string Name() const;  // "Coat, Elegant"
  std::string Tip() const;   // "Wished for: elegant coat"
};
