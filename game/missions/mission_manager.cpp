/*
 * Keeps the client missions of the player and brings the next one when none is left in play.
 * InitModule wraps each saved record in a ClientMission, and LaterInit then settles what is owed,
 * refills the group in play and fetches its assets. A play goes through Accept and Finish, and
 * Finish refills the group again. The saved record holds the truth, while missions_ holds the
 * objects over it; Add writes the record first and then lets Know wrap it.
 */
#include "game/missions/mission_manager.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/base/type_info.h"
#include "game/common/analytics/mission_attempt.h"
#include "game/common/analytics/transaction.h"
#include "game/common/asset_moments.h"
#include "game/common/deeds.h"
#include "game/common/guides.h"
#include "game/common/level/stylist_xp_control.h"
#include "game/common/mission/first_play.h"
#include "game/core/basics/game_global_util.h"
#include "game/core/basics/global_event.h"
#include "game/core/basics/number_tool.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/missions/clients/client_manager.h"
#include "game/missions/mission_analytics.h"

REGISTER_TYPE(GameMissionData)
GAME_MODULE(MissionManager)

static const GameMissionData& Record() {
  return *GameEntry::GetModule<StorageManager>().StorageData().missionData;
}
// For changes; what merely reads goes through Record().
static GameMissionData& Edit() { return *GameEntry::GetModule<StorageManager>().Edit().missionData; }
static const ClientMissionConfigJson& Tables() {
  return StaticDataService<ClientMissionConfigJson>::Instance().GameData;
}

void MissionManager::InitModule() {
  missions_.clear();
  // It pointed at one of the missions that clear() has just destroyed.
  lastPlayed_ = nullptr;
  MissionAttempt::Current() = {};  // of an earlier game in this process
  for (std::size_t i = 0; i < Record().clientMissiomList.size(); ++i) Know(i);
}

static Task<> Fetch(std::string missionId, bool onGameStart) {
  if (!co_await AssetMoments::OnMissionUnlocked(missionId, onGameStart)) co_return;
  // Looked up again by id after the wait, as InitModule may have replaced the missions meanwhile.
  if (ClientMission* mission = GameEntry::GetModule<MissionManager>().Find(missionId))
    AnalyticsMission::OnPrepared(*mission);
}

static void FetchAhead(bool onGameStart) {
  for (const std::string& id : Record().curGroup) Fetch(id, onGameStart).Forget();
}

// An update may move a piece to another star.
void MissionManager::GiveMissedPieces() {
  for (const auto& mission : missions_)
    if (const std::vector<RewardConfig> missed = mission->MissedPieces(); !missed.empty())
      Give(GameEntry::GetModule<RewardModule>().GenerateRewards(PropSource::MissionReward, missed),
           {.reason = "mission_passed", .mission = mission->Config().id});
}

void MissionManager::LaterInit() {
  GiveMissedPieces();
  // This has to come before FetchAhead, which goes through curGroup and would miss a mission added
  // afterwards.
  Generate();
  FetchAhead(true);
  // While the first play is still to come, its mission is left open for it. Otherwise that mission
  // is finished here without being played.
  if (Guides::IsFirstPlayDue()) return;
  if (!FinishFirstPlay().empty())
    GameEntry::GetModule<StylistXpControl>().MarkShown();  // she played nothing that the home could celebrate
}

// Finishes the mission of index 0 with a score of 0 if it is still open, and returns its rewards.
// An empty list means there was nothing to finish.
RewardList FinishFirstPlay() {
  MissionManager& missions = GameEntry::GetModule<MissionManager>();
  for (ClientMission* mission : missions.Missions())
    if (mission->Config().missionIndex == 0 && !mission->IsComplete())
      return missions.Finish(*mission, 0).rewards;
  return {};
}

void MissionManager::Know(std::size_t record) {
  // Static, so that a reference to it stays valid after this call, for missions without a row of
  // rewards.
  static const ClientMissionRewardConfig none;
  const std::string& id = Record().clientMissiomList[record].configId;
  const ClientMissionConfig* config = Tables().clientMissionConfig.Find(id);
  // The record stays in the save without an object, so positions in missions_ and in the saved
  // list can differ.
  if (!config) return LogWarning("There is no mission {0} any more; its record is kept", id);
  const ClientMissionRewardConfig* rewards = Tables().clientMissionRewardConfig.Find(id);
  // The mission is given its record by position. Records are therefore appended and not taken out
  // or sorted, or later missions would be bound to the wrong one.
  missions_.push_back(std::make_unique<ClientMission>(*config, rewards ? *rewards : none,
                                                      Record().clientMissiomList, record));
}

