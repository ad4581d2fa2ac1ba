/*
 * Counts down to an end time and writes what is left on a text. Both SetCountDown methods store
 * the end and its clock, and Begin shows the first value at once. From then on OnUpdate calls
 * UpdateTime at each tick, which reports the remaining time, writes it and ends the countdown at
 * zero. The parts last shown are kept, so that an unchanged text is not built again.
 */
#include "game/ui/widgets/game_time_text.h"

#include "engine/base/clock.h"
#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/text.h"
#include "game/core/basics/game_global_util.h"
#include "game/core/tables/multilingual_module.h"

REGISTER_TYPE(GameTimeText)

void GameTimeText::OnCreated() {
  if (!m_TimeText) m_TimeText = Owner()->Get<Text>();
}
void GameTimeText::OnUpdate() {
  const double now = FrameClock::Current().time;
  if (!InCountDown || now < nextTick_) return;
  // With nextTick_ at 10 and a repeatTime of 1, a frame at 10.02 sets 11, so the delay does not
  // add up. A frame at 25 sets 25 instead of making up for each missed tick.
  nextTick_ = std::max(nextTick_ + repeatTime, now);  // at an even pace, also when it was away for a while
  UpdateTime();
}

void GameTimeText::SetCountDown(DateTime endTime) {
  endTime_ = endTime;
  timeMode_ = TimeMode::SystemTime;
  Begin();
}
void GameTimeText::SetCountDown(float endTime, bool realTime) {
  endGameTime_ = endTime;
  timeMode_ = realTime ? TimeMode::RealTime : TimeMode::GameTime;
  Begin();
}

void GameTimeText::Begin() {
  if (!m_TimeText) m_TimeText = Owner()->Get<Text>();  // it may begin before it is first shown
  InCountDown = true;
  // No part of a real time is -1, so the comparisons in SetTimeText fail and the first text is
  // written.
  InitTimeValue();
  // Calls no action: a countdown that is over already ends in a later OnUpdate.
  SetTimeText(RemainingTime());
}

void GameTimeText::InitTimeValue() { days_ = hours_ = minutes_ = seconds_ = -1; }

TimeSpan GameTimeText::RemainingTime() const {
  const FrameClock& clock = FrameClock::Current();
  if (timeMode_ == TimeMode::SystemTime) return endTime_ - GameGlobalUtil::Now();
  // endGameTime_ is a point on the clock, not a duration: an end of 160 at clock time 100 leaves
  // 60 seconds.
  return TimeSpan::FromSeconds(endGameTime_ -
                               (timeMode_ == TimeMode::RealTime ? clock.realTime : clock.time));
}

void GameTimeText::UpdateTime() {
  const TimeSpan remaining = RemainingTime();
  if (OnTimeUpdateAction) OnTimeUpdateAction(remaining);
  SetTimeText(remaining);
  if (remaining.TotalSeconds() > 0) return;
  // Cleared before the end action runs, so that the action can start a new countdown and have it
  // go on.
  InCountDown = false;
  // Calls a copy, so the action may replace OnTimeEndAction while it is running.
  if (const auto end = OnTimeEndAction) end();
}

void GameTimeText::SetTimeText(TimeSpan timeSpan) {
  if (timeSpan.TotalSeconds() < 0) timeSpan = {};
  const int days = timeSpan.Days(), hours = timeSpan.Hours(), minutes = timeSpan.Minutes(),
            seconds = timeSpan.Seconds();
  const auto text = [](const char* key, const auto&... parts) {
    return GameMultilingualModule::GetLocalizationText(key, parts...);
  };
  std::string shown;
  if (days >= 1) {
    // Compares just the two parts that this text shows; minutes and seconds may change without a
    // new text.
    if (days == days_ && hours == hours_) return;
    shown = text("txt_General_Time_001", days, hours);
  } else if (hours >= 1) {
    if (hours == hours_ && minutes == minutes_) return;
    shown = text("txt_General_Time_002", hours, minutes);
  } else {
    if (seconds == seconds_ && minutes == minutes_) return;
    shown = compactDisplay && minutes == 0 ? text("txt_General_Time_004", seconds)
                                           : text("txt_General_Time_003", minutes, seconds);
  }
  if (m_TimeText) m_TimeText->SetText(shown);
  days_ = days, hours_ = hours, minutes_ = minutes, seconds_ = seconds;
}
