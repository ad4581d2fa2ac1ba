/*
 * Turns ticks since year 1 into calendar fields, text and local time, and back. The calendar
 * itself is left to std::chrono, whose days count from 1970, so DaysTo1970 is added or taken away
 * at each crossing. Now and UniversalNow ask the replaceable source when one is set, otherwise the
 * system clock.
 */
#include "engine/base/date_time.h"

#include <algorithm>
#include <chrono>
#include <cmath>
#include <cstdio>
#include <ctime>

#include "engine/base/text.h"

using std::chrono::days;
using std::chrono::sys_days;
using std::chrono::year_month_day;

constexpr std::int64_t TicksPerDay = 86400 * TicksPerSecond;
constexpr std::int64_t DaysTo1970 = 719162;  // from the first day of year 1
constexpr std::int64_t TicksTo1970 = DaysTo1970 * TicksPerDay;

TimeSpan TimeSpan::FromSeconds(double seconds) {
  const double ticks = seconds * TicksPerSecond;
  if (std::isnan(ticks)) return {};
  // A double beyond 64 bits must not be cast, so it is held just inside the limit of about
  // 9.22e18.
  return {static_cast<std::int64_t>(std::clamp(ticks, -9.2e18, 9.2e18))};
}

static year_month_day Calendar(const DateTime& time) {
  return sys_days(days(time.ticks / TicksPerDay - DaysTo1970));
}

bool DateTime::IsValid(int year, int month, int day) {
  if (year < 1 || year > 9999 || month < 1 || day < 1) return false;
  return year_month_day(std::chrono::year(year), std::chrono::month(month), std::chrono::day(day)).ok();
}

DateTime::DateTime(int year, int month, int day, int hour, int minute, int second) {
  const year_month_day date{std::chrono::year(year), std::chrono::month(month), std::chrono::day(day)};
  ticks = (sys_days(date).time_since_epoch().count() + DaysTo1970) * TicksPerDay +
          (hour * 3600ll + minute * 60 + second) * TicksPerSecond;
}

static DateTime (*source)() = nullptr;
void DateTime::SetSource(DateTime (*localNow)()) { source = localNow; }

static DateTime DeviceUniversalTime() {
  const auto sinceEpoch = std::chrono::system_clock::now().time_since_epoch();
  return DateTime(TicksTo1970 +
                  std::chrono::duration_cast<std::chrono::nanoseconds>(sinceEpoch).count() / 100);
}

void DateTime::ReadZone() { tzset(); }

DateTime DateTime::ToLocal() const {
  const std::time_t seconds = (ticks - TicksTo1970) / TicksPerSecond;
  std::tm local{};
  localtime_r(&seconds, &local);
  // The offset is in seconds east of universal time at that moment: 3600 adds an hour. Added to
  // the ticks themselves, it leaves the fraction of the second as it was.
  return DateTime(ticks + local.tm_gmtoff * TicksPerSecond);
}

DateTime DateTime::ToUniversal() const {
  std::tm local{};
  local.tm_year = Year() - 1900;
  local.tm_mon = Month() - 1;
  local.tm_mday = Day();
  local.tm_hour = Hour();
  local.tm_min = Minute();
  local.tm_sec = Second();
  local.tm_isdst = -1;  // it finds out
  // Called for what it fills in: afterwards local holds the offset of that day. Its result isn't
  // needed, as it lacks the fraction of the second.
  std::mktime(&local);
  return DateTime(ticks - local.tm_gmtoff * TicksPerSecond);
}

DateTime DateTime::Now() { return source ? source() : DeviceUniversalTime().ToLocal(); }
DateTime DateTime::UniversalNow() { return source ? source().ToUniversal() : DeviceUniversalTime(); }

int DateTime::Year() const { return int(Calendar(*this).year()); }
int DateTime::Month() const { return static_cast<int>(unsigned(Calendar(*this).month())); }
int DateTime::Day() const { return static_cast<int>(unsigned(Calendar(*this).day())); }
int DateTime::DayOfYear() const {
  return static_cast<int>((ticks - DateTime(Year(), 1, 1).ticks) / TicksPerDay) + 1;
}
// Day 0 was a Monday, hence the 1: for 1970-01-01, (719162 + 1) % 7 = 4, a Thursday.
int DateTime::DayOfWeek() const { return static_cast<int>((ticks / TicksPerDay + 1) % 7); }

DateTime operator+(DateTime a, TimeSpan b) {
  std::int64_t sum;
  // A sum beyond 64 bits goes to the end it was heading for; one that merely leaves the calendar
  // is held by the clamp below.
  if (__builtin_add_overflow(a.ticks, b.ticks, &sum)) sum = b.ticks > 0 ? DateTime::Largest().ticks : 0;
  return DateTime(std::clamp<std::int64_t>(sum, 0, DateTime::Largest().ticks));
}
DateTime DateTime::AddSeconds(double seconds) const { return *this + TimeSpan::FromSeconds(seconds); }

std::string DateTime::ToString() const {
  return Format("{0:00}/{1:00}/{2:0000} {3:00}:{4:00}:{5:00}", Month(), Day(), Year(), Hour(), Minute(),
                Second());
}

std::string PrintText(const DateTime& v) {
  // Seven digits of fraction are whole ticks, so ParseText gets the same value back.
  return Format("{0:0000}-{1:00}-{2:00}T{3:00}:{4:00}:{5:00}.{6:0000000}", v.Year(), v.Month(), v.Day(),
                v.Hour(), v.Minute(), v.Second(), v.ticks % TicksPerSecond);
}

bool ParseText(std::string_view text, DateTime& out) {
  const std::string line(Trim(text));
  int year, month, day, hour = 0, minute = 0, second = 0, length = 0;
  // %n stores how far the reading came and isn't counted in the result, so 3 means a whole date.
  if (std::sscanf(line.c_str(), "%4d-%2d-%2d%n", &year, &month, &day, &length) < 3) return false;
  if (!DateTime::IsValid(year, month, day)) return false;
  std::int64_t fraction = 0;
  std::string_view rest = std::string_view(line).substr(length);
  if (!rest.empty()) {
    int timeLength = 0;
    if (rest[0] != 'T' && rest[0] != ' ') return false;
    if (std::sscanf(rest.data() + 1, "%2d:%2d%n", &hour, &minute, &timeLength) < 2) return false;
    rest.remove_prefix(1 + timeLength);
    if (std::sscanf(rest.data(), ":%2d%n", &second, &timeLength) == 1) rest.remove_prefix(timeLength);
    // %2d also takes a sign, so "-5" would come this far.
    if (hour < 0 || hour > 23 || minute < 0 || minute > 59 || second < 0 || second > 59) return false;
    if (rest.starts_with('.')) {
      // The first digit is worth 1,000,000 ticks: ".25" gives 2,000,000 + 500,000. After seven
      // digits the unit is 0, and further ones are read without effect.
      std::int64_t unit = TicksPerSecond / 10;
      for (rest.remove_prefix(1); !rest.empty() && rest[0] >= '0' && rest[0] <= '9'; rest.remove_prefix(1)) {
        fraction += (rest[0] - '0') * unit;
        unit /= 10;
      }
    }
    // A zone may follow; the date means the local day it was written on.
    if (!rest.empty() && rest[0] != 'Z' && rest[0] != '+' && rest[0] != '-') return false;
  }
  // Written only here, so a refused text leaves the caller's value alone. A zone shifts nothing:
  // 09:00+02:00 stays 09:00.
  out = DateTime(year, month, day, hour, minute, second);
  out.ticks += fraction;
  return true;
}
