/*
 * Keeps the player's contests in contests_ and moves them on with the clock. LaterInit builds the
 * list from the save, and from then on Tick runs at intervals: it lets each contest age, opens the
 * next group of each kind, and after a change cleans the list, saves it and tells the listeners.
 * The list is what counts while the game runs; Save replaces the stored records with it, and every
 * edit of a contest ends there. Complete pays the prize and closes a contest.
 */
#include "game/events/contest/contest_module.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/base/type_info.h"
#include "game/common/features.h"
#include "game/common/map_buttons.h"
#include "game/common/wardrobe/game_wardrobe_module.h"
#include "game/core/basics/currency_menu_tool.h"
#include "game/core/basics/game_global_util.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/events/contest/contest_analytics.h"
#include "game/events/contest/contest_ranking.h"
#include "game/events/contest/contest_vote.h"
#include "game/events/repeat_schedule.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/rewards/extra_rewards.h"

REGISTER_TYPE(ContestItemSaveData)
REGISTER_TYPE(ContestSaveData)
GAME_MODULE(ContestModule)

static const ContestSaveData& Read() {
  return *GameEntry::GetModule<StorageManager>().StorageData().contestSaveData;
}
static ContestSaveData& Edit() { return *GameEntry::GetModule<StorageManager>().Edit().contestSaveData; }

bool ContestModule::IsOpen() const {
  // A player marked openOldUser gets in below the level, but not when the feature's level is set
  // to never.
  return Features::IsOpen(FeatureID::FashionContest) ||
         (Read().openOldUser && Features::OpenLevel(FeatureID::FashionContest) < Features::never);
}
bool ContestModule::IsOpen(ContestType type) const { return IsOpen() && Features::IsOpen(FeatureOf(type)); }

// ---- life

void ContestModule::LaterInit() {
  // Has to come first: with an empty list, Tick would open new groups and save them over the
  // stored contests.
  Restore();
  if (!ContestVote::Claim().empty())  // what she had left behind
    CurrencyMenuTool::SetAutoChange(true);
  Tick();
}

// The tables may have changed since they were saved.
void ContestModule::Restore() {
  contests_.clear();
  for (const ContestItemSaveData& saved : Read().Items) {
    // A contest that has left the tables is skipped here, and the next Save drops its record for
    // good.
    if (const ContestConfig* config = ContestTables::Get().contestConfig.Find(saved.contestId))
      contests_.push_back(MakeRef<ContestMission>(*config, saved));
    else
      LogWarning("There is no contest {0} any more", saved.contestId);
  }
  if (Read().version >= ContestSaveData::currentVersion) return;
  ContestSaveData& save = Edit();
  // Raised before the IsOpen check, so this conversion gets one chance only, even when the
  // contests are closed to her.
  save.version = ContestSaveData::currentVersion;
  if (!IsOpen()) return;
  // The list must be complete by now: each Change calls Save, which clears the stored Items and
  // writes them from contests_.
  for (const Ref<ContestMission>& contest : In(ContestMissionState::Ready))
    contest->Change([&](ContestItemSaveData& data) { data.expiredDate = DateTime(save.daliyEnd); });
  save.lastDailyGroup = ContestTables::Get().GroupAfter(ContestType::Daily, save.lastDailyGroup);
}

void ContestModule::Update(float elapseSeconds, float) {
  constexpr float interval = 0.9f;
  sinceTick_ += elapseSeconds;
  if (sinceTick_ < interval) return;
  // What goes beyond the interval is dropped: with updates of 0.5 seconds, a Tick comes at every
  // second one, after 1.0.
  sinceTick_ = 0;
  Tick();
}

void ContestModule::Save() {
  ContestSaveData& save = Edit();
  save.Items.clear();
  for (const Ref<ContestMission>& contest : contests_) save.Items.push_back(contest->Data());
}

