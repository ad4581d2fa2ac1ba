/*
 * Runs one day on top of the save: the object itself holds just the theme and its rounds, while
 * progress, targets, prizes, resting clothes and times are read from the saved bean at each call.
 * StartRound marks a round as begun, FinishRound pays for it and moves the day on, and Wait and
 * EndWait deal with the pause before the next try. Analytics are told in between, at points where
 * the save still holds what they report.
 */
#include "game/photo/zurizada/zurizada_day.h"

#include <algorithm>

#include "engine/base/random.h"
#include "game/assets/game/game_asset_util.h"
#include "game/common/asset_moments.h"
#include "game/common/deeds.h"
#include "game/core/basics/game_global_util.h"
#include "game/core/basics/global_event.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/events/resting_clothes.h"
#include "game/items/rewards/extra_rewards.h"
#include "game/photo/zurizada/zurizada_analytics.h"

// For writing; Data() is the way to read the same bean.
static ZurizadaItemEventBean& Edit() {
  return *GameEntry::GetModule<StorageManager>().Edit().zurizadaSaveData->_itemEventBean;
}

ZurizadaDay::ZurizadaDay(std::string theme)
    : theme_(std::move(theme)), rounds_(ZurizadaEventConfigJson::Theme(theme_)) {}

const ZurizadaItemEventBean& ZurizadaDay::Data() const {
  return *GameEntry::GetModule<StorageManager>().StorageData().zurizadaSaveData->_itemEventBean;
}

// ---- rounds

int ZurizadaDay::Target(int round) const {
  // Targets come from the save, not from the table. A round outside the range takes the nearest
  // one: with three targets, round 4 reads place 2. Without targets the result is 0, which a score
  // of 0 already reaches.
  const std::vector<int>& targets = Data().roundScores;
  return targets.empty() ? 0 : targets[std::size_t(std::clamp(round, 1, int(targets.size())) - 1)];
}

// Clamped, because after the last win CurrentRound() is one more than RoundCount(). The theme must
// have at least one round.
const ZurizadaEventConfig& ZurizadaDay::Round(int round) const {
  return *rounds_[std::size_t(std::clamp(round, 1, RoundCount()) - 1)];
}

// The saved prize goes first, so a round she has won keeps showing what she got even if the table
// says something else. Otherwise it's the first valid prize for winning, or an empty one.
RewardConfig ZurizadaDay::PrizeOf(int round) const {
  for (const ZurizadaMissionReward& won : Data().rewards)
    if (won.roundIndex == round) return {won.rewardId, won.rewardCount};
  const std::vector<RewardConfig> prizes = Round(round).Rewards(true);
  return prizes.empty() ? RewardConfig() : prizes.front();
}

ClientMissionConfig ZurizadaDay::AsMission() const {
  const ZurizadaEventConfig& round = Round(CurrentRound());
  ClientMissionConfig mission;
  mission.id = round.id;
  mission.missionType = MissionType::Zurizada;
  mission.requireScore = Target(CurrentRound());
  mission.ignoreStar = true;
  mission.missionTag1 = round.missionTag1;
  mission.missionTag2 = round.missionTag2;
  mission.requirement1 = round.requirement1;
  mission.requirement2 = round.requirement2;
  mission.requirement3 = round.requirement3;
  return mission;
}

// Maps a piece to the round it was worn in. If a piece was saved twice, the later entry counts.
Dict<std::string, int> ZurizadaDay::RestingClothes() const {
  Dict<std::string, int> resting;
  for (const ZurizadaUsedClothData& cloth : Data().usedCloths) resting[cloth.clothId] = cloth.roundIndex;
  return resting;
}

// Can be called again and again: while the assets aren't here it returns without marking anything.
// The mark lies in missionData, which a win clears, so the next round is reported anew, while
// another try at a lost round is not.
void ZurizadaDay::ReportAvailable() {
  if (IsComplete() || Data().missionData.sendActualAvailableStatus == AnalyticsSendStatus::Sent ||
      !AssetMoments::IsFeatureHere(GameAssetUtil::GenerateZurizadaAssetGroupId()))
    return;
  ZurizadaAnalytics::SendRoundAvailable(*this);
  Edit().missionData.sendActualAvailableStatus = AnalyticsSendStatus::Sent;
}

void ZurizadaDay::StartRound(bool isAtOnce) {
  ReportAvailable();
  ZurizadaItemEventBean& day = Edit();
  // A lost round is left as Incomplete, and playing on at once makes it a retry. Coming back to it
  // from home, she starts it as Incomplete.
  if (isAtOnce && day.missionData.eventState == ZurizadaMissionEventState::Incomplete)
    day.missionData.eventState = ZurizadaMissionEventState::TryAgain;
  // Must come before the state is set to Incomplete below, since the report derives its start type
  // from it.
  ZurizadaAnalytics::SendRoundStarted(*this);
  day.state = ZurizadaMissionState::Active;
  day.missionData.eventState = ZurizadaMissionEventState::Incomplete;
  GameEntry::GetModule<StorageManager>().Edit().zurizadaSaveData->showRedPoint = false;
}

