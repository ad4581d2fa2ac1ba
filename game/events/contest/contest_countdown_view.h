// How long a contest goes on, or its vote; and how long it is until the next one.
#pragma once
#include "game/events/contest/contest_mission.h"

class Text;

class ContestCountdownView : public Component {
 public:
  Ref<Text> downTime;
  void Follow(Ref<ContestMission> contest);  // it hides once nothing is left to wait for
  COMPONENT(Component, downTime)

 protected:
  void OnUpdate() override;

 private:
  Ref<ContestMission> contest_;
};

class ContestMissionEmptyItem : public Component {  // nothing is open: Nico puts up the next stage
 public:
  Ref<Text> m_TxtMsg;
  void Follow(DateTime nextOpening);
  void ShowLocked(int level);  // that opens the contests
  COMPONENT(Component, m_TxtMsg)

 protected:
  void OnUpdate() override;

 private:
  DateTime end_;
};
