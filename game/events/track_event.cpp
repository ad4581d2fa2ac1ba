/*
 * Translates a currency count into levels of a track and hands out what was left on ended runs.
 * RewardTrack does the arithmetic, TrackEvent reads and writes the saved run, and the module
 * raises the saved level whenever the currency changes. At the end GetEndRewards marks, gathers
 * and grants, and ShowEndRewards then only shows what was granted.
 */
#include "game/events/track_event.h"

#include <algorithm>

#include "engine/base/type_info.h"
#include "game/common/rewards/event_reward_settlement_pop.h"
#include "game/core/basics/game_global_util.h"
#include "game/core/tables/multilingual_module.h"

REGISTER_TYPE(TrackRun)

int RewardTrack::LevelOf(int count) const {
  // Counts the needs that are met, so they must be sorted upwards. With needs of 10, 30 and 60, a
  // count of 30 is level 2 and 9 is level 0.
  return int(std::ranges::upper_bound(needs_, count) - needs_.begin());
}

float RewardTrack::FillOf(int count) const {
  const int level = LevelOf(count), below = NeedOf(level);
  // Past the last level there is no next need, and the division below would be by zero.
  if (level == Length()) return float(level);
  // With needs of 10, 30 and 60, a count of 20 is level 1 and half of the next 20: 1.5. A negative
  // count is taken as 0.
  return float(level) + float(std::max(count, 0) - below) / float(NeedOf(level + 1) - below);
}

int RewardTrack::CountOf(float fill) const {
  const int level = std::clamp(int(fill), 0, Length()), below = NeedOf(level);
  // The way back from FillOf, rounded down: 1.5 gives 10 + 0.5 * 20 = 20. At the last level the
  // difference is 0, so it stays at the last need.
  return below + int((fill - float(level)) * float(NeedOf(level + 1) - below));
}

TrackEvent::TrackEvent(TrackEventModule& module, std::string key, const CurrencyEventConfig& row)
    : CurrencyEvent(module, std::move(key), row), trackModule_(module), track_(module.TrackOf(row)) {}

int TrackEvent::Level() const { return static_cast<const TrackRun&>(Run()).curLevel; }
int TrackEvent::ShowedCurrency() const { return static_cast<const TrackRun&>(Run()).showedCurrency; }
void TrackEvent::SetShowedCurrency(int count) {
  static_cast<TrackRun&>(trackModule_.EditRun(key)).showedCurrency = count;
}

void TrackEventModule::OnCurrencyChanged(int) {
  const auto& event = static_cast<const TrackEvent&>(*CurEvent());
  const int level = event.Track().LevelOf(event.CurrencyCount());
  // The saved level only rises; a smaller count never takes a reached level back.
  if (level > event.Level()) static_cast<TrackRun&>(EditRun(event.key)).curLevel = level;
}

int TrackEventModule::LeftOf(const CurrencyRun& run) const {
  const CurrencyEventConfig* row = FindRow(run.configIndex);
  if (!row) return 0;  // the tables know it no more: nothing is said of it
  const RewardTrack track = TrackOf(*row);
  const int count = CurrencyEventModule::LeftOf(run);
  // With needs of 10, 30 and 60, a count of 45 has used 30 for level 2, and 15 are left.
  return count - track.NeedOf(track.LevelOf(count));
}

RewardList TrackEventModule::GetEndRewards(std::string* person) {
  std::vector<RewardConfig> forgotten;
  for (const auto& [key, saved] : Runs()) {
    const auto& run = static_cast<const TrackRun&>(*saved);
    if (run.endCollected || GameGlobalUtil::Now() <= EndOf(run)) continue;
    // Marked before the row is looked up, so a run that the tables no longer know is finished too
    // and isn't visited again.
    static_cast<TrackRun&>(EditRun(key)).endCollected = true;
    const CurrencyEventConfig* row = FindRow(run.configIndex);
    if (!row) continue;
    // If several runs have ended, the picture of the last one found stays.
    if (person) *person = row->ends;
    const std::vector<RewardConfig> waiting = WaitingOf(*row, run);
    forgotten.insert(forgotten.end(), waiting.begin(), waiting.end());
  }
  if (forgotten.empty()) return {};
  RewardList rewards =
      GameEntry::GetModule<RewardModule>().GenerateRewards(PropSource::Store, MergeReward(forgotten));
  // Granted here, before any popup: the presents are hers even if she never sees it.
  GameEntry::GetModule<RewardModule>().DoReward(rewards);
  return rewards;
}

Task<PopupShowResult> TrackEventModule::ShowEndRewards(const char* title, const char* info) {
  std::string person;
  RewardList rewards = GetEndRewards(&person);
  if (rewards.empty()) co_return PopupShowResult::NotShow;
  // The event's name stands in when the form gives no report name for end rewards.
  const std::string_view report = Form().reports.endRewards;
  co_await EventRewardSettlementPop2::Open(PathOf("EndPopup"),
                                           {.title = GameMultilingualModule::GetLocalizationText(title),
                                            .title2 = GameMultilingualModule::GetLocalizationText(info),
                                            .rewards = std::move(rewards),
                                            .eventExtra = std::string(report.empty() ? Form().name : report),
                                            .person = std::move(person)});
  co_return PopupShowResult::Ended;
}
