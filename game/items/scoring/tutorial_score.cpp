// The first missions are scored by what is worn, not by what it is worth, so that they always end well.
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/scoring/score_manager.h"

static int FixedScore(ScoreCategoryType category) {
  switch (category) {
    case ScoreCategoryType::None:
      return 0;
    case ScoreCategoryType::Shoes:
      return 300;
    case ScoreCategoryType::Accessories:
      return 200;
    case ScoreCategoryType::Hair_Makeup:
      return 100;
    default:
      return 1000;
  }
}

const MissionScore& ScoreManager::CalculateFTUETotalPower(const std::vector<std::string>& dressIds) {
  MissionScore score;
  for (const std::string& id : dressIds) {
    const PropBagData* entry = GameEntry::GetModule<GamePropManager>().GetItemBagData(id);
    if (!entry) LogUtil::LogError(this, "CalculateFTUETotalPower", "config is null");
    if (!entry || !entry->dress) continue;
    const DressCategory kind = entry->dress->clothesType;
    const ScoreCategoryType category = ScoreDefine::GetScoreCategory(kind);
    if (category == ScoreCategoryType::None) continue;
    // Clothes count each time, though their line shows one; accessories and makeup count once.
    const bool countsOnce =
        category == ScoreCategoryType::Accessories || category == ScoreCategoryType::Hair_Makeup;
    if (!countsOnce || !score.Find(category)) score.totalScore += FixedScore(category);
    ScoreCategoryData& line = score.Entry(category);
    line.des = kind;
    line.score = FixedScore(category);
  }
  ScoreCategoryData& bonus = score.Entry(ScoreCategoryType::Bonus);
  bonus.des = DressCategory::Shoes;
  bonus.score = score.Find(ScoreCategoryType::Accessories) ? 100 : 300;
  score.totalScore += bonus.score;
  current_ = score;
  return *current_;
}
