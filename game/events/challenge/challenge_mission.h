// ChallengeMission: one day of the Look of the Day. She plays one battle after the other, each against somebody new, and
// waits a while between them. A day ends when its ranking has been seen.
#pragma once
#include <string>
#include <vector>

#include "game/events/challenge/challenge_rival.h"
#include "game/events/challenge/challenge_save_data.h"
#include "game/events/skippable_wait.h"
#include "game/events/timed_event.h"
#include "game/items/rewards/reward_module.h"

struct BattleConfig;
struct ChallengeConfig;

class ChallengeMission : public IEvent {
 public:
  explicit ChallengeMission(const ChallengeConfig& config);

  const ChallengeConfig& Config() const { return *config_; }
  const ChallengeStateData& Data() const;

  // ---- battles
  const BattleConfig& Battle(int played) const;  // the one after so many: they come round again and again
  const BattleConfig& NextBattle() const { return Battle(Data().playTimes); }
  const BattleOutcome& Outcome() const { return outcome_; }  // of the next one, decided already
  const std::string& Rival() const { return rival_; }

  void PrepareBattle();  // draws both anew
  void StartBattle();
  void RememberRival(const std::vector<std::string>& dressIds);
  const std::vector<std::string>& RivalsWore() const;  // in the last battles
  // Books it in one step: what she gets, how long she waits, her place. `tried`: how often she put on what she lacks.
  RewardList FinishBattle(int playerScore, int rivalScore, int tried);

  // ---- between them
  SkippableWait Wait() const;
  void EndWait(WaitSkip skip, const std::string& location);

  void ReportAvailable();   // analytics hear once of each battle that she can play
  void MarkSeen();          // she knows today's theme
  void MarkPlaceTipSeen();  // and how far it is to the next place
  void MarkBattleSeen();    // and that she can play on
  bool HasNewBattle() const;

  // ---- as a timed event
  std::string eventId() const override;
  GameEventType eventType() const override { return GameEventType::OOTD; }
  DateTime startTime() const override { return DateTime(Data().startTime); }
  DateTime endTime() const override { return DateTime(Data().endTime); }
  bool IsTimeUp() const;                                            // it ends when she is at home
  EventState state() const override { return EventState::Active; }  // until it is taken away
  bool IsShow() const override { return true; }
  std::string name() const override;
  std::string GetStory() const override;
  std::string GetIconPath() const override;
  std::string GetGuestPath() const override;
  CommonUIState uiState() const override;

 private:
  ChallengeStateData& Edit();

  const ChallengeConfig* config_;
  std::vector<const BattleConfig*> battles_;
  BattleOutcome outcome_;
  std::string rival_;
};
