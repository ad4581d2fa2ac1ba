/*
 * Keeps at most one day going and moves it through its life: LaterInit restores a saved one,
 * CheckGenerateEvent drops a day that ran out without a score and begins the next, and Complete
 * pays for a day with a score before ending it. A day exists twice, as stateData in the save and
 * as current_, which reads its data through that save; the two have to be set and cleared
 * together. While a Playing object lives, CheckGenerateEvent changes nothing, so no day is taken
 * away there in the middle of a battle.
 */
#include "game/events/challenge/challenge_manager.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/base/type_info.h"
#include "game/common/features.h"
#include "game/common/map_buttons.h"
#include "game/core/basics/game_global_util.h"
#include "game/core/basics/global_event.h"
#include "game/core/saving/saved_moments.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/events/activity_manager.h"
#include "game/events/challenge/challenge_analytics.h"
#include "game/events/challenge/challenge_ranking.h"
#include "game/events/challenge/challenge_tables.h"
#include "game/events/game_event_manager.h"
#include "game/events/repeat_schedule.h"

REGISTER_TYPE(ChallengeBattleStateData)
REGISTER_TYPE(ChallengeStateData)
REGISTER_TYPE(ChallengeSaveData)
GAME_MODULE(ChallengeManager)

static const bool isRegistered = Registry<TimedEvent>::Add(
    {GameEventType::OOTD, []() -> IEventControl& { return GameEntry::GetModule<ChallengeManager>(); }});

static const ChallengeSaveData& Read() {
  return *GameEntry::GetModule<StorageManager>().StorageData().challengeSaveData;
}
static ChallengeSaveData& Edit() { return *GameEntry::GetModule<StorageManager>().Edit().challengeSaveData; }

static const bool areJudged = Registry<MomentJudge>::Add({[](StorageData& document, SavedMoments& moments) {
  ChallengeSaveData& save = *document.challengeSaveData;
  const TimeSpan longest = RepeatSchedule::Longest(GameEventType::OOTD);
  moments.EndsWithDay(save.lastEndTime, longest);
  if (!save.stateData) return;
  moments.Began(save.stateData->startTime);
  moments.EndsWithDay(save.stateData->endTime, longest);
  // The longest wait of the theme serves as the limit, whichever battle set the current one: waits
  // of 5, 30 and 10 minutes give 30.
  int wait = 0;
  for (const BattleConfig* battle : ChallengeTables::Get().BattlesOf(save.stateData->challengeId))
    wait = std::max(wait, battle->coolDownTime);
  moments.Ends(save.stateData->coolDownTime, TimeSpan::FromMinutes(wait));
}});

void ChallengeManager::LaterInit() {
  Restore();
  GlobalEvent::AddEvent("ActivityLevelUp", this, [this](const Arguments&) { isLevelNew_ = true; });
  ChallengeSaveData& save = Edit();
  const DateTime now = GameGlobalUtil::Now();
  // Has to be worked out before launchTime is overwritten below, or each session would look like a
  // later one of the same day.
  isFirstToday_ = DateTime(save.launchTime).Date() != now.Date();
  battlesAtStart_ = save.totalBattleCount;
  // A new date forgets the old entries and marks the present count as told. With 12 battles played
  // only "12" is in it, so the wait left from yesterday brings no banner, but the one after battle
  // 13 does.
  if (isFirstToday_) save.todayNotifiDict = {{std::to_string(save.totalBattleCount), true}};
  save.launchTime = now.ticks;
}

bool ChallengeManager::TakeBanner() {
  // Counted before any return, so that a homecoming without a banner still counts towards the
  // second one.
  ++returns_;
  // The exchange clears the flag, so a new level holds back the banner for one homecoming only.
  if (std::exchange(isLevelNew_, false)) return false;  // she has enough to look at
  if (!current_ || !current_->Wait().IsOver()) return false;
  const std::string battles = std::to_string(Read().totalBattleCount);
  // The second homecoming of the day's first session, if she has not finished a battle since it
  // started.
  if (isFirstToday_ && returns_ == 2 && Read().totalBattleCount == battlesAtStart_) return true;
  // A coolDownTime of 0 means that there was no wait or that she skipped it, so there is no end of
  // a wait to tell her about.
  if (current_->Data().coolDownTime == 0 || Read().todayNotifiDict.Find(battles)) return false;
  Edit().todayNotifiDict[battles] = true;
  return true;
}

bool ChallengeManager::IsOpen() const { return Features::IsOpen(FeatureID::OOTD); }
bool ChallengeManager::HasPlayed() const { return Read().totalBattleCount > 0; }
int ChallengeManager::LastIndex() const { return Read().totalChallengeCount; }

// A counter and not a flag, so that these objects may overlap: when one of two goes, the day is
// still held. A copy would count down without having counted up, hence no copying.
ChallengeManager::Playing::Playing() { ++GameEntry::GetModule<ChallengeManager>().playing_; }
ChallengeManager::Playing::~Playing() { --GameEntry::GetModule<ChallengeManager>().playing_; }

