/*
 * Moves the saved state of the show along: an event is chosen, begun, played battle by battle and
 * then folded into the history. EventAfter gives the id, BeginEvent stores it and queues its first
 * battle, and Finish records a place, queues the next battle and pays. EndEvent must come before
 * the next BeginEvent, which overwrites an event that is still stored. Event() and Battle() give
 * pointers into the save, so don't hold them across a change.
 */
#include "game/events/top_stylist/top_stylist_record.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/base/type_info.h"
#include "game/core/basics/game_global_util.h"
#include "game/core/basics/random_tool.h"
#include "game/core/saving/saved_moments.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/events/repeat_schedule.h"
#include "game/events/top_stylist/top_stylist_analytics.h"
#include "game/items/rewards/extra_rewards.h"

REGISTER_TYPE(TopStylistPlayedBattleData)
REGISTER_TYPE(TopStylistNextBattleData)
REGISTER_TYPE(TopStylistCurrentData)
REGISTER_TYPE(TopStylistHistoryData)
REGISTER_TYPE(TopStylistGeneratedEventData)
REGISTER_TYPE(TopStylistGeneratedData)
REGISTER_TYPE(TopStylistHardCodedData)
REGISTER_TYPE(TopStylistSaveData)

static const bool areJudged = Registry<MomentJudge>::Add({[](StorageData& document, SavedMoments& moments) {
  TopStylistSaveData& save = *document.topStylistSaveData;
  if (save.historyData)
    moments.EndsWithDay(save.historyData->lastPlayedEventEndTime,
                        RepeatSchedule::Longest(GameEventType::TopStylist));
  if (!save.currentData) return;
  moments.Began(save.currentData->startTime);
  for (TopStylistNextBattleData& next : save.currentData->nextBattleDatas)
    if (const auto* battle = TopStylistTables::Get().topStylistBattleConfig.Find(next.battleId))
      moments.Ends(next.startTime, TimeSpan::FromMinutes(battle->coolDownTime));
}});

const TopStylistSaveData& TopStylistRecord::Read() {
  return *GameEntry::GetModule<StorageManager>().StorageData().topStylistSaveData;
}
TopStylistSaveData& TopStylistRecord::Edit() {
  return *GameEntry::GetModule<StorageManager>().Edit().topStylistSaveData;
}
const TopStylistCurrentData* TopStylistRecord::Event() {
  return Read().currentData ? &*Read().currentData : nullptr;
}
const TopStylistNextBattleData* TopStylistRecord::Battle() {
  const TopStylistCurrentData* event = Event();
  return event && !event->nextBattleDatas.empty() ? &event->nextBattleDatas.front() : nullptr;
}

// ---- events

// What the last ones had doesn't come again until all have come; nor does the newest one's, where there are enough.
static std::string DrawEvent() {
  constexpr std::size_t battlesInEvent = 4;
  std::vector<std::string> all;
  for (const auto& [id, battle] : TopStylistTables::Get().topStylistBattleConfig) all.push_back(id);
  if (all.empty()) return {};
  TopStylistSaveData& save = TopStylistRecord::Edit();
  if (!save.generatedData) save.generatedData.emplace();
  std::vector<TopStylistGeneratedEventData>& events = save.generatedData->events;
  const auto without = [](std::vector<std::string> ids, const TopStylistGeneratedEventData& event) {
    std::erase_if(ids, [&](const std::string& id) { return std::ranges::count(event.battleIds, id) > 0; });
    return ids;
  };
  std::vector<std::string> pool = all;
  // The save holds the events drawn since the last reset, and their battles leave the pool. Of ten
  // battles two draws take eight; the two left are fewer than four, so the third draw starts over
  // with six, without those of the newest event.
  for (const TopStylistGeneratedEventData& event : events) pool = without(pool, event);
  if (pool.size() < battlesInEvent) {
    // Eight battles are the least that leave a full event once the newest four are taken out; with
    // seven, the pool is simply all of them. It must be built before clear(), as it needs
    // events.back().
    pool = all.size() >= 2 * battlesInEvent && !events.empty() ? without(all, events.back()) : all;
    events.clear();
  }
  TopStylistGeneratedEventData drawn;
  // The counter survives the reset above, so an id isn't given twice. 7 becomes 0007, while 12345
  // stays as it is; without the size check 4 - size would wrap around.
  std::string number = std::to_string(++save.generatedData->nextEventNum);
  if (number.size() < 4) number.insert(0, 4 - number.size(), '0');
  drawn.eventId = "TSevent_g" + number;
  drawn.battleIds = ListUtil::RandomSortList(pool);
  // With three battles in the tables the event has three: growing the list to four would add an
  // empty id.
  drawn.battleIds.resize(std::min(drawn.battleIds.size(), battlesInEvent));
  events.push_back(drawn);
  return drawn.eventId;
}

