/*
 * Turns the flat table of rounds into themes, and a row's numbered columns into lists without the
 * unused ones. Themes() names the themes, and Theme() collects the rounds of one of them for a
 * ZurizadaDay.
 */
#include "game/photo/zurizada/zurizada_config.h"

#include <algorithm>

#include "engine/base/type_info.h"

REGISTER_TYPE(ZurizadaEventConfig)
TABLE_HOLDER(ZurizadaEventConfigJson)

std::vector<DressTag1> ZurizadaEventConfig::BonusTags() const {
  std::vector<DressTag1> tags;
  for (const DressTag1 tag : {missionTag1, missionTag2})
    if (tag != DressTag1::None) tags.push_back(tag);
  return tags;
}

// Invalid columns are left out, so the list may be shorter than four, or empty.
std::vector<RewardConfig> ZurizadaEventConfig::Rewards(bool isWin) const {
  std::vector<RewardConfig> rewards;
  for (const RewardConfig& reward :
       isWin ? std::vector{winReward1, winReward2, winReward3, winReward4} : std::vector{loseReward})
    if (reward.IsValid()) rewards.push_back(reward);
  return rewards;
}

static const Dict<std::string, ZurizadaEventConfig>& Rows() {
  return StaticDataService<ZurizadaEventConfigJson>::Instance().GameData.zurizadaEventConfig;
}

std::vector<std::string> ZurizadaEventConfigJson::Themes() {
  std::vector<std::string> themes;
  for (const auto& [id, row] : Rows())
    if (std::ranges::find(themes, row.mainId) == themes.end()) themes.push_back(row.mainId);
  return themes;
}

// The pointers lead into the loaded table and own nothing. Sorting by index puts round 1 at place
// 0, where ZurizadaDay::Round looks for it. An unknown mainId gives an empty theme.
ZurizadaTheme ZurizadaEventConfigJson::Theme(std::string_view mainId) {
  ZurizadaTheme rounds;
  for (const auto& [id, row] : Rows())
    if (row.mainId == mainId) rounds.push_back(&row);
  std::ranges::sort(rounds, {}, &ZurizadaEventConfig::index);
  return rounds;
}
