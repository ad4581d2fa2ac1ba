// Points in time on the calendar, and spans between them, in steps of 100 nanoseconds since year 1.
//
// DateTime::Now is the device's local date and time. It comes from a replaceable source, so that a test, or
// a run with --clock, starts on any day and lets the calendar follow game time. Nothing here knows zones:
// a stored date comes back exactly as it was, and the zero date means "never".
#pragma once
#include <cstdint>
#include <string>
#include <string_view>

constexpr std::int64_t TicksPerSecond = 10'000'000;

struct TimeSpan {
  std::int64_t ticks = 0;
  static TimeSpan FromSeconds(double seconds);
  static constexpr TimeSpan FromDays(std::int64_t days) { return {days * 86400 * TicksPerSecond}; }
  static constexpr TimeSpan FromHours(std::int64_t hours) { return {hours * 3600 * TicksPerSecond}; }
  static constexpr TimeSpan FromMinutes(std::int64_t minutes) { return {minutes * 60 * TicksPerSecond}; }

  double TotalSeconds() const { return static_cast<double>(ticks) / TicksPerSecond; }
  double TotalMinutes() const { return TotalSeconds() / 60; }
  double TotalHours() const { return TotalSeconds() / 3600; }
  double TotalDays() const { return TotalSeconds() / 86400; }
  int Days() const { return static_cast<int>(ticks / TicksPerSecond / 86400); }
  int Hours() const { return static_cast<int>(ticks / TicksPerSecond / 3600 % 24); }
  int Minutes() const { return static_cast<int>(ticks / TicksPerSecond / 60 % 60); }
  int Seconds() const { return static_cast<int>(ticks / TicksPerSecond % 60); }
  friend auto operator<=>(const TimeSpan&, const TimeSpan&) = default;
};
inline TimeSpan operator+(TimeSpan a, TimeSpan b) { return {a.ticks + b.ticks}; }
inline TimeSpan operator-(TimeSpan a, TimeSpan b) { return {a.ticks - b.ticks}; }

struct DateTime {
  std::int64_t ticks = 0;

  DateTime() = default;
  explicit constexpr DateTime(std::int64_t ticks) : ticks(ticks) {}
  DateTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0);
  static constexpr DateTime Smallest() { return DateTime(0); }
  static constexpr DateTime Largest() { return DateTime(3155378975999999999); }
  static DateTime Now();  // local
  static DateTime UniversalNow();
  DateTime ToUniversal() const;  // from and to the device's zone, summer time as it was on that day
  DateTime ToLocal() const;
  static DateTime Today() { return Now().Date(); }
  static bool IsValid(int year, int month, int day);

  static void ReadZone();  // anew: she may have travelled while the game was away

  // Null brings the device's clock back. The difference of both answers is the zone.
  static void SetSource(DateTime (*localNow)());

  int Year() const;
  int Month() const;
  int Day() const;
  int DayOfYear() const;
  int DayOfWeek() const;  // 0 is Sunday
  int Hour() const { return static_cast<int>(ticks / TicksPerSecond / 3600 % 24); }
  int Minute() const { return static_cast<int>(ticks / TicksPerSecond / 60 % 60); }
  int Second() const { return static_cast<int>(ticks / TicksPerSecond % 60); }
  DateTime Date() const { return DateTime(ticks - ticks % (86400 * TicksPerSecond)); }
  DateTime AddSeconds(double seconds) const;  // held between the smallest and the largest date
  DateTime AddDays(double days) const { return AddSeconds(days * 86400); }

  // File times count from 1601; game data stores them for universal dates.
  std::int64_t ToFileTime() const { return ticks - 504911232000000000; }
  static DateTime FromFileTime(std::int64_t fileTime) { return DateTime(fileTime + 504911232000000000); }

  std::string ToString() const;  // "03/01/2026 09:00:00"
  friend auto operator<=>(const DateTime&, const DateTime&) = default;
};
inline TimeSpan operator-(DateTime a, DateTime b) { return {a.ticks - b.ticks}; }
DateTime operator+(DateTime a, TimeSpan b);
inline DateTime operator-(DateTime a, TimeSpan b) { return a + TimeSpan{-b.ticks}; }

// "2026-03-01T09:00:00.0000000"; also read with a blank in the middle, without time, fraction or zone.
bool ParseText(std::string_view text, DateTime& out);
std::string PrintText(const DateTime& value);
