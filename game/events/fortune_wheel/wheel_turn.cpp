/*
 * A turn runs through TurnOf in a fixed order: draw a field by weight, make its reward, take the
 * tokens, grant the reward. Whatever fails before the payment costs her nothing, and the caller
 * only has to show the result.
 */
#include "game/events/fortune_wheel/wheel_turn.h"

#include <algorithm>

#include "engine/base/random.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/general_data.h"
#include "game/events/fortune_wheel/fortune_wheel_config.h"
#include "game/items/catalogue/prop_id.h"
#include "game/items/inventory/price.h"

static int Draw(const WheelFields& fields) {
  if (WheelTurn::fieldForDebugging >= 0)
    return std::min(WheelTurn::fieldForDebugging, int(fields.size()) - 1);
  // With weights 5, 3 and 2, a drawn 6 falls to 1, then to -2, which stops at field 1. A field of
  // weight 0 can't take it below zero.
  int all = 0;
  for (const FortuneWheelEventConfig* field : fields) all += field->weight;
  int drawn = GameRandom().Range(0, all);
  for (int i = 0; i < int(fields.size()); ++i)
    if ((drawn -= fields[std::size_t(i)]->weight) < 0) return i;
  return 0;
}

static std::optional<WheelTurn> TurnOf(const char* group, int tokens) {
  const WheelFields fields = FortuneWheelTables::Find(group);
  if (!FortuneWheelTables::IsSound(fields)) return std::nullopt;
  WheelTurn turn{.field = Draw(fields)};
  turn.rewards = GameEntry::GetModule<RewardModule>().GenerateRewards(
      PropSource::MissionReward, {fields[std::size_t(turn.field)]->reward});
  if (turn.rewards.empty()) return std::nullopt;
  // Golden passes 0 tokens and skips this.
  if (tokens > 0 && !Pay({{std::string(PropID::FortuneWheelCoin), tokens}})) return std::nullopt;
  GameEntry::GetModule<RewardModule>().DoReward(turn.rewards);
  return turn;
}

// At least 1, since TurnOf takes 0 for a paid turn.
int WheelTurn::Cost() { return std::max(1, GeneralDataMgr::GetInt("FortuneWheel_SpinCost")); }
std::optional<WheelTurn> WheelTurn::ForTokens() { return TurnOf(FortuneWheelTables::NORMAL, Cost()); }
std::optional<WheelTurn> WheelTurn::Golden() { return TurnOf(FortuneWheelTables::GOLDEN, 0); }
