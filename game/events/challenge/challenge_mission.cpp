/*
 * Carries out the battles of one day on its saved record: PrepareBattle draws the outcome and the
 * rival, StartBattle marks the battle as in progress, and FinishBattle pays, books the scores,
 * sets the wait and unlocks the next one. The object itself holds only the theme, its battles and
 * what was drawn; the rest is read from the save at each call, so it can be used only while
 * stateData exists. FinishBattle leaves the drawn outcome and rival as they are, so PrepareBattle
 * has to run again before the next battle.
 */
#include "game/events/challenge/challenge_mission.h"

#include "engine/base/random.h"
#include "engine/base/type_info.h"
#include "game/assets/game/game_asset_util.h"
#include "game/common/asset_moments.h"
#include "game/common/deeds.h"
#include "game/core/basics/game_global_util.h"
#include "game/core/basics/global_event.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/events/activity_manager.h"
#include "game/events/challenge/challenge_analytics.h"
#include "game/events/challenge/challenge_ranking.h"
#include "game/events/challenge/challenge_tables.h"
#include "game/events/resting_clothes.h"
#include "game/events/rival_names.h"
#include "game/items/rewards/extra_rewards.h"

static ChallengeSaveData& EditAll() {
  return *GameEntry::GetModule<StorageManager>().Edit().challengeSaveData;
}
static const ChallengeSaveData& ReadAll() {
  return *GameEntry::GetModule<StorageManager>().StorageData().challengeSaveData;
}

ChallengeMission::ChallengeMission(const ChallengeConfig& config)
    : config_(&config), battles_(ChallengeTables::Get().BattlesOf(config.id)) {}

const ChallengeStateData& ChallengeMission::Data() const { return *ReadAll().stateData; }
ChallengeStateData& ChallengeMission::Edit() { return *EditAll().stateData; }

// ---- battles

const BattleConfig& ChallengeMission::Battle(int played) const {
  // Starts over at the end of the list: with 4 battles, 6 played gives entry 2. A negative count
  // is taken as 0, as the cast would turn it into a huge number. The list must not be empty, or
  // the modulo divides by zero.
  return *battles_[std::size_t(std::max(played, 0)) % battles_.size()];
}

void ChallengeMission::PrepareBattle() {
  outcome_ = ChallengeRival::Decide(config_->index, Data().playTimes, ReadAll().totalBattleCount);
  rival_ = RivalNames().Next();
}

// Battles are numbered from 1, unlike their places in the vector. Null if there is no record of
// that number.
static ChallengeBattleStateData* RecordOf(ChallengeStateData& day, int number) {
  for (ChallengeBattleStateData& battle : day.battles)
    if (battle.index == number) return &battle;
  return nullptr;
}

void ChallengeMission::StartBattle() {
  GameEntry::GetModule<ActivityManager>().ClearNotificationDataByType(AcNotificationType::OOTD);
  // Comes before the report of the start, so that a battle not yet reported as available gets
  // another chance to be.
  ReportAvailable();
  ChallengeAnalytics::SendMissionStarted(*this);
  Edit().state = ChallengeMissionState::InProgress;
  MarkBattleSeen();
}

void ChallengeMission::RememberRival(const std::vector<std::string>& dressIds) {
  constexpr std::size_t most = 40;  // pieces, or soon nothing would be left for her
  std::vector<std::string>& worn = EditAll().rivalsWore;
  std::ranges::copy_if(dressIds, std::back_inserter(worn), &ClothShouldMarkAsUsed);
  // The oldest go first: 38 kept and 5 new make 43, so the first 3 are dropped. A piece worn twice
  // counts twice.
  if (worn.size() > most) worn.erase(worn.begin(), worn.end() - most);
}

const std::vector<std::string>& ChallengeMission::RivalsWore() const { return ReadAll().rivalsWore; }

// There is always one more that is still locked.
static void MoveOn(ChallengeStateData& day, int playerScore, bool isWin, const RewardList& rewards) {
  // FinishBattle has raised playTimes already, so it is the number of the battle just played.
  if (ChallengeBattleStateData* played = RecordOf(day, day.playTimes)) {
    played->state = BattleState::Finish;
    played->isWin = isWin;
    played->score = playerScore;
    if (isWin && !rewards.empty() && rewards.front()->IsMysteryReward()) {
      played->rewardId = rewards.front()->ID();
      played->rewardCount = rewards.front()->Count();
    }
  }
  // After battle 9 the loop runs up to 11, so a list of 10 gains one. After battle 8 it needs no
  // more than 10 and adds nothing. This also ensures that the record unlocked below exists.
  for (int number = int(day.battles.size()) + 1; number <= day.playTimes + 2; ++number)
    day.battles.push_back({.index = number});
  RecordOf(day, day.playTimes + 1)->state = BattleState::Normal;
}

