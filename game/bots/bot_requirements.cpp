/*
 * Turns what a mode asks for into wishes that the bots understand, and finds the pieces that meet
 * them. A wish is narrowed part by part, from kind through colour to the two themes, while the
 * theme of an event is limited to visible clothes as well. The remaining functions convert mission
 * configs and write wishes and exclusions for the log.
 */
#include "game/bots/bot_requirements.h"

#include "game/common/mission/requirement.h"

std::string BasicRequirement::Id() const {
  if (isTheme) return "Theme_" + NameOf(tag);
  std::vector<std::string> parts;
  const auto add = [&](auto value) {
    // Zero is None in these enums, so parts that aren't named leave no gap in the id.
    if (int(value) != 0) parts.push_back(NameOf(value));
  };
  add(category);
  add(color);
  add(tag);
  add(tag2);
  return parts.empty() ? "Any" : Join(parts, "_");
}

std::vector<int> BasicRequirement::Matching(const BotDataModel& wardrobe) const {
  std::vector<int> matching;
  const auto narrow = [&](auto isFit) {
    const auto isOut = [&](int place) { return !isFit(wardrobe.Items()[place]); };
    // An empty list means either the first part or that the parts so far matched nothing, and both
    // start from the whole wardrobe. If no dress is red, a wish for a red party dress ends with
    // the party pieces of all kinds and colours.
    if (matching.empty())
      for (int place = 0; place < int(wardrobe.Items().size()); ++place) matching.push_back(place);
    std::erase_if(matching, isOut);
  };
  const bool isAny = *this == BasicRequirement();
  // A wish that names nothing would skip each narrow() below and match nothing, so this one fills
  // the list.
  if (isAny) narrow([](const BotItem&) { return true; });
  if (category != DressCategory::None) narrow([&](const BotItem& item) { return item.category == category; });
  if (color != DressColor::None) narrow([&](const BotItem& item) { return item.color == color; });
  if (tag != DressTag2::None) narrow([&](const BotItem& item) { return item.Has(tag); });
  if (tag2 != DressTag2::None) narrow([&](const BotItem& item) { return item.Has(tag2); });
  // This filter doesn't start anew: a theme found only on accessories gives an empty result.
  if (isTheme) {
    constexpr BotKinds shown = botClothes & ~KindsOf(DressCategory::Coat);
    std::erase_if(matching, [&](int place) { return !HasKind(shown, wardrobe.Items()[place].kind); });
  }
  return matching;
}

std::string NamesOf(const std::vector<BasicRequirement>& wishes) {
  return LogUtil::ToLogString(wishes, ", ", [](const BasicRequirement& wish) { return wish.Id(); });
}

BasicRequirement ToBotMultiRequirement(const RequirementConfig& wish) {
  return {wish.category, wish.color, wish.tag, wish.tag2};
}

BasicRequirement FromThemeStyle(DressTag2 theme) { return {.tag = theme, .isTheme = true}; }

ExcludeRequirement FromRequirementConfigs(const std::vector<RequirementConfig>& wishes) {
  ExcludeRequirement exclude{.categoryIds = {DressCategory::Bag}};
  // Only a wish that names the coat as its kind keeps coats allowed; one for just a colour
  // doesn't.
  if (std::ranges::find(wishes, DressCategory::Coat, &RequirementConfig::category) == wishes.end())
    exclude.categoryIds.insert(DressCategory::Coat);
  return exclude;
}

std::string ExcludeRequirement::Text() const {
  return "categories : " + LogUtil::ToLogString(categoryIds, ", ") +
         ", items: " + LogUtil::ToLogString(itemIds, ", ");
}
