/*
 * Reports what happens around a rewarded video: that it could be offered, that it was watched, and
 * what it paid. The first two share Send, which turns an RvEventParameter into the values of one
 * event. The third writes a transaction instead, with other names for button and reason when a
 * ticket paid.
 */
#include "game/common/rewarded_video/rv_strategy_analytics.h"

#include "engine/base/text.h"
#include "game/common/analytics/transaction.h"
#include "game/core/analytics/game_analytics.h"

// Under one second there is no limit to speak of. The exact text leaves out parts that are zero
// and keeps units plural: 90 seconds give "1 minutes 30 seconds", 3600 give "1 hours".
std::string RvStrategyAnalytics::GetRvTimeLimitedParam(TimeSpan time, bool isExact) {
  if (time.TotalSeconds() < 1) return "no";
  if (!isExact) return "yes";
  const std::pair<int, const char*> parts[] = {{time.Days(), "days"},
                                               {time.Hours(), "hours"},
                                               {time.Minutes(), "minutes"},
                                               {time.Seconds(), "seconds"}};
  std::string text;
  for (const auto& [count, unit] : parts)
    if (count > 0) text += Format("{0}{1} {2}", text.empty() ? "" : " ", count, unit);
  return text;
}

static void Send(const char* event, const RvEventParameter& parameter) {
  // An offer without origin or type stays out of the reports.
  if (parameter.rv_origin.empty() || parameter.rv_type.empty()) return;
  GameAnalytics::Parameters values;
  values["rv_origin"] = parameter.rv_origin;
  values["rv_type"] = parameter.rv_type;
  if (!parameter.rv_variant.empty()) values["rv_variant"] = parameter.rv_variant;
  // Asked at the moment of sending, so it can give the time left by then. A ready text in
  // timeLimited wins over it.
  const TimeSpan time = parameter.timeLimitedFunc ? parameter.timeLimitedFunc() : TimeSpan();
  if (parameter.hasTime)
    values["time_limited"] = parameter.timeLimited.empty()
                                 ? RvStrategyAnalytics::GetRvTimeLimitedParam(time, false)
                                 : parameter.timeLimited;
  GameAnalytics::LogEvent(event, values);
}

// She who holds a ticket isn't offered a video.
void RvStrategyAnalytics::SendRvAvailableEvent(const RvEventParameter& parameter) {
  // The ads alone are asked here, because RvIsReady is true for a ticket as well.
  if (RvStrategyUtil::IsActualRvReady() && !GameEntry::GetModule<RvStrategyModule>().HasSkipTicket())
    Send("rv_available", parameter);
}

void RvStrategyAnalytics::SendRvWatchedEvent(RvWatchStatus status, const RvEventParameter& parameter) {
  // A ticket ends as Skipped, so it doesn't count as a watched video.
  if (status == RvWatchStatus::Watched) Send("rv_watched", parameter);
}

// The rewards of a ticket share the id of its own transaction.
void RvStrategyAnalytics::SendRvTransactionEvent(const RewardList& rewards, const std::string& extraReason,
                                                 const RvWatchResult& result, bool isMultiplied,
                                                 const std::string& location) {
  // For a ticket "rv_collect" becomes "ticket_collect", and the reason is changed by the same
  // rule.
  const bool isTicket = result.watchStatus == RvWatchStatus::Skipped;
  AnalyticsTransaction transaction({.id = result.transactionId,
                                    .button = RvStrategyUtil::GetEventParamValue("rv_collect", isTicket),
                                    .location = location,
                                    .reason = RvStrategyUtil::GetEventParamValue(extraReason, isTicket)});
  // Rewards whose count comes out as zero are left out.
  for (const Ref<GameReward>& reward : rewards)
    if (const int count = isMultiplied ? reward->RvMultiplyCount() : reward->Count(); count > 0)
      transaction.Add(reward->ID(), count);
  transaction.Tell();
}
