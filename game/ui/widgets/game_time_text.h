// GameTimeText: a countdown. It writes the time that is left onto a text, at most once a second.
//
//   time->OnTimeEndAction = [=] { Close(); };
//   time->SetCountDown(event.endTime);        // by the game's calendar
//   time->SetCountDown(endSeconds, true);     // by the seconds since the start; false: by game time
#pragma once
#include <functional>

#include "engine/base/date_time.h"
#include "engine/base/enumeration.h"
#include "engine/scene/component.h"

class Text;

class GameTimeText : public Component {
 public:
  enum class TimeMode { SystemTime, GameTime, RealTime };

  Ref<Text> m_TimeText;         // the one beside it when none is named
  bool compactDisplay = false;  // in the last minute only seconds
  float repeatTime = 1;
  std::function<void()> OnTimeEndAction;
  std::function<void(TimeSpan)> OnTimeUpdateAction;
  bool InCountDown = false;

  void SetCountDown(DateTime endTime);
  void SetCountDown(float endTime, bool realTime);
  TimeSpan RemainingTime() const;
  void SetTimeText(TimeSpan timeSpan);
  void InitTimeValue();  // the next tick writes the text anew
  void MarkTimeMode(TimeMode mode) { timeMode_ = mode; }
  COMPONENT(Component, m_TimeText, compactDisplay, repeatTime)

 protected:
  void OnCreated() override;
  void OnUpdate() override;

 private:
  void Begin();
  void UpdateTime();

  TimeMode timeMode_ = TimeMode::SystemTime;
  DateTime endTime_;
  float endGameTime_ = 0;
  double nextTick_ = 0;
  int days_ = -1, hours_ = -1, minutes_ = -1, seconds_ = -1;  // as shown
};
