/*
 * Keeps one run of the show in step with the saved record. The record is the truth, and event_ is
 * only an object built from it, so whoever changes the saved run must reset event_.
 * CheckGenerateEvent drives it all: it ends a run that is over, begins the next one through Begin
 * and builds the missing object. The questions about battles read the record afresh on each call,
 * and a living Playing holds the whole cycle still.
 */
#include "game/events/top_stylist/top_stylist_event.h"

#include "engine/base/log.h"
#include "game/common/features.h"
#include "game/common/home_popups.h"
#include "game/common/map_buttons.h"
#include "game/core/basics/game_global_util.h"
#include "game/core/basics/global_event.h"
#include "game/core/start/game_entry.h"
#include "game/core/start/game_state.h"
#include "game/core/tables/multilingual_module.h"
#include "game/events/game_event_manager.h"
#include "game/events/repeat_schedule.h"
#include "game/events/top_stylist/top_stylist_analytics.h"
#include "game/events/top_stylist/top_stylist_debug.h"
#include "game/events/top_stylist/top_stylist_record.h"

GAME_MODULE(TopStylistModule)

static const bool isRegistered = Registry<TimedEvent>::Add(
    {GameEventType::TopStylist, []() -> IEventControl& { return GameEntry::GetModule<TopStylistModule>(); }});

// ---- a run

TopStylistEvent::TopStylistEvent(const TopStylistCurrentData& saved)
    : id_(saved.id),
      start_(saved.startTime),
      end_(DateTime(saved.startTime) + TimeSpan::FromMinutes(saved.duration)) {}

std::string TopStylistEvent::name() const {
  return GameMultilingualModule::GetLocalizationText("txt_TopStylist_Info_Title_01");
}
std::string TopStylistEvent::GetStory() const {
  return GameMultilingualModule::GetLocalizationText("txt_TopStylist_Story");
}

// The order of the checks matters: a run with no battle left counts as complete even while its
// time still runs. Otherwise an active one is Ready until the first battle is played, then Active.
CommonUIState TopStylistEvent::uiState() const {
  const TopStylistCurrentData* saved = TopStylistRecord::Event();
  if (!saved || saved->nextBattleDatas.empty() || state() == EventState::Finish)
    return CommonUIState::Complete;
  if (state() != EventState::Active) return CommonUIState::None;
  return saved->playedBattleDatas.empty() ? CommonUIState::Ready : CommonUIState::Active;
}

// ---- its life

TopStylistModule::Playing::Playing() { ++GameEntry::GetModule<TopStylistModule>().playing_; }
// Gives back what the constructor counted. Copying is deleted, because a copy would count down
// without having counted up.
TopStylistModule::Playing::~Playing() { --GameEntry::GetModule<TopStylistModule>().playing_; }

// A battle that the last session broke off is settled here, by the same call that PlayTopStylist
// makes after an error.
void TopStylistModule::LaterInit() {
  TopStylistRecord::SettleInterrupted();
}

bool TopStylistModule::IsOpen() const {
  return Features::IsOpen(FeatureID::TopStylist) || TopStylistDebug::ForceUnlock;
}

// Returns true only when a run has ended or begun; rebuilding the object of a saved run after a
// restart returns false.
bool TopStylistModule::CheckGenerateEvent() {
  if (playing_ > 0) return false;
  const TopStylistCurrentData* saved = TopStylistRecord::Event();
  // A saved run whose battles have all gone from the tables can't be played, so it is ended at
  // once, whatever its time.
  const bool isLost = saved && TopStylistRecord::BattlesOf(*saved).empty();
  if (isLost) LogWarning("Top stylist: there is no event {0} any more", saved->id);
  // The end itself is already over: a run saved at 10:00 with 90 minutes is ended from 11:30 on.
  const bool isOver = saved && (isLost || GameGlobalUtil::Now() >= TopStylistEvent(*saved).endTime());
  if (isOver) {
    TopStylistRecord::EndEvent();
    event_ = nullptr;
    HomePopups::SetShown("TopStylist_Active", false);  // the next one is announced anew
  }
  // The record is asked again instead of the pointer above, since EndEvent may have changed it. So
  // a new run can begin in the same call that ended the old one.
  const bool hasBegun = !TopStylistRecord::Event() && IsOpen() && Begin();
  if (TopStylistRecord::Event() && !event_)
    event_ = std::make_unique<TopStylistEvent>(*TopStylistRecord::Event());
  if (isOver || hasBegun) MapButtons::Refresh("TopStylist").Forget();
  TopStylistAnalytics::SendAvailable();
  return isOver || hasBegun;
}

