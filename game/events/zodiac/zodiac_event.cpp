#include "game/events/zodiac/zodiac_event.h"

#include <algorithm>

#include "game/core/tables/multilingual_module.h"
#include "game/events/zodiac/zodiac_module.h"

ZodiacEvent::ZodiacEvent(ZodiacModule& module, std::string key, const ZodiacEventConfig& row)
    : CurrencyEvent(module, std::move(key), row), config_(row), track_(ZodiacTables::GetRewardList(row.id)) {}

const ZodiacItemSaveData& ZodiacEvent::Data() const { return *ZodiacModule::Read().Dict.Find(key); }

bool ZodiacItemSaveData::IsClaimed(const ZodiacRewardConfig& star) const {
  return std::ranges::find(collectedList, star.index) != collectedList.end();
}

int ZodiacEvent::GetLevel(int coins) const {
  int level = 0;
  for (const ZodiacRewardConfig* star : track_)
    if (star->expAmount <= coins) level = star->index;
  return level;
}

RewardList ZodiacEvent::DoReward(const ZodiacRewardConfig& star) {
  if (star.index > Data().curLevel || IsClaimed(star)) return {};
  const RewardList rewards =
      GameEntry::RewardModule().GenerateRewards(PropSource::MissionReward, {star.reward});
  ZodiacModule::Edit().Dict[key].collectedList.push_back(star.index);
  GameEntry::RewardModule().DoReward(rewards);
  return rewards;
}

void ZodiacEvent::SetShowedCurrency(int coins) { ZodiacModule::Edit().Dict[key].showedCurrency = coins; }

bool ZodiacEvent::IsCanClaim() const {
  return std::ranges::any_of(track_, [this](const ZodiacRewardConfig* star) {
    return star->index <= Data().curLevel && !IsClaimed(*star);
  });
}

float ZodiacEvent::GetProgress() const { return float(Data().collectedList.size()) / float(track_.size()); }

std::vector<CurrencyEvent::Goal> ZodiacEvent::GetGoals() const {
  std::vector<Goal> goals;
  for (const ZodiacRewardConfig* star : track_)
    if (!IsClaimed(*star)) goals.push_back({star->expAmount, star->reward.rewardId});
  std::ranges::reverse(goals);  // of several at once, the highest is told
  return goals;
}

std::string ZodiacEvent::GetStory() const {
  return GameMultilingualModule::GetLocalizationText(config_.IsSun() ? "txt_Zodiac_Story_Sun"
                                                                     : "txt_Zodiac_Story_Moon");
}

CommonUIState ZodiacEvent::uiState() const {
  if (CurrencyEvent::uiState() == CommonUIState::Complete) return CommonUIState::Complete;
  if (state() != EventState::Active) return CommonUIState::None;
  return Data().collectedList.empty() ? CommonUIState::Ready : CommonUIState::Active;
}
