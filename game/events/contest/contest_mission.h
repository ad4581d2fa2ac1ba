// ContestMission: one fashion contest of the player. Until it ends she may dress herself and walk the runway once; then others
// vote, and after that her place waits for her.
//
//   Ready -> InVoting (she has walked) -> Complete (the votes are in) -> Over (she has her prize)
//   Ready -> Over (it has ended without her)
#pragma once
#include "engine/base/event.h"
#include "engine/base/ref.h"
#include "game/events/contest/contest_save_data.h"
#include "game/items/rewards/reward_config.h"

class ContestMission : public Object {
 public:
  // `data` is its own: the module writes it into the player's document.
  ContestMission(const ContestConfig& config, ContestItemSaveData data);

  const ContestConfig& Config() const { return config_; }
  const ContestItemSaveData& Data() const { return data_; }
  template <class Edit>
  void Change(Edit edit) {  // [](ContestItemSaveData& data) { data.isNew = false; }
    edit(data_);
    Save();
  }

  static inline bool isIdShown = false;  // for testers, behind its name

  std::string Name() const;
  std::string Description() const;
  std::string Place() const;  // its evening, and the woman before it
  std::string Guest() const;
  ContestType Type() const { return config_.contestType; }
  ContestMissionState State() const { return data_.state; }
  bool HasWalked() const { return data_.voteEnd > 0; }
  DateTime VoteEnd() const { return DateTime(data_.voteEnd); }
  DateTime End() const;  // of what goes on now: the contest, or the vote

  // She has walked. In one step it takes the energy and lets the vote begin; false when it was too late.
  bool Submit(const std::string& pose, std::vector<std::string> look = {});
  void BeginVote(const std::string& pose);
  // What time has done to it: true when something has changed.
  bool Tick(DateTime now);
  void Finish();  // her prize is hers

  // While one lives, the contest doesn't end: she is dressing for it.
  struct Playing {
    explicit Playing(Ref<ContestMission> contest) : contest(std::move(contest)) { ++this->contest->playing_; }
    Playing(const Playing&) = delete;
    ~Playing() { --contest->playing_; }
    Ref<ContestMission> contest;
  };

 private:
  bool JudgeMoments();
  void Save();

  ContestConfig config_;
  ContestItemSaveData data_;
  int playing_ = 0;
};