// What only rubies buy is in her wardrobe from the first contest on.
static void GiveCollections() {
  GamePropManager& props = GameEntry::GetModule<GamePropManager>();
  for (const auto& [id, contest] : ContestTables::Get().contestConfig) {
    const std::string& collection = contest.providedCollectionID;
    // Makes it harmless to run this after every change: a collection she has isn't given twice,
    // and one that is new in the tables still reaches her.
    if (collection.empty() || props.GetItemCount(collection) > 0) continue;
    props.AddItem(collection, 1);
    GameEntry::GetModule<GameWardrobeModule>().AddNewCollection(collection);
  }
}

void ContestModule::Tick() {
  if (!IsOpen()) return;
  const DateTime now = GameGlobalUtil::Now();
  bool hasChanged = false;
  // Goes over a copy of the list, and |= doesn't short-circuit, so every contest gets its Tick
  // even after one has changed.
  for (const Ref<ContestMission>& contest : Contests(contests_)) hasChanged |= contest->Tick(now);
  for (const ContestType type : {ContestType::Daily, ContestType::Premium, ContestType::Fast})
    hasChanged |= IsOpen(type) && Create(type);
  if (!hasChanged) return;
  GiveCollections();
  // Clean needs the group numbers that Create has just written, and Save the cleaned list; the
  // listeners come last, so they find everything settled.
  Clean();
  Save();
  onChanged();
  MapButtons::Refresh("Contest").Forget();
}

bool ContestModule::HasOpen(ContestType type) const {
  const DateTime now = GameGlobalUtil::Now();
  return std::ranges::any_of(contests_, [&](const Ref<ContestMission>& contest) {
    // Once its expiredDate has passed, a contest no longer counts, even if its vote still runs or
    // its prize waits. So the next group needn't wait for them.
    return contest->Type() == type && contest->State() != ContestMissionState::Over &&
           contest->Data().expiredDate > now;
  });
}

// Of the contests of this kind that she had last.
DateTime ContestModule::LastEnd(ContestType type) const {
  // LastGroup gives a reference that can be written to, which the const record doesn't allow; a
  // copy serves for reading without opening the save for editing.
  const int lastGroup = ContestSaveData(Read()).LastGroup(type);
  // Create gives all contests of a group the same end, so the first one found speaks for the
  // group.
  for (const Ref<ContestMission>& contest : contests_)
    if (contest->Type() == type && contest->Config().contestGroup == lastGroup)
      return contest->Data().expiredDate;
  return GameGlobalUtil::DATE_MIN_VALUE;
}

// What she may play next of this kind, if its time has come.
bool ContestModule::Create(ContestType type) {
  const int lastGroup = ContestSaveData(Read()).LastGroup(type);
  const GameEventType event = EventTypeOf(type);
  // Daily and premium groups follow one another, while a quick one may open beside a contest of
  // its kind that still runs.
  if (type != ContestType::Fast && HasOpen(type)) return false;
  const DateTime lastEnd = LastEnd(type);
  const bool isPremium = type == ContestType::Premium, isFast = type == ContestType::Fast;
  const bool isOld = !isFast && lastGroup > 0 && (isPremium ? Read().premiumOld : Read().dailyOld);
  const std::optional<EventWindow> window =
      isFast && lastGroup > 0 ? RepeatSchedule::TryGetOpenInfoForContestFast(lastEnd)
                              : RepeatSchedule::NextAfter(isOld ? 1 : lastGroup, event, lastEnd.ticks);
  // The mark goes only when a window was found; until then each Tick tries again with 1 in place
  // of the last group.
  if (window && isOld) (isPremium ? Edit().premiumOld : Edit().dailyOld) = false;
  const int group = ContestTables::Get().GroupAfter(type, lastGroup);
  // Without a window or a next group the group number stays as it is, so a later Tick asks afresh.
  if (!window || group == 0) return false;
  ContestSaveData& save = Edit();
  save.LastGroup(type) = group;
  for (const ContestConfig* config : ContestTables::Get().GroupOf(type, group)) {
    ContestItemSaveData data{
        .uId = std::uint32_t(save.totalContestCount) + 1, .guid = NewUniqueId(), .contestId = config->id};
    // Taken from the window, so the whole group ends together, however late in it the group was
    // created. The caller saves the new contests.
    data.expiredDate = window->End();
    contests_.push_back(MakeRef<ContestMission>(*config, data));
  }
  return true;
}

