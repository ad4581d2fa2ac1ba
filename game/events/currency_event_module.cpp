/*
 * Takes an event with its own currency from one run to the next; event_ holds the current one, and
 * the saved runs are reached through Runs() and EditRun(). CheckGenerateEvent drives this: it
 * drops an event that is over, moves leftover currency from the inventory into its run, then finds
 * or begins a run and has MakeEvent fill event_. LaterInit adopts old saves before it starts to
 * follow the currency, whose changes lead to notifications and map buttons. While isBoardOpen_ is
 * set, CheckGenerateEvent changes nothing.
 */
#include "game/events/currency_event_module.h"

#include <algorithm>

#include "engine/base/text.h"
#include "game/common/features.h"
#include "game/common/home_decorations.h"
#include "game/common/home_popups.h"
#include "game/common/map_buttons.h"
#include "game/common/wardrobe/game_wardrobe_module.h"
#include "game/core/basics/game_global_util.h"
#include "game/core/tables/multilingual_module.h"
#include "game/events/currency_event_doors.h"
#include "game/events/game_event_manager.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/ui/panels/normal_tips.h"
#include "game/ui/panels/ui_manager.h"

static std::string Text(const std::string& key) { return GameMultilingualModule::GetLocalizationText(key); }

// An older game knew the row of a run by its date, and had one place for the rest of the latest one, not one in each run.
void CurrencyEventModule::AdoptOldRuns() {
  if (!form_.hasRowForDate) return;
  std::string latest;
  int number = 0;
  for (const auto& [key, run] : Runs()) {
    // endExchanged without inExchanged marks a run settled in the old way. UpdateExchangedData
    // sets inExchanged whenever it writes a run, and so does the loop below, so an adopted run is
    // passed over at the next start.
    const bool isSettled = run->endExchanged && !run->inExchanged;
    if (run->configIndex == run->targetIndex && !isSettled) continue;
    CurrencyRun& old = EditRun(key);
    old.configIndex = old.targetIndex;
    old.inExchanged |= isSettled;
    if (isSettled && old.targetIndex > number) latest = key, number = old.targetIndex;
  }
  if (latest.empty()) return;
  CurrencyRun& ended = EditRun(latest);
  // The old rest can be taken once, since SavedCurrencyEvent empties its place while reading it. A
  // rest of 12 clears endExchanged, so WaitingExchange offers this run again; a rest of 0 leaves
  // it settled.
  ended.exchangedCount = TakeOldRest();
  ended.endExchanged = ended.exchangedCount == 0;
}

void CurrencyEventModule::LaterInit() {
  AdoptOldRuns();
  GameEntry::GetModule<GamePropManager>().OnPropChanged.Add(
      this, [this](PropCategory, const std::string& id, int count) {
        // TellOfGoals reads event_ without a check, so changes that come while nothing runs have
        // to stop here.
        if (id != Currency() || !IsActive()) return;
        OnCurrencyChanged(count);
        if (count > 0 && !isBoardOpen_) TellOfGoals(count);
        MapButtons::Update(std::string(form_.name));
        MapButtons::Update(form_.NameOfShopButton());
      });
  HomeDecorations::Register(std::string(form_.name), [this]() -> std::optional<DecorationItemData> {
    if (!IsActive()) return std::nullopt;
    return DecorationItemData{event_->startTime(), event_->Row().SceneDecoration};
  });
}

std::string CurrencyEventModule::PathOf(std::string_view panel) const {
  return Format("ui/{0}_{1}", form_.name, panel);
}

std::string CurrencyEventModule::TextOf(std::string_view use) const {
  return Text(Format("txt_{0}_{1}", form_.name, use));
}

void CurrencyEventModule::OpenEventLayer() {
  if (!event_) return;
  if (event_->IsAssetReady()) {
    if (!isBoardOpen_)
      GameEntry::GetModule<UIManager>().OpenUI(BoardPath(), Arguments(event_.get())).Forget();
    return;
  }
  NormalTipsControl::Instance().EnqueueMessage(GameTipInfoData::FromTextKey("txt_Addressable_Tooltip_002"));
}