// An id that the tables don't list, such as that of a drawn event, leads to a new draw, as does
// the last one listed. A draw is written to the save and takes battles from the pool, so call this
// once per event.
std::string TopStylistRecord::EventAfter(const std::string& eventId) {
  const std::vector<std::string> ids = TopStylistTables::Get().EventIds();
  const auto last = std::ranges::find(ids, eventId);
  if (eventId.empty() && !ids.empty()) return ids.front();
  return last != ids.end() && last + 1 != ids.end() ? *(last + 1) : DrawEvent();
}

TopStylistTables::Battles TopStylistRecord::BattlesOf(const TopStylistCurrentData& event) {
  TopStylistTables::Battles battles = TopStylistTables::Get().BattlesOf(event.id);
  if (!battles.empty()) return battles;
  std::vector<std::string> ids;
  if (Read().generatedData)
    for (const TopStylistGeneratedEventData& drawn : Read().generatedData->events)
      if (drawn.eventId == event.id) ids = drawn.battleIds;
  // A later draw may have cleared the list of this event. Then the battles neither played nor
  // queued are lost to it: of a, b, c and d, with a played and b queued, a and b remain.
  if (ids.empty()) {  // what is left of it
    for (const TopStylistPlayedBattleData& played : event.playedBattleDatas) ids.push_back(played.battleId);
    for (const TopStylistNextBattleData& next : event.nextBattleDatas) ids.push_back(next.battleId);
  }
  for (const std::string& id : ids)
    if (const TopStylistBattleConfig* battle = TopStylistTables::Get().topStylistBattleConfig.Find(id))
      battles.push_back(battle);
  return battles;
}

// The first battle of an event is open at once, each other one its own time after the one before it.
static void ScheduleNext(TopStylistCurrentData& event, DateTime lastEnd) {
  if (!event.nextBattleDatas.empty()) return;
  for (const TopStylistBattleConfig* battle : TopStylistRecord::BattlesOf(event)) {
    const auto isIt = [battle](const TopStylistPlayedBattleData& played) {
      return played.battleId == battle->id;
    };
    if (std::ranges::any_of(event.playedBattleDatas, isIt) || !TopStylistTables::Get().IsPlayable(*battle))
      continue;
    const TopStylistTables::Rounds rounds = TopStylistTables::Get().RoundsOf(*battle);
    // The wait is that of the battle to come, not of the one just played: after an end at 18:00, a
    // coolDownTime of 90 opens it at 19:30.
    const TimeSpan wait = TimeSpan::FromMinutes(event.playedBattleDatas.empty() ? 0 : battle->coolDownTime);
    event.nextBattleDatas.push_back({.battleId = battle->id,
                                     .startTime = (lastEnd + wait).ticks,
                                     .currRoundId = rounds.empty() ? "" : rounds.front()->id,
                                     .currRoundGuid = NewUniqueId()});
    return;
  }
}

void TopStylistRecord::BeginEvent(const std::string& eventId, DateTime start, int minutes) {
  TopStylistCurrentData& event = Edit().currentData.emplace();
  event.id = eventId;
  event.startTime = start.ticks;
  event.duration = minutes;
  // The id has to be set by now, because BattlesOf looks the battles up by it.
  ScheduleNext(event, start);
}

