/*
 * Looks up reward groups by row id or by the name of their group. The pointers it returns lead
 * into the static table and are not the caller's to delete.
 */
#include "game/items/rewards/reward_group_config.h"

#include "engine/base/log.h"
#include "engine/base/type_info.h"

REGISTER_TYPE(RewardGroupConfig)
TABLE_HOLDER(RewardItemConfigJson)

static const auto& Rows() {
  return StaticDataService<RewardItemConfigJson>::Instance().GameData.rewardGroupConfig;
}

const RewardGroupConfig* RewardConfigControl::GetRewardItem(std::string_view id) {
  const RewardGroupConfig* row = Rows().Find(id);
  if (!row) LogError("reward not found - {0}", id);
  return row;
}

std::vector<const RewardGroupConfig*> RewardConfigControl::GetGroupList(std::string_view groupId) {
  std::vector<const RewardGroupConfig*> group;
  // Rows outside a group have an empty groupId, so an empty name would match all of them. Matches
  // come in the order of the table, not sorted by index.
  if (!groupId.empty())
    for (const auto& [id, row] : Rows())
      if (row.groupId == groupId) group.push_back(&row);
  if (group.empty()) LogError("reward not found - {0}", groupId);
  return group;
}