// Also null for an id whose record is saved but whose config is gone; Generate relies on this to
// drop it.
ClientMission* MissionManager::Find(std::string_view configId) const {
  for (const auto& mission : missions_)
    if (mission->Config().id == configId) return mission.get();
  return nullptr;
}

// What is passed leaves play, and so does what nobody knows any more: she would wait for it forever. When nothing
// is left there, the next row of the chain comes that never came before.
void MissionManager::Generate() {
  GameMissionData& record = Edit();
  // Passed missions are counted as they leave the group, so each leaving counts once. The mission
  // of index 0 raises completeCount but not clientMissionCompleteCount, which PassedCount returns.
  // An unknown id leaves uncounted.
  std::erase_if(record.curGroup, [&](const std::string& id) {
    const ClientMission* mission = Find(id);
    if (!mission) return true;
    if (!mission->IsComplete()) return false;
    IntUtil::CountUp(record.completeCount);
    if (mission->Config().missionIndex > 0) IntUtil::CountUp(record.clientMissionCompleteCount);
    return true;
  });
  // One mission still in play is enough to hold back the next.
  if (!record.curGroup.empty()) return;
  while (!record.fillList.empty()) {
    // Copied, because erasing the front would leave a reference to it dangling. An id that Add
    // doesn't know is used up, and the next one is tried.
    const std::string id = record.fillList.front();
    record.fillList.erase(record.fillList.begin());
    if (Add(id)) return;
  }
  // The lowest missionIndex without a mission wins: of 1, 2 and 5, with 1 and 2 already known, it
  // is 5. Passed missions stay in missions_, so they don't come again. When every row is known,
  // the group stays empty.
  const ClientMissionConfig* next = nullptr;
  for (const auto& [id, config] : Tables().clientMissionConfig)
    if (!Find(id) && (!next || config.missionIndex < next->missionIndex)) next = &config;
  if (next) Add(next->id);
}

bool MissionManager::Add(const std::string& configId) {
  const ClientMissionConfig* config = Tables().clientMissionConfig.Find(configId);
  if (!config) return false;
  GameMissionData& record = Edit();
  // The counter is raised first, and the list of unseen missions below takes the same number: from
  // 7 both get 8.
  record.clientMissiomList.push_back({.uId = ++record.MissionGenerateId,
                                      .configId = configId,
                                      .guid = NewUniqueId(),
                                      .MissionState = MissionState::Ready,
                                      .changeStateTime = GameGlobalUtil::Now().ticks});
  record.curGroup.push_back(configId);
  GameEntry::GetModule<StorageManager>().Edit().activityData->missionRedIds.push_back(
      std::to_string(record.MissionGenerateId));
  // Who owns a client has met her.
  GamePropManager& props = GameEntry::GetModule<GamePropManager>();
  // Set just when she has none, so that a count already there isn't overwritten.
  if (props.GetItemCount(config->clientId) < 1) props.SetItem(config->clientId, 1, 1);
  // Know reads the record at this position, so it can run only after the push_back above.
  Know(record.clientMissiomList.size() - 1);
  return true;
}

std::vector<ClientMission*> MissionManager::Missions() const {
  std::vector<ClientMission*> sorted;
  for (const auto& mission : missions_) sorted.push_back(mission.get());
  // Of those that are alike the one comes first that she had last; what is done stands as it came.
  const auto rank = [](const ClientMission* mission) {
    // The smaller tuple comes first: ready, then begun, then the rest. Within a state fewer stars
    // go first, and at equal stars the later changeStateTime, which is why it is negated.
    const ClientDBData& saved = mission->Data();
    const int state = saved.MissionState == MissionState::Ready        ? 1
                      : saved.MissionState == MissionState::Incomplete ? 2
                                                                       : 3;
    // Done missions all get 3 in the middle and go by index from high to low, so 9 stands before
    // 4. The cast gives both branches the same tuple type.
    return mission->IsDone() ? std::tuple(state, 3, std::int64_t(-mission->Config().missionIndex))
                             : std::tuple(state, saved.star, -saved.changeStateTime);
  };
  std::ranges::stable_sort(sorted, {}, rank);
  return sorted;
}

