// Levels that are taken with the hand: those of the first days, and those that open a feature. They sleep as long as their
// feature does.
#include "game/core/tables/feature_open_config.h"
#include "game/tutorial/guide.h"
#include "game/tutorial/level_reward.h"

template <int level>
constexpr Guide OfLevel(std::string_view key) {
  return {key, [] { return LevelReward::IsWaiting(level); }, [] { return LevelReward::IsPast(level); },
          [](FTUEUI& screen) { return LevelReward::Claim(screen); }};
}
template <FeatureID feature>
constexpr Guide OfFeature(std::string_view key) {
  return {key, [] { return LevelReward::IsWaiting(OpenLevelOf(feature)); },
          [] { return OpenLevelOf(feature) > 0 && LevelReward::IsPast(OpenLevelOf(feature)); },
          [](FTUEUI& screen) { return LevelReward::Claim(screen); }};
}

[[maybe_unused]] static const bool areRegistered =
    Guide::Register(OfLevel<3>("DirectorNode_Step3_PreProgressShop")) &&
    Guide::Register(OfLevel<5>("DirectorNode_Step6_AfterAnyItemMission")) &&
    Guide::Register(OfLevel<6>("DirectorNode_Step7")) &&
    Guide::Register(OfLevel<6>("DirectorNode_Step_WeekReward")) &&
    Guide::Register(OfFeature<FeatureID::OOTD>("DirectorNode_Step9_PreOOTD")) &&
    Guide::Register(OfFeature<FeatureID::GTL>("DirectorNode_Step12_PreGTL")) &&
    Guide::Register(OfFeature<FeatureID::FashionContest>("DirectorNode_Step_PreFashionContest")) &&
    Guide::Register(OfFeature<FeatureID::FashionWeek>("DirectorNode_Step_FashionWeek")) &&
    Guide::Register(OfFeature<FeatureID::Maze>("DirectorNode_Step_Maze"));
