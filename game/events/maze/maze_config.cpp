/*
 * Works out what a tile gives, step by step: its content leads to a group, the group decides
 * whether there is a prop at all, and the prop becomes a reward.
 */
#include "game/events/maze/maze_config.h"

#include <algorithm>

#include "engine/base/text.h"
#include "engine/base/type_info.h"

REGISTER_TYPE(MazeEventConfig)
TABLE_HOLDER(MazeEventConfigJson)
REGISTER_TYPE(MazeTileConfig)

std::string MazePosition::Id() const { return Format("{0}_{1}", row, column); }

bool MazeTileConfig::HasWall(MazeTileWall side) const {
  return std::ranges::find(walls, int(side)) != walls.end();
}

MazeTileSummaryType MazeTileConfig::SummaryType() const {
  switch (Content()) {
    case MazeTileContent::None:
    case MazeTileContent::ObstacleID:
    case MazeTileContent::StartPoint:
      return MazeTileSummaryType::None;
    case MazeTileContent::SoftCurrency:
      return MazeTileSummaryType::Coins;
    case MazeTileContent::HardCurrency:
      return MazeTileSummaryType::Gems;
    case MazeTileContent::SkipAds:
      return MazeTileSummaryType::Others;
    case MazeTileContent::CollectionID:
      return MazeTileSummaryType::Items;
    // Any number not listed above counts as a booster, so a new kind of content that is none needs
    // a case of its own.
    default:
      return MazeTileSummaryType::Boosters;
  }
}

std::string MazeTileConfig::PropId() const {
  if (SummaryType() == MazeTileSummaryType::None) return {};
  // A piece of clothing has its id in param. For the rest the name of the enum value is the id, as
  // in "Booster_Dress", so renaming a value changes what is given.
  return Content() == MazeTileContent::CollectionID ? param : NameOf(Content());
}

RewardConfig MazeTileConfig::Reward() const {
  // Clothes come once, whatever contentAmount says.
  return {PropId(), Content() == MazeTileContent::CollectionID ? 1 : contentAmount};
}