void CurrencyEventModule::SetBoardOpen(bool isOpen) {
  isBoardOpen_ = isOpen;
  GameEntry::GetModule<ActivityManager>().ClearNotificationDataByType(form_.banner);
  // The red tip goes only when the board opens, while the notifications above are cleared on
  // closing as well.
  if (isOpen && event_) GameEntry::GetModule<ActivityManager>().RemoveRedTip(event_->eventId());
  // The flag is tested first so that the save is edited once per run and not at each opening.
  // NextIndex reads it later to tell whether this run used up its row.
  if (isOpen && event_ && !event_->Run().mainPopPlayed) EditRun(event_->key).mainPopPlayed = true;
  if (!isOpen) MapButtons::Refresh(std::string(form_.name)).Forget();  // the first time its button comes now
}

void CurrencyEventModule::TellOfGoals(int gained) {
  const int now = event_->CurrencyCount();
  for (const CurrencyEvent::Goal& goal : event_->GetGoals()) {
    // Only goals that this gain has just brought within reach count: the price must lie above the
    // old amount and not above the new one. With 30 before and 25 gained, a goal at 40 is told,
    // one at 30 was reached earlier and one at 60 is still too dear.
    if (goal.price > now || goal.price <= now - gained) continue;
    event_->OnTold(goal);
    const std::string piece = goal.piece.empty() ? std::string(Currency()) : goal.piece;
    // The return ends the loop at the first such goal, so one gain brings one notification even
    // when it passes several prices.
    return GameEntry::GetModule<ActivityManager>().AddNotificationData(
        {.mainId = event_->eventId(), .subId = piece, .type = form_.banner});
  }
}

// A run that could begin if the first maze were over.
std::optional<MazeEarlierData> CurrencyEventModule::CheckCreateForMazeEarlier() {
  if (event_ || !IsEnable()) return std::nullopt;
  const ScheduledRun* run = Begun().Current([](const ScheduledRun& next) {
    return next.start < GameGlobalUtil::Now() && MazeEarlier::IsWorthBeginning(next);
  });
  // A run that is already saved isn't offered again. Nothing is saved here either; the run begins
  // only through FindOrBeginRun.
  const CurrencyEventConfig* row = run && !FindRun(KeyOf(*run)) ? NextRow(*run) : nullptr;
  if (!row) return std::nullopt;
  return MazeEarlierData{.end = run->End(),
                         .scene = {row->place, row->guest, Text("txt_" + row->CollectionId),
                                   Text(Format("txt_Maze_Break_Info_{0}", form_.name))},
                         .pieces = row->Pieces(),
                         .button = std::string(form_.name),
                         .announce = [this] { return CurrencyEventWays::Announce(*this); }};
}

bool CurrencyEventModule::IsEnable() const {
  return Features::IsOpen(form_.feature) &&
         GameEntry::GetModule<GameEventManager>().IsEnoughLevelForActivity2Open();
}

// Each of these three adds a condition to the one before. IsActive() has to come first, because
// event_ is read right after it.
bool CurrencyEventModule::IsRealActive() const { return IsActive() && !event_->IsAllRewarded(); }
bool CurrencyEventModule::IsShopActive() const { return IsRealActive() && event_->IsShopEnable(); }
bool CurrencyEventModule::IsOfferPackEnable() const {
  return !Packs().empty() && IsShopActive() &&
         EventsToggle::IsEnableSubFeature(form_.toggle, FeatureSubType::PacksPopup);
}

bool CurrencyEventModule::IsOwnPiece(std::string_view id) const {
  if (!event_) return false;
  const PropItemConfig_Dress* dress = GameEntry::GetModule<GamePropManager>().GetDressConfigById(id);
  return dress && dress->collectionId == event_->Row().CollectionId && IsRealActive();
}

// Where the date decides which run comes, some have passed her by: their collections aren't in her wardrobe.
bool CurrencyEventModule::HasMet(int index) const {
  return !form_.hasRowForDate ||
         std::ranges::any_of(Runs(), [index](const auto& run) { return run.second->configIndex == index; });
}