// The round, its target and whether it is the last are fixed in the result first, because the code
// below changes CurrentRound(). The reports and the views can then rely on the result alone.
ZurizadaResult ZurizadaDay::FinishRound(int score, const std::vector<std::string>& worn) {
  ZurizadaResult result{.round = CurrentRound(), .score = score, .target = Target(CurrentRound())};
  // Reaching the target is enough: 500 against 500 wins.
  result.isWin = score >= result.target;
  result.isLast = result.isWin && result.round == RoundCount();
  const ZurizadaEventConfig& round = Round(result.round);
  RewardModule& rewards = GameEntry::GetModule<RewardModule>();
  result.rewards = rewards.GenerateRewards(PropSource::MissionReward, round.Rewards(result.isWin));
  rewards.DoReward(result.rewards);
  ExtraRewards::OnPaid(result.rewards, false);

  ZurizadaItemEventBean& day = Edit();
  // A loss costs this round's failCoolDownTime. A win replaces it by the coolDownTime of the next
  // round, and the last win by 0. If round 2 has a coolDownTime of 30, winning round 1 makes her
  // wait 30 * 60 = 1800 seconds.
  int minutes = round.failCoolDownTime;
  if (result.isWin) {
    // Clothes rest after a win alone; what she wore for a lost look stays free for the next try.
    Dict<std::string, int> resting;
    RestClothes(resting, worn, result.round);
    for (const auto& [id, number] : resting) day.usedCloths.push_back({id, number});
    for (const Ref<GameReward>& reward : result.rewards)
      day.rewards.push_back({result.round, reward->ID(), reward->Count()});
    minutes = result.isLast ? 0 : Round(result.round + 1).coolDownTime;
    // After the last of three rounds this becomes 4, and that is what makes IsComplete() true.
    ++day.roundIndex;
    if (result.isLast) day.state = ZurizadaMissionState::Completed;
  }
  // 0 stands for no wait, and Wait() tests for it.
  day.nextBattleTime = minutes > 0 ? GameGlobalUtil::Now().AddSeconds(minutes * 60.0).ticks : 0;
  // Has to be sent before missionData is reset and the guid is replaced, since it reads the
  // attempt number and the guid of the attempt just played.
  ZurizadaAnalytics::SendRoundResult(*this, result);
  if (result.isWin) {
    day.missionData = {};
  } else {
    ++day.missionData.attemptNumber;
    day.missionData.eventState = ZurizadaMissionEventState::Incomplete;
  }
  // The next attempt gets a uuid of its own, after a loss as well as after a win.
  day.guid = NewUniqueId();
  // Comes last, so that whoever listens finds the day already booked.
  if (result.isWin) GlobalEvent::DispatchEvent(EEventMisType::PlayWIW);
  return result;
}

// ---- between them

SkippableWait ZurizadaDay::Wait() const {
  // The price belongs to the round she waits for: after a win that's the next one, after a loss
  // the same one again. An empty wait is returned when there is nothing to wait for.
  if (Data().nextBattleTime == 0 || IsComplete()) return {};
  const ZurizadaEventConfig& next = Round(CurrentRound());
  return {.end = DateTime(Data().nextBattleTime),
          .costType = next.coolDownCostType,
          .gems = next.coolDownCostPreGem,
          .minutes = next.coolDownCostPreTime};
}

// Clears the wait in any case, but reports it just when gems were paid.
void ZurizadaDay::EndWait(WaitSkip skip, const std::string& location) {
  Edit().nextBattleTime = 0;
  if (skip.gems > 0) ZurizadaAnalytics::SendWaitSkipped(skip.gems, location);
}

// ---- as a timed event

// A clock that was set back ends it, too.
bool ZurizadaDay::IsTimeUp() const {
  // Both ends belong to the day: at exactly startTime or endTime it isn't over yet.
  const DateTime now = GameGlobalUtil::Now();
  return now < startTime() || endTime() < now;
}

std::string ZurizadaDay::name() const {
  return GameMultilingualModule::GetLocalizationText("txt_Zurizada_Title");
}
std::string ZurizadaDay::GetStory() const {
  return GameMultilingualModule::GetLocalizationText(Round(1).dialogId);
}
CommonUIState ZurizadaDay::uiState() const {
  return IsComplete()                                  ? CommonUIState::Complete
         : Data().state == ZurizadaMissionState::Ready ? CommonUIState::Ready
                                                       : CommonUIState::Active;
}