// The number of events played and the end of the last one choose the window, and the last id
// chooses the event. Without a window, or without a following event, nothing is written and the
// result is false.
bool TopStylistModule::Begin() {
  const TopStylistHistoryData history =
      TopStylistRecord::Read().historyData.value_or(TopStylistHistoryData());
  const std::optional<EventWindow> window = RepeatSchedule::NextAfter(
      int(history.playedEventCount), GameEventType::TopStylist, history.lastPlayedEventEndTime);
  const std::string next = window ? TopStylistRecord::EventAfter(history.lastPlayedEventId) : "";
  if (!next.empty()) TopStylistRecord::BeginEvent(next, window->start, window->minutes);
  return !next.empty();
}

void TopStylistModule::Skip(const std::string& eventId) {
  const TopStylistCurrentData* saved = TopStylistRecord::Event();
  // An empty id means the event after the saved one; with no saved run, the one that follows an
  // empty id.
  const std::string next = !eventId.empty() ? eventId : TopStylistRecord::EventAfter(saved ? saved->id : "");
  TopStylistRecord::BeginEvent(next, GameGlobalUtil::Now(),
                               RepeatSchedule::GetDefaultDuration(GameEventType::TopStylist));
  // CheckGenerateEvent builds an object only where there is none, so the old one has to go first.
  event_ = nullptr;
  CheckGenerateEvent();
  MapButtons::Refresh("TopStylist").Forget();
}

// ---- its battles

bool TopStylistModule::CanPlay() const { return event_ && event_->IsShow() && TopStylistRecord::Battle(); }

// Null also when the tables no longer have the battle that was saved.
const TopStylistBattleConfig* TopStylistModule::NextBattle() const {
  const TopStylistNextBattleData* next = TopStylistRecord::Battle();
  return next ? TopStylistTables::Get().topStylistBattleConfig.Find(next->battleId) : nullptr;
}

SkippableWait TopStylistModule::Wait() const {
  const TopStylistBattleConfig* battle = NextBattle();
  if (!battle) return {};
  // Battle() can be dereferenced here: NextBattle gives a battle only if the record has one.
  return {.end = DateTime(TopStylistRecord::Battle()->startTime),
          .costType = battle->coolDownCostType,
          .gems = battle->coolDownCostPerGems,
          .minutes = battle->coolDownCostPerTime};
}

void TopStylistModule::EndWait(WaitSkip skip) {
  TopStylistRecord::EndWait();
  // A wait that ended without gems isn't reported.
  if (skip.gems > 0) TopStylistAnalytics::SendWaitSkipped(skip.gems);
}

bool TopStylistModule::HasNewBattle() const {
  // CanPlay must come first, since it makes sure that there is a battle to dereference.
  return CanPlay() && Wait().IsOver() && !TopStylistRecord::Battle()->showedRed;
}

void TopStylistModule::MarkBattleSeen() {
  // The check keeps the record from being opened for editing when there is nothing to mark.
  if (HasNewBattle()) TopStylistRecord::Edit().currentData->nextBattleDatas.front().showedRed = true;
}

void TopStylistModule::OpenPage() {
  if (event_) GameEntry::GetModule<GameEventManager>().OpenEventExpend(event_->eventId());
}