RewardList ChallengeMission::FinishBattle(int playerScore, int rivalScore, int tried) {
  // Has to be fetched before playTimes goes up, since that count picks the battle.
  const BattleConfig& battle = NextBattle();
  const bool isWin = outcome_.isWin;
  std::vector<RewardConfig> won = battle.Rewards(isWin);
  if (isWin) {
    // Extras come only with a win and are put before the battle's own rewards; MoveOn looks at
    // nothing but the front of the granted list.
    const std::vector<RewardConfig> extra = ExtraRewards::For({.kind = WinKind::Battle});
    won.insert(won.begin(), extra.begin(), extra.end());
  }
  const RewardList rewards =
      GameEntry::GetModule<RewardModule>().GenerateRewards(PropSource::MissionReward, won);
  GameEntry::GetModule<RewardModule>().DoReward(rewards);
  ExtraRewards::OnPaid(rewards, false);

  ChallengeSaveData& save = EditAll();
  ChallengeStateData& day = *save.stateData;
  day.state = ChallengeMissionState::BattleFinish;
  ++day.playTimes;
  ++save.totalBattleCount;
  // coolDownTime in the table is in minutes, so 30 become 1800 seconds, counted from now.
  day.coolDownTime = GameGlobalUtil::Now().AddSeconds(battle.coolDownTime * 60.0).ticks;
  // A score of 0 or less on either side leaves the ranking untouched.
  if (playerScore > 0 && rivalScore > 0)
    ChallengeRanking::Book(save, config_->index, playerScore, rivalScore);
  MoveOn(day, playerScore, playerScore > rivalScore, rewards);
  ChallengeAnalytics::SendBattleResult(*this, battle, {playerScore, rivalScore, tried}, rewards);
  // Renewed only after the report, so that whatever is read from the day for it still belongs to
  // the battle played.
  day.guid = NewUniqueId();
  // Comes last, so that listeners find the battle fully booked.
  GlobalEvent::DispatchEvent(EEventMisType::CompleteOOTDMission);
  return rewards;
}

// ---- between them

SkippableWait ChallengeMission::Wait() const {
  if (Data().coolDownTime == 0) return {};
  // The count already includes the battle that set this wait, so its price is found one back:
  // after 3 battles, with Battle(2).
  const BattleConfig& last = Battle(Data().playTimes - 1);
  return {.end = DateTime(Data().coolDownTime),
          .costType = last.coolDownCostType,
          .gems = last.coolDownCostPreGem,
          .minutes = last.coolDownCostPreTime};
}

void ChallengeMission::EndWait(WaitSkip skip, const std::string& location) {
  ChallengeStateData& day = Edit();
  // Zero stands for no wait at all, which Wait and TakeBanner both test for.
  day.coolDownTime = 0;
  ++day.speedupTimes;
  if (skip.gems > 0) ChallengeAnalytics::SendWaitSkipped(skip.gems, location);
}

void ChallengeMission::ReportAvailable() {
  // The count of battles played is also the place of the next one in the vector: after 3 battles,
  // entry 3 holds number 4. If its assets are not here yet, nothing is marked, and a later call
  // can still report it.
  const auto next = std::size_t(Data().playTimes);
  if (next >= Data().battles.size() ||
      Data().battles[next].sendActualAvailableStatus == AnalyticsSendStatus::Sent ||
      !AssetMoments::IsFeatureHere(GameAssetUtil::GenerateOOTDBasicAssetGroupId()))
    return;
  ChallengeAnalytics::SendBattleAvailable(*this);
  Edit().battles[next].sendActualAvailableStatus = AnalyticsSendStatus::Sent;
}

void ChallengeMission::MarkSeen() {
  // Looks first, so that the save is opened for editing only when something changes.
  if (Data().isNew) Edit().isNew = false;
}
void ChallengeMission::MarkPlaceTipSeen() {
  if (Data().autoShowPlaceTip) Edit().autoShowPlaceTip = false;
}
void ChallengeMission::MarkBattleSeen() {
  if (ChallengeBattleStateData* next = RecordOf(Edit(), Data().playTimes + 1)) next->isNew = false;
}

bool ChallengeMission::HasNewBattle() const {
  // A battle is unlocked as soon as the one before is finished, but it counts as new only when she
  // can play it without waiting.
  if (!Wait().IsOver()) return false;
  for (const ChallengeBattleStateData& battle : Data().battles)
    if (battle.state == BattleState::Normal && battle.isNew) return true;
  return false;
}

// ---- as a timed event

bool ChallengeMission::IsTimeUp() const { return GameGlobalUtil::Now() > endTime(); }

std::string ChallengeMission::eventId() const { return config_->id; }
std::string ChallengeMission::name() const {
  return GameMultilingualModule::GetLocalizationText(config_->missionName);
}
std::string ChallengeMission::GetStory() const {
  return GameMultilingualModule::GetLocalizationText(config_->missionDescription);
}
std::string ChallengeMission::GetIconPath() const { return config_->backgroundImage; }
std::string ChallengeMission::GetGuestPath() const { return config_->backgroundImage + "_guest"; }
CommonUIState ChallengeMission::uiState() const {
  return Data().state == ChallengeMissionState::Ready ? CommonUIState::Ready : CommonUIState::Active;
}