std::vector<EventCollection> CurrencyEventModule::GetCollectionList() const {
  std::vector<EventCollection> collections;
  // Newest first, down to row 1. Rows that are gone from the table or that she never met leave no
  // gap in the list.
  for (int index = LastIndex(); index > 0; --index) {
    const CurrencyEventConfig* row = FindRow(index);
    if (!row || !HasMet(index)) continue;
    EventCollection collection{.eventId = row->id, .collectionId = row->CollectionId};
    // Only the row of the current event counts as not ended, and only that one gets dates.
    collection.isEnd = !event_ || event_->Row().Index != index;
    if (!collection.isEnd) {
      collection.startTime = event_->startTime();
      collection.endTime = collection.saleTime = event_->endTime();
    }
    collections.push_back(std::move(collection));
  }
  return collections;
}

// What an ended run has left is put aside before the next one begins with nothing.
bool CurrencyEventModule::CheckGenerateEvent() {
  if (isBoardOpen_) return false;
  // Kept for the return value: when an event ended and no other follows, the caller still learns
  // that something changed.
  const bool hasEnded = EndEvent();
  UpdateExchangedData();
  if (event_) return false;
  const std::optional<std::string> key = FindOrBeginRun();
  // FindRun can't give null here, since FindOrBeginRun returns only keys that are in the save.
  const CurrencyEventConfig* row = key ? FindRow(FindRun(*key)->configIndex) : nullptr;
  // NextRow has checked a new run already; this test is for a saved one whose row has since gone
  // or can't be played.
  if (!row || !IsSound(*row)) return hasEnded;
  event_ = MakeEvent(*key, *row);
  event_->IsAssetReady();  // whatever is missing is on its way from now on
  return true;
}

bool CurrencyEventModule::EndEvent() {
  // An event that is shown or still a teaser stays, so calling this at any time is harmless to it.
  if (!event_ || event_->IsShow() || event_->IsTeaser()) return false;
  event_ = nullptr;
  for (const char* popup : {"_Progress", "_Shop"})  // the next run presents itself, too
    HomePopups::SetShown(std::string(form_.name) + popup, false);
  return true;
}

// ---- runs

EventRuns CurrencyEventModule::Begun() const {
  std::vector<SavedRun> begun;
  for (const auto& [key, run] : Runs()) begun.push_back(*run);
  return EventRuns(NameOf(form_.type), std::move(begun));
}

std::optional<std::string> CurrencyEventModule::FindOrBeginRun() {
  if (!IsEnable()) return std::nullopt;
  const ScheduledRun* schedule = Begun().Current([this](const ScheduledRun& next) { return MayBegin(next); });
  if (!schedule) return std::nullopt;
  const std::string key = KeyOf(*schedule);
  // A run that was begun earlier is simply resumed. Leaving here keeps its currency, which the
  // steps for a new run would set to 0.
  if (FindRun(key)) return key;
  // The row is chosen before EditRun, because EditRun creates the entry: a refused run must leave
  // nothing in the save.
  const CurrencyEventConfig* row = NextRow(*schedule);
  if (!row) return std::nullopt;
  CurrencyRun& run = EditRun(key);
  run.configIndex = row->Index;
  run.targetIndex = schedule->config->ActivityIndex;
  // Such a run takes its start from the moment it begins, and Begun() hands that time on with the
  // saved run.
  if (schedule->IsFirst()) run.startTime = GameGlobalUtil::Now().ticks;
  SaveLastIndex(row->Index);
  GameEntry::GetModule<GamePropManager>().SetItem(Currency(), 0, 1);
  GameEntry::GetModule<GameWardrobeModule>().AddNewCollection(row->CollectionId);
  // The hook comes last, so it finds the row, the calendar number and any start time filled in.
  OnBegin(run);
  return key;
}

bool CurrencyEventModule::MayBegin(const ScheduledRun& run) const {
  return !run.IsFirst() && MazeEarlier::IsDateValid(run);
}

std::string CurrencyEventModule::KeyOf(const ScheduledRun& run) const {
  // The key must stay the same for the whole run, as it is how the save is searched: the id of the
  // calendar row, or its number as text, such as "7".
  return form_.hasRowForDate ? run.config->id : std::to_string(run.config->ActivityIndex);
}

int CurrencyEventModule::LastIndex() const {
  const CurrencyRun* latest = form_.hasRowForDate ? LatestRun() : nullptr;
  return latest ? latest->configIndex : ReadLastIndex();
}

