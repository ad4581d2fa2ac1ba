// ContestModule: the player's fashion contests. Each kind has groups that come one after the other: daily ones and those of a
// weekend as soon as the last group is over, quick ones whenever their hours come. content/tables/contest has them all.
#pragma once
#include <vector>

#include "game/core/start/framework_module.h"
#include "game/events/contest/contest_mission.h"
#include "game/items/rewards/reward_module.h"

struct ContestRankItemData;

class ContestModule : public FrameworkModule {
 public:
  using Contests = std::vector<Ref<ContestMission>>;
  Event<> onChanged;  // a contest has come, gone, or stands differently

  void InitModule() override {}
  void LaterInit() override;
  void Update(float elapseSeconds, float realElapseSeconds) override;

  bool IsOpen() const;  // her level has opened them
  bool IsOpen(ContestType type) const;

  const Contests& All() const { return contests_; }
  Contests In(ContestMissionState state) const;
  Contests Past() const;  // those of the last groups in which she has walked, and has her prize
  bool HasNew() const;
  void MarkSeen(ContestType type);
  DateTime NextOpening() const;  // of any kind that is open to her; the largest date while nobody knows

  // What time has done. It goes on by itself; whoever is about to show the contests may ask for it now.
  void Tick();
  void ReportAvailable();  // analytics hear once of each that she can play
  // Grants what her row of the ranking has won, with what events add, and ends the contest. Empty when it was done before.
  RewardList Complete(ContestMission& contest, const ContestRankItemData& own, const char* button = "claim");

  bool MeetsNico() const;  // he calls until she has walked that day

  ContestGuideStep GuideStep() const;
  bool IsGuidedToRunway() const { return GuideStep() == ContestGuideStep::JoinContest; }
  void ChangeGuideStep(ContestGuideStep step);  // she never goes back

  void Save();  // all that the contests say of themselves

  void ResetForDebugging();
  void RestartForDebugging(ContestType type, int group);  // which comes at once

 private:
  void Restore();
  bool Create(ContestType type);
  bool HasOpen(ContestType type) const;
  DateTime LastEnd(ContestType type) const;
  void Clean();

  Contests contests_;
  float sinceTick_ = 0;
};
