// ZurizadaDay: one day of What I wear today. A theme asks for three looks, from morning to evening. Each has a target, what
// has won rests, and between two looks she waits a while.
#pragma once
#include <string>
#include <vector>

#include "game/events/timed_event.h"
#include "game/items/rewards/reward_module.h"
#include "game/missions/client_mission_config.h"
#include "game/photo/zurizada/zurizada_config.h"
#include "game/photo/zurizada/zurizada_save_data.h"

struct ZurizadaResult {
  int round = 1, score = 0, target = 0;
  bool isWin = false, isLast = false;  // isLast: the day is complete with it
  RewardList rewards;                  // already hers
};

class ZurizadaDay : public IEvent {
 public:
  explicit ZurizadaDay(std::string theme);
  const ZurizadaItemEventBean& Data() const;

  // ---- rounds, from 1
  int RoundCount() const { return int(rounds_.size()); }
  int CurrentRound() const { return Data().roundIndex; }
  bool IsComplete() const { return CurrentRound() > RoundCount(); }
  int Target(int round) const;
  const ZurizadaEventConfig& Round(int round) const;  // after the last one it is the last
  RewardConfig PrizeOf(int round) const;              // what she has won with it, or can
  ClientMissionConfig AsMission() const;              // what the present round asks for
  Dict<std::string, int> RestingClothes() const;

  void ReportAvailable();  // analytics hear once of each round that she can play
  void StartRound(bool isAtOnce = false);  // after the last one, without going home
  // Books it in one step: what she gets, what rests, how long she waits, which round comes next.
  ZurizadaResult FinishRound(int score, const std::vector<std::string>& worn);

  // ---- between them
  SkippableWait Wait() const;
  void EndWait(WaitSkip skip, const std::string& location);

  // ---- as a timed event
  std::string eventId() const override { return theme_; }
  GameEventType eventType() const override { return GameEventType::Zurizada; }
  DateTime startTime() const override { return DateTime(Data().startTime); }
  DateTime endTime() const override { return DateTime(Data().endTime); }
  bool IsTimeUp() const;                                            // it ends when she is at home
  EventState state() const override { return EventState::Active; }  // until it is taken away
  bool IsShow() const override { return true; }
  std::string name() const override;
  std::string GetStory() const override;
  std::string GetIconPath() const override { return "pictures/wiw_day"; }
  CommonUIState uiState() const override;

 private:
  const std::string theme_;
  const ZurizadaTheme rounds_;
};
