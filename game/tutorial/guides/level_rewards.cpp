// Levels that are taken with the hand: those of the first days, and those that open a feature. They sleep as long as their
// feature does.
#include "game/core/tables/feature_open_config.h"
#include "game/tutorial/guide.h"
#include "game/tutorial/level_reward.h"

// Builds guides that do nothing but have a level's reward claimed, and registers them at startup.
// OfLevel takes a fixed level, OfFeature the level at which a feature opens; both hand over to
// LevelReward::Claim. The level is a template argument, so the lambdas need no captures.
template <int level>
constexpr Guide OfLevel(std::string_view key) {
  return {key, [] { return LevelReward::IsWaiting(level); }, [] { return LevelReward::IsPast(level); },
          [](FTUEUI& screen) { return LevelReward::Claim(screen); }};
}
// The opening level is asked for on each call. The test for > 0 keeps a feature without a level
// from counting as past: IsPast(0) would be true for a player at level 1, since 1 > 0.
template <FeatureID feature>
constexpr Guide OfFeature(std::string_view key) {
  return {key, [] { return LevelReward::IsWaiting(OpenLevelOf(feature)); },
          [] { return OpenLevelOf(feature) > 0 && LevelReward::IsPast(OpenLevelOf(feature)); },
          [](FTUEUI& screen) { return LevelReward::Claim(screen); }};
}

// Two keys stand for level 6. Both wait for the same reward, and one claim makes both past.
[[maybe_unused]] static const bool areRegistered =
    Registry<Guide>::Add(OfLevel<3>("DirectorNode_Step3_PreProgressShop")) &&
    Registry<Guide>::Add(OfLevel<5>("DirectorNode_Step6_AfterAnyItemMission")) &&
    Registry<Guide>::Add(OfLevel<6>("DirectorNode_Step7")) &&
    Registry<Guide>::Add(OfLevel<6>("DirectorNode_Step_WeekReward")) &&
    Registry<Guide>::Add(OfFeature<FeatureID::OOTD>("DirectorNode_Step9_PreOOTD")) &&
    Registry<Guide>::Add(OfFeature<FeatureID::GTL>("DirectorNode_Step12_PreGTL")) &&
    Registry<Guide>::Add(OfFeature<FeatureID::FashionContest>("DirectorNode_Step_PreFashionContest")) &&
    Registry<Guide>::Add(OfFeature<FeatureID::FashionWeek>("DirectorNode_Step_FashionWeek")) &&
    Registry<Guide>::Add(OfFeature<FeatureID::Maze>("DirectorNode_Step_Maze"));