void MissionManager::Accept(ClientMission& mission) {
  lastPlayed_ = Find(mission.Config().id);  // an event takes its own away again
  // Read before Accept, which may change the state. Only a first start takes a new playIndex; a
  // later one passes 0 and leaves the counter alone.
  const bool isNew = mission.Data().MissionState == MissionState::Ready;
  mission.Accept(isNew ? ++Edit().playIndex : 0);
}

MissionResult MissionManager::Finish(ClientMission& mission, int score) {
  const MissionResult result = mission.Finish(score);
  // Sent after a loss as well. A win adds a second event: with the client's id for a Normal
  // mission, without one for other types.
  GlobalEvent::DispatchEvent(EEventMisType::CompleteStarMission, result.stars);
  if (result.IsWin() && mission.Config().missionType == MissionType::Normal)
    GlobalEvent::DispatchEvent(EEventMisType::CompleteClientMission, mission.ClientId());
  else if (result.IsWin())
    GlobalEvent::DispatchEvent(EEventMisType::CompleteAnyClientMission);
  // The passed mission leaves the group and the next one enters, so the fetch after it already
  // finds the new one.
  Generate();
  FetchAhead(false);
  return result;
}

// Maps the id of each prize that fits at least one wish to the client who gives it. The mission's
// own prize is left out, and so are missions without a dress to win. If two missions offer the
// same piece, the later one in missions_ stands.
Dict<std::string, std::string> MissionManager::PrizesFor(const ClientMission& mission) const {
  Dict<std::string, std::string> prizes;
  const std::vector<RequirementConfig> wishes = mission.Config().Requirements();
  for (const auto& other : missions_) {
    const PropItemConfig_Dress* prize = other.get() == &mission ? nullptr : other->RewardDress();
    if (prize && std::ranges::any_of(wishes, [&](const auto& wish) { return wish.IsFit(*prize); }))
      prizes[prize->id] = other->Client();
  }
  return prizes;
}

ClientMission* MissionManager::GiverOf(std::string_view prize) const {
  for (const auto& mission : missions_)
    if (const PropItemConfig_Dress* dress = mission->RewardDress(); dress && dress->id == prize)
      return mission.get();
  return nullptr;
}

int MissionManager::PassedCount() const { return Record().clientMissionCompleteCount; }

// Goes through the table and not through missions_, so missions that haven't come yet count with
// all their stars. One of 3 stars with 1 won and another of 3 not yet begun make 2 missions and 5
// stars.
MissionManager::Left MissionManager::WhatIsLeft() const {
  Left left;
  for (const auto& [id, config] : Tables().clientMissionConfig) {
    const ClientMission* mission = Find(id);
    const int stars = config.MostStars() - (mission ? mission->Data().star : 0);
    if (stars < 1) continue;
    ++left.missions;
    left.stars += stars;
  }
  return left;
}

// An empty group means this because Generate refills it as long as the table has an unknown row;
// the answer holds once Generate has run.
bool MissionManager::IsAllMissionComplete() const { return Record().curGroup.empty(); }

bool MissionManager::IsAnyNew() const {
  return !GameEntry::GetModule<StorageManager>().StorageData().activityData->missionRedIds.empty();
}

void MissionManager::MarkSeen() {
  // Asked first, so that a visit with nothing new doesn't open the save for a change.
  if (IsAnyNew()) GameEntry::GetModule<StorageManager>().Edit().activityData->missionRedIds.clear();
}

bool MissionManager::IsPlayedMissionType(MissionType type) const {
  return std::ranges::find(Record().playedMissionType, type) != Record().playedMissionType.end();
}

void MissionManager::AddPlayedMissionType(MissionType type) {
  // Each type is kept once, however often it is played.
  if (!IsPlayedMissionType(type)) Edit().playedMissionType.push_back(type);
}

bool MissionManager::IsPopedMission(const std::string& configId) const {
  return std::ranges::find(Record().conditionalPopedList, configId) != Record().conditionalPopedList.end();
}
void MissionManager::AddPopedMission(const std::string& configId) {
  Edit().conditionalPopedList.push_back(configId);
}
