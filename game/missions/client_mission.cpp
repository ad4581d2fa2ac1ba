/*
 * Carries a mission from its listing to its payout. Reads go through Data() and writes through
 * Edit(), both by the index place_. An attempt begins with Accept and ends with Finish, which
 * settles state and stars before it pays; MarkDoubled then needs the result of that same Finish.
 * MissionState keeps a pass through later replays, while CurrentMissionState follows the attempt
 * in play.
 */
#include "game/missions/client_mission.h"

#include <algorithm>

#include "engine/base/random.h"
#include "engine/base/type_info.h"
#include "game/characters/role/role_look.h"
#include "game/common/rewarded_video/rv_multiply_claim_button.h"
#include "game/core/basics/game_global_util.h"
#include "game/core/basics/number_tool.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/core/tables/settings.h"
#include "game/items/catalogue/client_config.h"
#include "game/items/catalogue/game_config_manager.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/rewards/extra_rewards.h"
#include "game/missions/clients/client_manager.h"
#include "game/missions/mission_manager.h"

REGISTER_TYPE(ClientDBData)

std::string ClientMission::Name() const {
  const std::string name = GameMultilingualModule::GetLocalizationText(config_->missionName);
  return MissionManager::IsShowMissionId ? Format("{0} {1} - {2}", name, config_->id, config_->missionIndex)
                                         : name;
}
std::string ClientMission::Description() const {
  return GameMultilingualModule::GetLocalizationText(config_->missionDescription);
}

const std::string& ClientMission::ClientId() const {
  // Both must hold: an id left in CurTestClientId changes nothing while the debug settings are
  // off.
  const bool isTested = DebugSettings::Instance().isEnabled && !ClientManager::CurTestClientId.empty();
  return isTested ? ClientManager::CurTestClientId : config_->clientId;
}

std::string ClientMission::Client() const {
  const ClientConfig* client =
      GameEntry::GetModule<GameConfigManager>().GetItemConfig<ClientConfig>(ClientId());
  return client ? client->clientRes : "";
}

bool ClientMission::IsComplete() const {
  // Asks MissionState, not CurrentMissionState: Accept sets the latter back to Incomplete for a
  // replay, and the mission would seem unpassed until it ended.
  return Data().MissionState == MissionState::Complete || Data().MissionState == MissionState::Finish;
}

const PropItemConfig_Dress* ClientMission::RewardDress() const {
  // Searches from the highest star down to the one after hers: with 1 of 3 stars it looks at star
  // 3, then star 2. Once all are won the loop doesn't run, and the answer is null.
  for (int star = config_->MostStars(); star > Data().star; --star)
    for (const RewardConfig& reward : rewards_->OfStar(star))
      if (const PropItemConfig_Dress* dress = FindDress(reward.rewardId)) return dress;
  return nullptr;
}

ClientDBData& ClientMission::Edit() {
  // Looked up anew for each call, since the list may grow and a vector that grows can move its
  // records.
  return GameEntry::GetModule<StorageManager>().Edit().missionData->clientMissiomList[place_];
}

bool ClientMission::MarkListed() {
  if (!Data().hasSendAvailable) Edit().hasSendAvailable = true;
  // Pending means that MarkPrepared came first, so this call is the later one. While the status is
  // None, the flag set above lets MarkPrepared answer true instead.
  if (Data().sendActualAvailableStatus != AnalyticsSendStatus::Pending) return false;
  Edit().sendActualAvailableStatus = AnalyticsSendStatus::Sent;
  return true;
}

bool ClientMission::MarkPrepared() {
  if (Data().sendActualAvailableStatus != AnalyticsSendStatus::None) return false;
  Edit().sendActualAvailableStatus =
      Data().hasSendAvailable ? AnalyticsSendStatus::Sent : AnalyticsSendStatus::Pending;
  return Data().hasSendAvailable;
}

void ClientMission::Accept(std::uint32_t playIndex) {
  ClientDBData& record = Edit();
  record.CurrentMissionState = MissionState::Incomplete;
  // Must stand before MissionState changes below; otherwise the first acceptance would already
  // count as a fresh start.
  record.hasSendInComplete |= record.MissionState == MissionState::Incomplete;
  // A replay stops here: playIndex and the time belong to the first acceptance and stay as they
  // were.
  if (record.MissionState != MissionState::Ready) return;
  record.MissionState = MissionState::Incomplete;
  record.changeStateTime = GameGlobalUtil::Now().ticks;
  record.playIndex = playIndex;
}