// The counterpart of isExpired in CheckGenerateEvent: a day that is over goes one way with a score
// and the other without.
bool ChallengeManager::HasRanking() const {
  return current_ && current_->IsTimeUp() && current_->Data().topScore > 0;
}

bool ChallengeManager::CheckGenerateEvent() {
  if (playing_ > 0) return false;
  const bool isExpired = current_ && current_->IsTimeUp() && current_->Data().topScore < 1;
  if (isExpired) {
    // Sent before EndDay, which destroys the mission it reports on.
    ChallengeAnalytics::SendChallengeExpired(*current_);
    EndDay();
  }
  // Runs after the expiry, so one call can drop the old day and begin the next.
  const bool hasBegun = !current_ && IsOpen() && Begin();
  if (isExpired || hasBegun) MapButtons::Refresh("Challenge").Forget();
  if (current_) current_->ReportAvailable();
  return isExpired || hasBegun;
}

// The tables may have changed since it was saved.
void ChallengeManager::Restore() {
  if (!Read().stateData) return;
  const std::string& id = Read().stateData->challengeId;
  const ChallengeConfig* theme = ChallengeTables::Get().ootdChallengeConfig.Find(id);
  if (!theme || ChallengeTables::Get().BattlesOf(id).empty()) {
    // Logged before the reset, because id refers to a string inside the record that is dropped.
    LogError("Look of the Day: there is no theme {0} any more, so its day is dropped", id);
    Edit().stateData.reset();
    return;
  }
  if (Read().stateData->endTime == 0) {  // saved by an early version
    ChallengeStateData& day = *Edit().stateData;
    day.startTime = GameGlobalUtil::Now().ticks;
    day.endTime = GameGlobalUtil::Now().AddDays(1).ticks;
  }
  if (Read().stateData->topScore > 0 && Read().stateData->rank < 1)  // it could not be read
    Edit().stateData->rank = ChallengeRanking::places;
  current_ = std::make_unique<ChallengeMission>(*theme);
  current_->PrepareBattle();
}

bool ChallengeManager::Begin() {
  constexpr int battlesAtFirst = 10;
  const ChallengeConfig* theme = ChallengeTables::Get().ThemeAfter(Read().lastChallengeIndex);
  const std::optional<EventWindow> window =
      RepeatSchedule::NextAfter(Read().totalChallengeCount, GameEventType::OOTD, Read().lastEndTime);
  // Nothing has been written up to here, so a missing theme or window leaves the save as it was
  // and a later call can try again.
  if (!theme || !window) return false;
  ChallengeSaveData& save = Edit();
  ChallengeStateData& day = save.stateData.emplace();
  day.uId = std::uint32_t(save.totalChallengeCount) + 1;
  day.guid = NewUniqueId();
  day.challengeId = theme->id;
  day.state = ChallengeMissionState::Ready;
  day.startTime = window->start.ticks;
  // The planned end is kept outside the day as well: NextAfter needs it for the next window when
  // stateData is gone.
  day.endTime = save.lastEndTime = window->End().ticks;
  day.isNew = true;
  for (int number = 1; number <= battlesAtFirst; ++number)
    day.battles.push_back({.index = number, .state = number == 1 ? BattleState::Normal : BattleState::Lock});
  // The record has to be filled first, since PrepareBattle reads playTimes from it.
  current_ = std::make_unique<ChallengeMission>(*theme);
  current_->PrepareBattle();
  ChallengeAnalytics::SendChallengeAvailable(*current_);
  GameEntry::GetModule<ActivityManager>().AddRedTip(*current_);
  return true;
}

RewardList ChallengeManager::Complete() {
  // Also makes a second call harmless: the day is gone by then, and nothing is paid twice.
  if (!HasRanking()) return {};
  const RewardList rewards = GameEntry::GetModule<RewardModule>().GenerateRewards(
      PropSource::MissionReward, ChallengeRanking::PrizeOf(current_->Data().rank));
  GameEntry::GetModule<RewardModule>().DoReward(rewards);
  ChallengeAnalytics::SendChallengeCompleted(*current_, rewards);
  EndDay();
  GameEntry::GetModule<GameEventManager>().CheckGenerateEvent();
  return rewards;
}

void ChallengeManager::ResetForDebugging() {
  // Goes first, because a mission without its saved record must not be asked for its data.
  current_ = nullptr;
  Edit() = {};
  GameEntry::GetModule<GameEventManager>().CheckGenerateEvent();
}

// Needs a current day, whose theme index is noted before the mission is destroyed. ThemeAfter goes
// on from that index, and the raised count gives the next day its uId: after 6 ended days it is 7.
void ChallengeManager::EndDay() {
  ChallengeSaveData& save = Edit();
  ++save.totalChallengeCount;
  save.lastChallengeIndex = current_->Config().index;
  save.stateData.reset();
  current_ = nullptr;
}
