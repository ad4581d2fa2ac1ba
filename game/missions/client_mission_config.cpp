/*
 * Fills the mission tables through a registered loader and answers what a mission asks for, which
 * tags it favours and how many stars a score earns. The star methods share MostStars, so a mission
 * that ignores stars stops at one.
 */
#include "game/missions/client_mission_config.h"

#include "engine/base/type_info.h"
#include "game/services/experiments/s43_ab_test.h"

REGISTER_TYPE(ClientMissionConfig)
REGISTER_TYPE(ClientMissionRewardConfig)
REGISTER_TYPE(ClientMissionConfigJson)

// One experiment's players have tables of their own, where such ship.
template <class Table>
static void TakeOwn(Table& table, const char* name) {
  const std::string suffix = S43_ABTest::GetMissionConfigJsonSuffix();
  Table own;
  // Replaces the whole table, without merging; when there is no suffix or the load fails, the
  // common one stays.
  if (!suffix.empty() && LoadStaticTable(name + suffix, &own, InfoOf<Table>())) table = std::move(own);
}
// Exists for its initialiser, which registers the loader during static initialisation. The common
// tables must be there before TakeOwn can replace them.
static const bool areLoaded = StaticTableHolders::Register([] {
  ClientMissionConfigJson& tables = StaticDataService<ClientMissionConfigJson>::Instance().Init();
  TakeOwn(tables.clientMissionConfig, "clientMissionConfig");
  TakeOwn(tables.clientMissionRewardConfig, "clientMissionRewardConfig");
});

std::vector<RequirementConfig> ClientMissionConfig::Requirements() const {
  std::vector<RequirementConfig> requirements;
  for (const RequirementConfig& requirement : {requirement1, requirement2, requirement3})
    if (!requirement.IsAnyItem()) requirements.push_back(requirement);
  if (requirements.empty()) requirements.emplace_back();
  return requirements;
}

std::vector<DressTag1> ClientMissionConfig::BonusTags() const {
  std::vector<DressTag1> tags;
  for (const DressTag1 tag : {missionTag1, missionTag2})
    if (tag != DressTag1::None) tags.push_back(tag);
  return tags;
}

int ClientMissionConfig::ScoreOf(int star) const {
  return star > 2 ? requireScore3 : star > 1 ? requireScore2 : requireScore;
}

int ClientMissionConfig::StarsFor(int score) const {
  // Tries the highest star first: with 10, 20 and 30 required, 25 earns 2 stars, or 1 when
  // ignoreStar is set.
  for (int star = MostStars(); star > 0; --star)
    if (score >= ScoreOf(star)) return star;
  return 0;
}
