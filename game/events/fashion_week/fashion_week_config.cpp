/*
 * Names the pictures of each week, finds a week by its index and collects its levels in order. The
 * levels are pointers into the loaded tables, not copies, so the tables must stay in place while
 * an event holds them.
 */
#include "game/events/fashion_week/fashion_week_config.h"

#include <algorithm>

#include "engine/base/type_info.h"

REGISTER_TYPE(FashionWeekConfig)
REGISTER_TYPE(FashionWeekRewardConfig)
TABLE_HOLDER(FashionWeekConfigJson)

static FashionWeekConfigJson& Tables() {
  return StaticDataService<FashionWeekConfigJson>::Instance().GameData;
}

void FashionWeekTables::NamePictures() {
  for (auto& [id, row] : Tables().fashionWeekConfig) {
    row.NamePictures();
    row.wears = "pictures/" + id + "_wears";
  }
}

const FashionWeekConfig* FashionWeekTables::Find(int index) {
  return RowWith(index, Tables().fashionWeekConfig);
}

FashionWeekLevels FashionWeekTables::GetRewardConfigs(const std::string& weekId) {
  FashionWeekLevels levels;
  for (const auto& [id, row] : Tables().fashionWeekRewardConfig)
    if (row.FashionWeekID == weekId) levels.push_back(&row);
  std::ranges::stable_sort(levels, {}, &FashionWeekRewardConfig::Index);
  return levels;
}

// Each Index must equal the place in the list plus one, so 1, 2, 2 fails. Buttons 5, 9, 9 fail at
// the third level, as 9 <= 9; and since `last` starts at 0, the first level needs at least one
// button.
bool FashionWeekTables::IsSound(const FashionWeekLevels& levels) {
  if (levels.size() != LEVELS) return false;
  int last = 0;
  for (int i = 0; i < LEVELS; ++i) {
    const FashionWeekRewardConfig& level = *levels[std::size_t(i)];
    if (level.Index != i + 1 || level.ButtonAmount <= last || !level.FreeReward.IsValid() ||
        !level.PremiumReward.IsValid())
      return false;
    last = level.ButtonAmount;
  }
  return true;
}
