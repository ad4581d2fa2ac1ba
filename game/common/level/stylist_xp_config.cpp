/*
 * Turns experience into levels, thresholds, progress and rewards. The table's rows serve up to the
 * highest level, and beyond it Last supplies a fixed step per level. LevelAt and XpOf must agree
 * on that step, as Progress uses both.
 */
#include "game/common/level/stylist_xp_config.h"

#include <algorithm>

#include "engine/base/math.h"
#include "engine/base/type_info.h"

REGISTER_TYPE(StylistXpConfig)
REGISTER_TYPE(StylistXpConfigJson)

// Clients come with their missions: a level of an older table that still brings one gives coins.
static const bool isLoaded = StaticTableHolders::Register([] {
  for (auto& [id, row] : StaticDataService<StylistXpConfigJson>::Instance().Init().stylistXpConfig)
    if (row.rewardConfig.rewardId == "SE_Client") row.rewardConfig = {"SoftCurrency", 100};
});

static const Dict<std::string, StylistXpConfig>& Rows() {
  return StaticDataService<StylistXpConfigJson>::Instance().GameData.stylistXpConfig;
}

static const StylistXpConfig* RowOf(int level) {
  for (const auto& [id, row] : Rows())
    if (row.level == level && level > 0) return &row;
  return nullptr;
}

struct LastLevel {
  int level = 1, xp = 0;
  int further = 0;  // experience for each level after it; 0: there are none
};
static LastLevel Last() {
  LastLevel last;
  for (const auto& [id, row] : Rows()) {
    // Rows may come in any order, so a step already found is carried over when a higher level
    // replaces the last.
    if (row.level >= last.level) last = {row.level, row.cumulativeXp, last.further};
    if (id == "default_1") last.further = row.eachLevelXp;
  }
  return last;
}

int StylistLevels::LevelAt(int xp) {
  const LastLevel last = Last();
  // With a last level 20 at 5000 and a step of 400, 5900 gives 20 + 900 / 400 = 22.
  if (xp >= last.xp && last.further > 0) return last.level + (xp - last.xp) / last.further;
  int level = 1;
  for (const auto& [id, row] : Rows())
    if (row.level > level && xp >= row.cumulativeXp) level = row.level;
  return level;
}

int StylistLevels::XpOf(int level) {
  if (const StylistXpConfig* row = RowOf(level)) return row->cumulativeXp;
  const LastLevel last = Last();
  // Multiplied in 64 bits and then clamped, since a far level could overflow an int.
  return ClampToInt32(last.xp + std::int64_t(last.further) * std::max(0, level - last.level));
}

float StylistLevels::Progress(int xp) {
  const int level = LevelAt(xp), from = XpOf(level), to = XpOf(level + 1);
  // With the same numbers, level 22 runs from 5800 to 6200, so 5900 gives 0.25. Without a further
  // step both ends of the last level are equal, and the result is 0 instead of a division by zero.
  return to > from ? std::clamp(float(xp - from) / float(to - from), 0.f, 1.f) : 0;
}

const RewardConfig* StylistLevels::RewardOf(int level) {
  const StylistXpConfig* row = RowOf(level);
  // Beyond the table two rows take turns: 21 gets default_2, 22 gets default_1.
  if (!row && level > Last().level) row = Rows().Find(level % 2 == 0 ? "default_1" : "default_2");
  return row && row->rewardConfig.IsValid() ? &row->rewardConfig : nullptr;
}
