/*
 * Joins one sign's table rows with what the player has saved for it. A star is claimable when its
 * index is within Level() and missing from collectedList; claiming, goals and progress all rest on
 * that list.
 */
#include "game/events/zodiac/zodiac_event.h"

#include <algorithm>

#include "game/common/analytics/transaction.h"
#include "game/core/tables/multilingual_module.h"
#include "game/events/zodiac/zodiac_module.h"

// The row is kept by reference, so it has to outlive the event.
ZodiacEvent::ZodiacEvent(ZodiacModule& module, std::string key, const ZodiacEventConfig& row)
    : TrackEvent(module, std::move(key), row), config_(row), stars_(ZodiacTables::GetRewardList(row.id)) {}

// Relies on the save having an entry under this key.
const ZodiacItemSaveData& ZodiacEvent::Data() const { return *ZodiacModule::Read().Dict.Find(key); }

bool ZodiacItemSaveData::IsClaimed(const ZodiacRewardConfig& star) const {
  return std::ranges::find(collectedList, star.index) != collectedList.end();
}

RewardList ZodiacEvent::DoReward(const ZodiacRewardConfig& star) {
  if (star.index > Level() || IsClaimed(star)) return {};
  const RewardList rewards =
      GameEntry::GetModule<RewardModule>().GenerateRewards(PropSource::MissionReward, {star.reward});
  // Noted before the presents are given, so another call for this star returns empty.
  ZodiacModule::Edit().Dict[key].collectedList.push_back(star.index);
  return Give(rewards, {.button = star.id, .reason = eventId() + "_reward"});
}

bool ZodiacEvent::IsCanClaim() const {
  return std::ranges::any_of(
      stars_, [this](const ZodiacRewardConfig* star) { return star->index <= Level() && !IsClaimed(*star); });
}

// Counts claimed stars, not those merely reached: 3 of 12 make 0.25.
float ZodiacEvent::GetProgress() const { return float(Data().collectedList.size()) / float(stars_.size()); }

std::vector<CurrencyEvent::Goal> ZodiacEvent::GetGoals() const {
  std::vector<Goal> goals;
  for (const ZodiacRewardConfig* star : stars_)
    if (!IsClaimed(*star)) goals.push_back({star->expAmount, star->reward.rewardId});
  std::ranges::reverse(goals);  // of several at once, the highest is told
  return goals;
}

std::string ZodiacEvent::GetStory() const {
  return GameMultilingualModule::GetLocalizationText(config_.IsSun() ? "txt_Zodiac_Story_Sun"
                                                                     : "txt_Zodiac_Story_Moon");
}

std::vector<RewardConfig> ZodiacEvent::GetPresents() const {
  std::vector<RewardConfig> presents;
  // Each goes in at the front, so the highest star's present comes first.
  for (const ZodiacRewardConfig* star : stars_) presents.insert(presents.begin(), star->reward);
  return presents;
}

// Complete is asked first, so it holds even when the event is no longer active. While active, it
// is Ready until the first present is collected, then Active.
CommonUIState ZodiacEvent::uiState() const {
  if (CurrencyEvent::uiState() == CommonUIState::Complete) return CommonUIState::Complete;
  if (state() != EventState::Active) return CommonUIState::None;
  return Data().collectedList.empty() ? CommonUIState::Ready : CommonUIState::Active;
}