int CurrencyEventModule::NextIndex(const ScheduledRun& run) const {
  if (form_.hasRowForDate) return run.config->ActivityIndex;
  const CurrencyRun* latest = LatestRun();
  const bool isLeft = latest && !latest->previewPopupPlayed && !latest->mainPopPlayed;
  // If the last row is 4 and the latest run used it without her seeing preview or board, the next
  // run gets row 4 again; otherwise it gets 5.
  return isLeft && latest->configIndex == LastIndex() ? LastIndex() : LastIndex() + 1;
}

const CurrencyEventConfig* CurrencyEventModule::NextRow(const ScheduledRun& run) const {
  const int index = NextIndex(run);
  const CurrencyEventConfig* row = FindRow(index);
  // Rows may be ahead of the calendar only by the count of CountOfAhead(). Row 5 in calendar run 4
  // passes with a count of 1, as 5 - 1 = 4, but not with 0.
  return row && index - Begun().CountOfAhead() <= run.config->ActivityIndex && IsSound(*row) ? row : nullptr;
}

const CurrencyRun* CurrencyEventModule::FindRun(const std::string& key) const {
  for (const auto& [name, run] : Runs())
    if (name == key) return run;
  return nullptr;
}

const CurrencyRun* CurrencyEventModule::LatestRun() const {
  const int number = Begun().Latest();
  for (const auto& [key, run] : Runs())
    if (number > 0 && run->targetIndex == number) return run;
  return nullptr;
}

DateTime CurrencyEventModule::StartOf(const CurrencyRun& run) const {
  return EventRuns::StartOf(NameOf(form_.type), run);
}
DateTime CurrencyEventModule::EndOf(const CurrencyRun& run) const {
  return EventRuns::EndOf(NameOf(form_.type), run);
}

std::string CurrencyEventModule::ScheduleId() const {
  const ScheduledRun* run = event_ ? EventRuns::Find(NameOf(form_.type), event_->Run().targetIndex) : nullptr;
  return run ? run->config->id : "";
}

// What she buys after the end, from a shop that was still open, joins the rest of the last run.
void CurrencyEventModule::UpdateExchangedData() {
  const int latest = LatestRun() ? LatestRun()->targetIndex : 0;
  for (const auto& [key, run] : Runs()) {
    if (GameGlobalUtil::Now() <= EndOf(*run)) continue;
    const bool isLate = run->inExchanged;
    // A run already put aside is opened again only if it is the latest and the inventory holds new
    // currency.
    if (isLate && (run->targetIndex != latest || CurrencyEventModule::LeftOf(*run) == 0)) continue;
    CurrencyRun& ended = EditRun(key);
    if (ended.endExchanged) ended.exchangedCount = 0;  // she has had it
    // With 30 put aside and 12 bought later, the rest is 42 if she hasn't been asked yet, and 12
    // if she has. The late case names the base class to bypass overrides of LeftOf and add just
    // what the inventory holds now.
    ended.exchangedCount += isLate ? CurrencyEventModule::LeftOf(ended) : LeftOf(ended);
    ended.inExchanged = true;
    // With nothing left there is nothing to ask, so the run is settled at once.
    ended.endExchanged = ended.exchangedCount == 0;
    // Emptied inside the loop, so that a second ended run, or the next call, doesn't count the
    // same currency again.
    GameEntry::GetModule<GamePropManager>().SetItem(Currency(), 0, 1);
  }
}

int CurrencyEventModule::LeftOf(const CurrencyRun&) const {
  return GameEntry::GetModule<GamePropManager>().GetItemCount(Currency());
}

std::optional<std::string> CurrencyEventModule::WaitingExchange() {
  // Runs that ended since the last check are put aside first, otherwise they would be missed
  // below.
  UpdateExchangedData();
  for (const auto& [key, run] : Runs())
    if (run->inExchanged && !run->endExchanged) return key;
  return std::nullopt;
}

EventScene CurrencyEventModule::SceneAtEnd(const std::string& key) const {
  EventScene scene{.info = TextOf("Exchange_Des")};
  // The key must belong to a saved run, such as one from WaitingExchange. If its row is gone, the
  // scene keeps its text and has no pictures.
  if (const CurrencyEventConfig* row = FindRow(FindRun(key)->configIndex))
    scene.place = row->place, scene.person = row->ends;
  return scene;
}