MissionResult ClientMission::Finish(int score) {
  ClientDBData& record = Edit();
  // starsBefore has to be taken before record.star is raised below, as the rewards are worked out
  // from the difference.
  MissionResult result{.score = score, .starsBefore = record.star, .stars = config_->StarsFor(score)};
  if (result.IsWin()) {
    // A failed attempt leaves MissionState alone, so a mission that was passed earlier stays
    // passed.
    record.MissionState = record.CurrentMissionState = MissionState::Complete;
    IntUtil::CountUp(record.completeNumber);
  } else if (config_->missionType == MissionType::Normal) {
    IntUtil::CountUp(record.failedCount);  // nobody counts those of herself
  }
  // Stars only go up: 1 star after an earlier 3 changes neither the count nor the time.
  if (result.stars > record.star) {
    record.star = result.stars;
    record.changeStateTime = GameGlobalUtil::Now().ticks;
  }
  record.topScore = std::max(record.topScore, score);
  // The number starts at 1 and moves on at the end, so that it and the new guid stand for the
  // attempt that comes next.
  IntUtil::CountUp(record.attempt_number);
  record.guid = NewUniqueId();

  RewardModule& rewards = GameEntry::GetModule<RewardModule>();
  // Takes the old star count from the result because record.star already holds the new one.
  result.rewards = rewards.GenerateRewards(PropSource::MissionReward,
                                           MergeReward(RewardsFor(result.stars, result.starsBefore)));
  rewards.DoReward(result.rewards);
  ExtraRewards::OnPaid(result.rewards, false);
  return result;
}

// Indexed by star - 1: doubled[0] is star1_double.
static constexpr bool ClientDBData::*doubled[] = {&ClientDBData::star1_double, &ClientDBData::star2_double,
                                                  &ClientDBData::star3_double};

void ClientMission::MarkDoubled(const MissionResult& result) {
  // Marks just the stars this attempt added: from 1 to 3 it sets doubled[1] and doubled[2], those
  // of stars 2 and 3. A replay without a gain marks nothing.
  for (int star = result.starsBefore; star < result.stars; ++star) Edit().*doubled[star] = true;
}

int ClientMission::CountOf(const RewardConfig& reward, int star) const {
  // star must be 1 to 3, or the index leaves the array. The one multiplier below serves all three
  // stars.
  const bool isDoubled =
      Data().*doubled[star - 1] && RvMultiplyUtil::RewardCanMultipliedForRv(reward.rewardId);
  return isDoubled ? rewards_->star3_Multiplication.Of(reward.count) : reward.count;
}

std::vector<RewardConfig> ClientMission::MissedPieces() const {
  std::vector<RewardConfig> missed;
  // The cap matters because OfStar gives star3 for anything above 2: a saved 4 would list those
  // pieces twice.
  for (int star = 1; star <= std::min(Data().star, 3); ++star)
    for (const RewardConfig& reward : rewards_->OfStar(star))
      if (FindDress(reward.rewardId) &&
          GameEntry::GetModule<GamePropManager>().GetItemCount(reward.rewardId) < 1)
        missed.push_back(reward);
  return missed;
}

std::vector<RewardConfig> ClientMission::RewardsFor(int stars, int before) const {
  if (stars == 0) return rewards_->failed;
  std::vector<RewardConfig> all;  // what an event lends itself to pays nothing for it
  if (config_->missionType != MissionType::EventSelfie)
    all = ExtraRewards::For({WinKind::Mission, stars, before});
  const auto add = [&](const std::vector<RewardConfig>& rewards) {
    all.insert(all.end(), rewards.begin(), rewards.end());
  };
  // Either this or the loop below adds something, not both. Before 1, now 3: the rewards of stars
  // 2 and 3. Before 3, now 2: the repeating ones.
  if (stars <= before) add(rewards_->repeating);
  for (int star = before + 1; star <= stars; ++star) add(rewards_->OfStar(star));
  return all;
}
