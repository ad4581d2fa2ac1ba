/*
 * Checks a piece against a mission's wish, and puts the wish into words. A field left at None asks
 * for nothing; a wish with no field set takes a path of its own in IsFit, Name and Tip.
 */
#include "game/common/mission/requirement.h"

#include "engine/base/type_info.h"
#include "game/core/tables/multilingual_module.h"
#include "game/items/catalogue/game_enum_tool.h"
#include "game/items/catalogue/prop_item_config_dress.h"

REGISTER_TYPE(RequirementConfig)

int RequirementConfig::ConditionCount() const {
  // Each comparison adds 0 or 1: a coat with one theme makes 2. The number of pieces is no
  // condition, so 3 pieces of any kind still count 0.
  return (category != DressCategory::None) + (color != DressColor::None) + (tag != DressTag2::None) +
         (tag2 != DressTag2::None);
}

bool RequirementConfig::IsFit(const PropItemConfig_Dress& dress) const {
  if (IsAnyItem()) return IsUpgradeEnable(dress.clothesType);  // makeup alone is no outfit
  if (color != DressColor::None && color != dress.color) return false;
  if (category != DressCategory::None && category != dress.clothesType) return false;
  return dress.IsFitTags(tag, tag2);
}

std::string RequirementConfig::Name() const {
  if (IsAnyItem())
    return GameMultilingualModule::GetLocalizationText("txt_AvatarCustomization_GeneralContent_001");
  std::string name;
  const auto add = [&](auto value) {
    // The comma comes before each word but the first, so skipped fields leave no stray one.
    if (int(value) != 0) name += (name.empty() ? "" : ", ") + GameEnumTool::GetShowName(value);
  };
  add(category);
  add(color);
  add(tag);
  add(tag2);
  return name;
}

// Each language puts the words in its own order.
std::string RequirementConfig::Tip() const {
  if (IsAnyItem()) return GameMultilingualModule::GetLocalizationText("txt_AvatarCustomization_Tooltip_002");
  const auto word = [](auto value) {
    const GameEnumConfigData* data = int(value) != 0 ? GameEnumTool::GetTagData(value) : nullptr;
    // The space belongs to the word: a field that isn't asked for leaves no gap, and what trails
    // at the end is trimmed below.
    return data ? GameMultilingualModule::GetLocalizationText(data->multiTip) + " " : "";
  };
  const std::string count = NeedCount() > 1 ? std::to_string(NeedCount()) : "";
  // A named category takes the first text whatever the count; without one, 3 pieces take Item_002
  // and a single one Item_001.
  const char* key = category != DressCategory::None ? "txt_NPC_DressUp_ToolTip_Requirement_001"
                    : NeedCount() > 1               ? "txt_NPC_DressUp_ToolTip_Requirement_Item_002"
                                                    : "txt_NPC_DressUp_ToolTip_Requirement_Item_001";
  std::string tip = GameMultilingualModule::GetLocalizationText(key, count, word(color), word(tag),
                                                                word(tag2), word(category));
  while (tip.ends_with(' ')) tip.pop_back();
  return tip;
}
