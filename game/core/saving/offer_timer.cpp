/*
 * Converts dates between local time and the universal file time that is saved, and works out from
 * a start and a length in seconds whether an offer still runs and what its countdown says.
 */
#include "game/core/saving/offer_timer.h"

#include "engine/base/log.h"
#include "engine/base/type_info.h"
#include "game/core/basics/game_global_util.h"
#include "game/core/tables/multilingual_module.h"

REGISTER_TYPE(JsonDateTime)

JsonDateTime::JsonDateTime(DateTime local) : value(local.ToUniversal().ToFileTime()) {
  // A date before 1601 comes out negative as a file time.
  if (value >= 0) return;
  LogInfo("JsonDateTime: {0} has no file time", local.ToString());
  value = DateTime::UniversalNow().ToFileTime();
}

JsonDateTime::operator DateTime() const { return DateTime::FromFileTime(value).ToLocal(); }

void Timer::SetTimer(int duration, JsonDateTime startDate) {
  startDate_ = startDate;
  duration_ = duration;
  // Zero or a negative duration means no countdown, and IsAvailable then ignores the dates.
  timerType_ = duration > 0 ? EShopTimerType::CountDown : EShopTimerType::NoCountDown;
}

DateTime Timer::EndDate() const { return DateTime(startDate_).AddSeconds(duration_); }

bool Timer::IsAvailable() const {
  // The end moment itself still belongs to the offer.
  return timerType_ == EShopTimerType::NoCountDown || EndDate() >= GameGlobalUtil::Now();
}

std::string Timer::GetExpiredTime() const {
  return GetExpireTimeByTimeSpan(EndDate() - GameGlobalUtil::Now());
}

std::string Timer::GetExpireTimeByTimeSpan(TimeSpan span) {
  if (span.ticks < 0) span.ticks = 0;
  const auto label = [](std::string_view key, int first, int second) {
    return GameMultilingualModule::GetLocalizationText(key, first, second);
  };
  // Smaller units are cut off, not rounded: 90,100 seconds are 1 day, 1 hour and 100 seconds, and
  // give 1 and 1.
  if (span.Days() >= 1) return label("txt_General_Time_001", span.Days(), span.Hours());
  if (span.Hours() >= 1) return label("txt_General_Time_002", span.Hours(), span.Minutes());
  return label("txt_General_Time_003", span.Minutes(), span.Seconds());
}
