/*
 * Runs one week: turns wins into buttons, hands out the two presents of each level, and works out
 * what state the week is in. The tables give the levels; the save entry under `key` holds the
 * pass, the guide's step and the ids of rewarded levels. Reads go through Data(), changes through
 * FashionWeekModule::Edit(). DoReward fills the rewarded lists, and IsCanClaim, IsAllRewarded and
 * uiState are derived from them at each call.
 */
#include "game/events/fashion_week/fashion_week_event.h"

#include <algorithm>

#include "engine/base/text.h"
#include "game/common/analytics/transaction.h"
#include "game/core/tables/multilingual_module.h"
#include "game/events/fashion_week/fashion_week_module.h"

// `config_` is a reference and `levels_` holds pointers into the tables, so both must outlive the
// event.
FashionWeekEvent::FashionWeekEvent(FashionWeekModule& module, std::string key, const FashionWeekConfig& row)
    : TrackEvent(module, std::move(key), row),
      config_(row),
      levels_(FashionWeekTables::GetRewardConfigs(row.id)) {}

const FashionWeekItemSaveData& FashionWeekEvent::Data() const {
  // The save must already have an entry under `key`: the pass and both rewarded lists are read
  // through here.
  return *FashionWeekModule::Read().Dict.Find(key);
}

bool FashionWeekItemSaveData::IsRewarded(const FashionWeekRewardConfig& level, bool isFree) const {
  const std::vector<std::string>& rewarded = isFree ? rewardedFree : rewardedPremium;
  return std::ranges::find(rewarded, level.id) != rewarded.end();
}

RewardList FashionWeekEvent::DoReward(bool isFree, const FashionWeekRewardConfig& level) {
  // The same conditions as in IsCanClaim; change both together, or a present could be announced
  // that is then refused here.
  if (level.Index > Level() || (!isFree && !HasPass()) || IsRewarded(level, isFree)) return {};
  const RewardConfig& present = isFree ? level.FreeReward : level.PremiumReward;
  const RewardList rewards =
      GameEntry::GetModule<RewardModule>().GenerateRewards(PropSource::MissionReward, {present});
  // The level is recorded before Give, so a second call for the same side finds it rewarded and
  // returns empty.
  FashionWeekItemSaveData& data = FashionWeekModule::Edit().Dict[key];
  (isFree ? data.rewardedFree : data.rewardedPremium).push_back(level.id);
  return Give(rewards, {.button = "claim", .reason = eventId() + "_reward"});
}

void FashionWeekEvent::ChangeGuideStep(FWGuideStep step) {
  FashionWeekModule::Edit().Dict[key].GuideStep = step;
}

bool FashionWeekEvent::IsAllRewarded() const {
  // Counting is enough because DoReward adds a level at most once to each list. Without the pass
  // the premium list gets nothing, so the free presents alone don't complete the week.
  return Data().rewardedFree.size() >= levels_.size() && Data().rewardedPremium.size() >= levels_.size();
}

bool FashionWeekEvent::IsCanClaim() const {
  return std::ranges::any_of(levels_, [this](const FashionWeekRewardConfig* level) {
    return level->Index <= Level() &&
           (!IsRewarded(*level, true) || (HasPass() && !IsRewarded(*level, false)));
  });
}

float FashionWeekEvent::GetProgress() const { return float(CurrencyCount()) / float(Track().Last()); }

int FashionWeekEvent::RewardFor(const Win& win) const {
  if (win.kind == WinKind::Battle) return config_.OOTDReward;
  if (win.kind != WinKind::Mission || win.stars == 0) return 0;
  // A replay that brings no new star, say 2 stars where she had 2 before, pays the repeat amount;
  // only a better result is paid by its new stars.
  if (win.stars <= win.starsBefore) return config_.MissionRepeat;
  return win.OfNewStars(config_.MissionStar1, config_.MissionStar2, config_.MissionStar3);
}

// Of several levels at once, the highest is told.
std::vector<CurrencyEvent::Goal> FashionWeekEvent::GetGoals() const {
  // Each goal goes in at the front, so levels at 5, 9 and 14 buttons come out as 14, 9, 5.
  std::vector<Goal> goals;
  for (const FashionWeekRewardConfig* level : levels_)
    goals.insert(goals.begin(),
                 {level->ButtonAmount, (HasPass() ? level->PremiumReward : level->FreeReward).rewardId});
  return goals;
}

void FashionWeekEvent::OnTold(const Goal& goal) {
  GameEntry::GetModule<ActivityManager>().AddEventMisRedTip(*this,
                                                            std::to_string(Track().LevelOf(goal.price)));
}

std::vector<RewardConfig> FashionWeekEvent::GetPresents() const {
  std::vector<RewardConfig> shown;
  for (const FashionWeekRewardConfig* level : levels_)
    for (const RewardConfig& present : {level->FreeReward, level->PremiumReward})
      if (std::ranges::find(shown, present.rewardId, &RewardConfig::rewardId) == shown.end())
        shown.push_back(present);
  const std::vector<std::string> pieces = GetPieces();
  // The key is the place among the week's pieces, and a present that is no piece gets
  // pieces.size(). With pieces a, b, the list coin, b, a has the keys 2, 1, 0 and becomes a, b,
  // coin; the stable sort leaves the others in level order.
  std::ranges::stable_sort(shown, {}, [&pieces](const RewardConfig& present) {
    return std::ranges::find(pieces, present.rewardId) - pieces.begin();
  });
  return shown;
}

std::string FashionWeekEvent::GetStory() const {
  return GameMultilingualModule::GetLocalizationText(Format("txt_{0}_Story", Row().CollectionId));
}

// With the coat, whose cloth comes in one piece.
std::vector<std::string> FashionWeekEvent::Pictures() const {
  std::vector<std::string> pictures = CurrencyEvent::Pictures();
  for (const char* more : {"{0}/pocket", "pictures/{0}_top", "pictures/{0}_coat"})
    pictures.push_back(Format(more, config_.id));
  return pictures;
}

CommonUIState FashionWeekEvent::uiState() const {
  if (CurrencyEvent::uiState() == CommonUIState::Complete) return CommonUIState::Complete;
  if (state() != EventState::Active) return CommonUIState::None;
  const bool hasAny = !Data().rewardedFree.empty() || !Data().rewardedPremium.empty();
  return hasAny ? CommonUIState::Active : CommonUIState::Ready;
}