void ContestModule::ReportAvailable() {
  for (const Ref<ContestMission>& contest : In(ContestMissionState::Ready))
    ContestAnalytics::SendAvailable(*contest);
}

// Of what is over, only the last group of a kind stays in her list, and no quick one.
void ContestModule::Clean() {
  ContestSaveData save = Read();
  std::erase_if(contests_, [&](const Ref<ContestMission>& contest) {
    // With 4 as the last daily group, a contest of group 3 leaves once it is Over but stays while
    // its vote runs or its prize waits. Those of group 4 stay even when Over, and LastEnd reads
    // their end.
    return contest->State() == ContestMissionState::Over &&
           (contest->Type() == ContestType::Fast ||
            contest->Config().contestGroup != save.LastGroup(contest->Type()));
  });
}

void ContestModule::ResetForDebugging() {
  Edit() = {};
  contests_.clear();
  Tick();
  onChanged();
}

void ContestModule::RestartForDebugging(ContestType type, int group) {
  std::erase_if(contests_, [type](const Ref<ContestMission>& contest) { return contest->Type() == type; });
  Edit().totalContestCount = 0;
  // One less, because Create takes the group after the last: for group 5 this writes 4. With all
  // contests of the kind gone, LastEnd finds none and gives the smallest date.
  Edit().LastGroup(type) = group - 1;
  Tick();
  Save();
  onChanged();
}

// ---- what there is

ContestModule::Contests ContestModule::In(ContestMissionState state) const {
  // The list is a copy, but its entries are the same contests, so a Change made through it reaches
  // the module's own.
  Contests found = contests_;
  std::erase_if(found, [state](const Ref<ContestMission>& contest) { return contest->State() != state; });
  return found;
}

ContestModule::Contests ContestModule::Past() const {
  Contests found = In(ContestMissionState::Over);
  std::erase_if(found, [](const Ref<ContestMission>& contest) { return !contest->HasWalked(); });
  return found;
}

bool ContestModule::HasNew() const {
  return std::ranges::any_of(In(ContestMissionState::Ready),
                             [](const Ref<ContestMission>& contest) { return contest->Data().isNew; });
}

void ContestModule::MarkSeen(ContestType type) {
  for (const Ref<ContestMission>& contest : contests_)
    if (contest->Type() == type && contest->Data().isNew)
      contest->Change([](ContestItemSaveData& data) { data.isNew = false; });
}

DateTime ContestModule::NextOpening() const {
  DateTime next = DateTime::Largest();
  for (const ContestType type : {ContestType::Daily, ContestType::Premium, ContestType::Fast})
    if (IsOpen(type)) next = std::min(next, RepeatSchedule::NextOpening(EventTypeOf(type), LastEnd(type)));
  return next;
}

// Calendar days are compared, not 24 hours: after a walk at 23:50 this is true again at 00:10.
bool ContestModule::MeetsNico() const { return Read().lastPhoneTime.Date() != GameGlobalUtil::Now().Date(); }

ContestGuideStep ContestModule::GuideStep() const { return Read().GuideStep; }
void ContestModule::ChangeGuideStep(ContestGuideStep step) {
  if (GuideStep() < step) Edit().GuideStep = step;
}

RewardList ContestModule::Complete(ContestMission& contest, const ContestRankItemData& own,
                                   const char* button) {
  // Finish below sets the state to Over, so a second call stops here and the prize is granted
  // once.
  if (contest.State() != ContestMissionState::Complete) return {};
  std::vector<RewardConfig> prize = ExtraRewards::For({.kind = WinKind::Contest});
  prize.insert(prize.end(), own.rewards.begin(), own.rewards.end());
  const RewardList rewards =
      GameEntry::GetModule<RewardModule>().GenerateRewards(PropSource::MissionReward, prize);
  GameEntry::GetModule<RewardModule>().DoReward(rewards);
  // It only changes the state; the contest stays in the list until a later Tick cleans it out.
  contest.Finish();
  ContestAnalytics::SendResult(contest, rewards, own.score, button);
  onChanged();
  return rewards;
}