void TopStylistRecord::EndEvent() {
  if (!Event()) return;
  TopStylistSaveData& save = Edit();
  const TopStylistCurrentData& event = *save.currentData;
  if (!save.historyData) save.historyData.emplace();
  save.historyData->lastPlayedEventId = event.id;
  save.historyData->lastPlayedEventEndTime =
      (DateTime(event.startTime) + TimeSpan::FromMinutes(event.duration)).ticks;
  ++save.historyData->playedEventCount;
  // The battles move from the event to the total right before the reset, so PlayedEver gives the
  // same number before and after. The reset comes last because event refers to what it destroys.
  save.historyData->playedBattleCount += std::int64_t(event.playedBattleDatas.size());
  save.currentData.reset();
}

std::int64_t TopStylistRecord::PlayedEver() {
  return (Read().historyData ? Read().historyData->playedBattleCount : 0) +
         (Event() ? std::int64_t(Event()->playedBattleDatas.size()) : 0);
}

// ---- battles

void TopStylistRecord::EnterRound(const TopStylistRoundConfig& round, int index) {
  // A round that is already stored keeps its guid and its analytics status. So the first round,
  // filled in by ScheduleNext, isn't changed on entering, and its index stays 0.
  if (!Battle() || Battle()->currRoundId == round.id) return;
  TopStylistNextBattleData& battle = Edit().currentData->nextBattleDatas.front();
  battle.currRoundIndex = index;
  battle.currRoundId = round.id;
  battle.currRoundGuid = NewUniqueId();
  battle.sendActualAvailableStatus = AnalyticsSendStatus::None;
}

void TopStylistRecord::EndWait() {
  if (Battle()) Edit().currentData->nextBattleDatas.front().startTime = GameGlobalUtil::Now().ticks;
}

RewardList TopStylistRecord::Finish(const TopStylistOutcome& outcome) {
  const TopStylistBattleConfig* battle =
      TopStylistTables::Get().topStylistBattleConfig.Find(outcome.battleId);
  if (!battle) return {};
  if (Event() && Event()->id == outcome.eventId) {
    TopStylistCurrentData& event = *Edit().currentData;
    // A battle still queued would stop ScheduleNext from adding the next one.
    std::erase_if(event.nextBattleDatas,
                  [&](const TopStylistNextBattleData& next) { return next.battleId == outcome.battleId; });
    const auto played =
        std::ranges::find(event.playedBattleDatas, outcome.battleId, &TopStylistPlayedBattleData::battleId);
    // A battle finished twice gets its new place but no second entry, as the entries are counted
    // for PlayedEver.
    if (played == event.playedBattleDatas.end())
      event.playedBattleDatas.push_back({outcome.battleId, outcome.place});
    else
      played->playerRanking = outcome.place;
    // Comes after the entry above: ScheduleNext skips what is entered as played, and would
    // otherwise queue this battle again.
    ScheduleNext(event, outcome.end);
  } else {
    LogWarning("Top stylist: the event {0} is over, and {1} is only paid", outcome.eventId, battle->id);
  }
  // Made once and passed on, so that what is paid, reported and returned is the same list.
  const RewardList rewards = GameEntry::GetModule<RewardModule>().GenerateRewards(
      PropSource::MissionReward, battle->RewardsOf(outcome.place));
  GameEntry::GetModule<RewardModule>().DoReward(rewards);
  ExtraRewards::OnPaid(rewards, false);
  TopStylistAnalytics::SendRewards(rewards);
  return rewards;
}

void TopStylistRecord::SettleInterrupted() {
  if (!Battle() || Battle()->currRoundIndex < 1) return;
  // A copy, since Finish erases the entry that Battle() points at.
  const TopStylistNextBattleData battle = *Battle();
  const TopStylistRoundConfig* round = TopStylistTables::Get().topStylistRoundConfig.Find(battle.currRoundId);
  if (!round || !TopStylistTables::Get().topStylistBattleConfig.Find(battle.battleId)) return;
  LogInfo("Top stylist: {0} was cut off in round {1}", battle.battleId, battle.currRoundIndex + 1);
  // Places count from 0, so the last of four competitors is 3.
  Finish({.eventId = Event()->id, .battleId = battle.battleId, .place = round->competitors - 1});
}
