/*
 * Keeps the stylist's experience and level in the saved record, with two copies that lag behind:
 * one for what the home has shown, one for the track of the levels. AddXP moves only the true
 * values and announces new levels; MarkShown and MarkTrackShown let the copies catch up.
 * ClaimReward hands out what a reached level brings and lists that level as claimed, which
 * RewardClaimed, MysteryRewardOf and WaitingLevel then read.
 */
#include "game/common/level/stylist_xp_control.h"

#include <algorithm>

#include "engine/base/math.h"
#include "engine/base/type_info.h"
#include "game/common/analytics/transaction.h"
#include "game/common/deeds.h"
#include "game/common/level/stylist_xp_config.h"
#include "game/core/basics/global_event.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/items/rewards/stylist_points.h"
#include "game/services/analytics/level_events.h"

REGISTER_TYPE(StylistLevelData)
REGISTER_TYPE(StylistXpSaveData)
GAME_MODULE(StylistXpControl)

static const StylistXpSaveData& Record() {
  return *GameEntry::GetModule<StorageManager>().StorageData().stylistXpData;
}
static StylistXpSaveData& Edit() { return *GameEntry::GetModule<StorageManager>().Edit().stylistXpData; }

void StylistXpControl::InitModule() {
  if (Record()._menuXp == GetXP() && Record()._displayXp == GetXP()) return;
  StylistXpSaveData& record = Edit();
  record._menuXp = record._displayXp = record._xp;
  record._menuLevel = record._displayLevel = record._level;
}

int StylistXpControl::Level() const { return Record()._level; }
int StylistXpControl::GetXP() const { return Record()._xp; }
int StylistXpControl::ShownXp() const { return Record()._menuXp; }

void StylistXpControl::AddXP(int xp) {
  StylistXpSaveData& record = Edit();
  // Added in 64 bits, then clamped: a sum beyond the range of an int stops at its end instead of
  // overflowing.
  record._xp = ClampToInt32(std::int64_t(record._xp) + xp);
  const int level = StylistLevels::LevelAt(record._xp);
  // Only a higher level counts, so the stored one stays even if xp was negative. The flag tells of
  // the last call alone: the next gain within a level clears it.
  record._isLevelUp = level > record._level;
  if (!record._isLevelUp) return;
  const int before = std::exchange(record._level, level);
  AnalyticsStylistXP::SendLevelUp(before);
  // From level 3 to 5, LevelUp is sent twice, but ActivityLevelUp once, with 5. The record holds
  // the new level by then, so a listener that asks Level() gets 5.
  for (int i = before; i < level; ++i) GlobalEvent::DispatchEvent(EEventMisType::LevelUp);
  GlobalEvent::DispatchEvent("ActivityLevelUp", level);
}

void StylistXpControl::MarkShown() {
  StylistXpSaveData& record = Edit();
  record._menuXp = record._xp;
  record._menuLevel = record._level;
}

int StylistXpControl::TrackXp() const { return Record()._displayXp; }

void StylistXpControl::MarkTrackShown() {
  if (Record()._displayXp == GetXP()) return;
  StylistXpSaveData& record = Edit();
  record._displayXp = record._xp;
  record._displayLevel = record._level;
}

static const StylistLevelData* Find(int level) {
  const auto& all = Record()._levelDataList;
  const auto found = std::ranges::find(all, level, &StylistLevelData::level);
  return found == all.end() ? nullptr : &*found;
}

bool StylistXpControl::RewardClaimed(int level) const {
  return level < 2 || (Find(level) && Find(level)->rewardClaimed);
}

std::string StylistXpControl::MysteryRewardOf(int level) const {
  return Find(level) && Find(level)->isMystery ? Find(level)->mysteryRewardId : "";
}

int StylistXpControl::WaitingLevel() const {
  for (int level = Level(); level >= 2; --level)
    if (!RewardClaimed(level) && StylistLevels::RewardOf(level)) return level;
  return 0;
}

Ref<GameReward> StylistXpControl::ClaimReward(int level) {
  const RewardConfig* config = StylistLevels::RewardOf(level);
  // Checked before anything is generated: a level that brings nothing, isn't reached or was
  // claimed gives null and leaves the record alone.
  if (!config || level > Level() || RewardClaimed(level)) return nullptr;
  const Ref<GameReward> reward =
      GameEntry::GetModule<RewardModule>().GenerateReward(PropSource::MissionReward, *config);
  if (!reward) return nullptr;
  Give({reward}, {.button = "claim", .reason = "level_up_reward"});
  std::vector<StylistLevelData>& claimed = Edit()._levelDataList;
  // An older entry of this level goes first, so that Find, which stops at the first match, can't
  // meet an outdated one.
  std::erase_if(claimed, [&](const StylistLevelData& data) { return data.level == level; });
  claimed.push_back({level, true, reward->IsMysteryReward(), reward->ID()});
  OnRewardClaimed(level);
  return reward;
}

void AddStylistPoints(int count) { GameEntry::GetModule<StylistXpControl>().AddXP(count); }
