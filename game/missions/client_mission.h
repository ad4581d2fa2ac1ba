// ClientMission: what a client wants, how far the player has come with it, and what she gets for it.
#pragma once
#include <cstdint>

#include "game/items/rewards/reward_module.h"
#include "game/missions/client_mission_config.h"
#include "game/missions/states/mission_state.h"

ENUM(AnalyticsSendStatus, int, None = 0, Pending = 1, Sent = 2)

struct ClientDBData {  // as it is saved
  std::uint32_t uId = 0;
  std::string configId, guid;   // guid: of the present attempt
  std::uint32_t playIndex = 0;  // its place among all that were accepted; 0: not yet
  ::MissionState MissionState = ::MissionState::None, CurrentMissionState = ::MissionState::None;
  std::int64_t changeStateTime = 0;
  int attempt_number = 1, completeNumber = 0, failedCount = 0;
  int star = 0, topScore = 0;
  bool star1_double = false, star2_double = false, star3_double = false;  // multiplied by a video
  bool hasSendAvailable = false;                                          // it has been listed
  bool hasSendInComplete = false;  // it was begun anew after she had left it; for other builds
  AnalyticsSendStatus sendActualAvailableStatus = AnalyticsSendStatus::None;  // Pending: here, but not listed
  SAVED_RECORD(uId, configId, guid, playIndex, MissionState, CurrentMissionState, changeStateTime,
               attempt_number, completeNumber, failedCount, star, topScore, star1_double, star2_double,
               star3_double, hasSendAvailable, hasSendInComplete, sendActualAvailableStatus)
};

struct MissionResult {
  int score = 0;
  int starsBefore = 0, stars = 0;  // of this attempt; 0: failed
  RewardList rewards;              // already hers
  bool IsWin() const { return stars > 0; }
};

class ClientMission {
 public:
  virtual ~ClientMission() = default;
  // `records` may grow, and must outlive it.
  ClientMission(const ClientMissionConfig& config, const ClientMissionRewardConfig& rewards,
                const std::vector<ClientDBData>& records, std::size_t place)
      : config_(&config), rewards_(&rewards), records_(&records), place_(place) {}

  const ClientMissionConfig& Config() const { return *config_; }
  const ClientMissionRewardConfig& Rewards() const { return *rewards_; }
  const ClientDBData& Data() const { return (*records_)[place_]; }
  std::string Name() const;
  std::string Description() const;
  const std::string& ClientId() const;
  std::string Client() const;  // the person who stands on the stage
  // The collection that she may wear for it.
  const std::string& Lent() const { return config_->providedCollectionID; }

  bool IsComplete() const;  // passed at least once
  bool IsDone() const { return Data().star >= config_->MostStars(); }
  int CountOf(const RewardConfig& reward, int star) const;  // with what a video has made of it
  // Pieces to wear that her stars are worth and that she doesn't have: they moved there after she had won those stars.
  std::vector<RewardConfig> MissedPieces() const;
  // The first piece to wear among the rewards that are still to be won; null when there is none.
  const PropItemConfig_Dress* RewardDress() const;

  // It is there for her once it is listed and all its assets are here. The later of both answers true, once.
  bool MarkListed();
  bool MarkPrepared();
  void Accept(std::uint32_t playIndex);
  // Stars, state and rewards of an attempt, in one step.
  MissionResult Finish(int score);
  void MarkDoubled(const MissionResult& result);  // a video has doubled what she got for its stars

 protected:
  virtual ClientDBData& Edit();
  std::size_t Place() const { return place_; }  // of its record

 private:
  std::vector<RewardConfig> RewardsFor(int stars, int before) const;

  const ClientMissionConfig* config_;
  const ClientMissionRewardConfig* rewards_;
  const std::vector<ClientDBData>* records_;
  std::size_t place_;
};
