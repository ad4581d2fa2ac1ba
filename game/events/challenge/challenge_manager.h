// ChallengeManager: the Look of the Day. Every morning it opens a day with the next theme (challenge_mission.h), and when that
// is over, its ranking waits for the player. A day without a win just ends.
#pragma once
#include <memory>

#include "game/core/start/framework_module.h"
#include "game/events/challenge/challenge_mission.h"
#include "game/events/event_control.h"

class ChallengeManager : public FrameworkModule, public IEventControl {
 public:
  void InitModule() override {}
  void LaterInit() override;

  bool IsOpen() const;  // her level has opened it
  ChallengeMission* Current() const { return current_.get(); }
  bool HasRanking() const;  // of a day that is over
  // Grants what her place has won, and ends the day; the next one begins.
  RewardList Complete();
  bool HasPlayed() const;  // a battle, ever

  // Asked whenever she comes home: whether a banner may tell that she can play. Once for each battle that she has waited for,
  // and on her second way home in the first session of a day.
  bool TakeBanner();

  // While one lives, no day ends: she is in the middle of a battle.
  struct Playing {
    Playing();
    ~Playing();
    Playing(const Playing&) = delete;
  };

  void ResetForDebugging();

  IEvent* BaseEvent() const override { return current_.get(); }
  bool CheckGenerateEvent() override;
  int LastIndex() const override;

 private:
  void EndDay();
  void Restore();
  bool Begin();

  std::unique_ptr<ChallengeMission> current_;
  int playing_ = 0;
  int returns_ = 0;            // to her home, in this session
  bool isFirstToday_ = false;  // this session
  int battlesAtStart_ = 0;     // of it
  bool isLevelNew_ = false;    // since she was last home
};
