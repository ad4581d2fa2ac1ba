// JsonDateTime: a date in a saved record, kept as a file time (universal, counted from 1601).
// Timer: how long an offer lasts.
#pragma once
#include <cstdint>
#include <string>

#include "engine/base/date_time.h"
#include "engine/base/enumeration.h"
#include "engine/base/record.h"

struct JsonDateTime {
  std::int64_t value = 0;
  RECORD(value)

  JsonDateTime() = default;
  JsonDateTime(DateTime local);  // a date before 1601 can't be kept: the present time is taken instead
  operator DateTime() const;     // local
};

ENUM(EShopTimerType, int, NoCountDown = 0, CountDown = 1)

class Timer {
 public:
  Timer() = default;
  Timer(int duration, JsonDateTime startDate) { SetTimer(duration, startDate); }
  void SetTimer(int duration, JsonDateTime startDate);  // seconds; without any the offer never ends

  DateTime EndDate() const;
  bool IsAvailable() const;
  std::string GetExpiredTime() const;  // "2d 5h"
  EShopTimerType GetTimerType() const { return timerType_; }

  // The two largest units of a time that is left; an expired one reads as nothing left.
  static std::string GetExpireTimeByTimeSpan(TimeSpan span);

 private:
  JsonDateTime startDate_;
  int duration_ = 0;
  EShopTimerType timerType_ = EShopTimerType::NoCountDown;
};
