/*
 * Fills the events' list with a card for each shown event and opens what lies behind one. InitData
 * builds rows_ from the manager's sorted events, InitItemView fills a view from its row, and Open
 * chooses between a tip, the kind's own function and a page. News from the manager merely sets
 * hasNews_, which OnLateUpdate turns into a rebuild if an event has no row yet. Show carries out a
 * wish left in popupData, and Remove takes a row out while the cards below close the gap.
 */
#include "game/events/events_main_view.h"

#include <algorithm>
#include <tuple>

#include "engine/base/log.h"
#include "engine/base/type_info.h"
#include "engine/motion/tween.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/template.h"
#include "game/common/features.h"
#include "game/core/saving/new_ftue_save_data.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/events/activity_manager.h"
#include "game/events/event_info_page.h"
#include "game/events/game_event_manager.h"
#include "game/missions/list/activity_main_view.h"
#include "game/ui/panels/game_tip_view.h"

REGISTER_TYPE(EventsMainView)

static std::string RowOf(const EventCard& card) {  // scripts know it by the name of its template
  // Keeps what follows the last slash: "a/b/CardX" gives "CardX". Without a slash rfind returns
  // npos, and npos + 1 is 0, so the whole name stays.
  return card.card.empty() ? "EventItemView" : std::string(card.card.substr(card.card.rfind('/') + 1));
}

ActivityMainView& EventsMainView::Panel() const { return *Owner()->GetInParents<ActivityMainView>(); }

void EventsMainView::OnCreated() {
  ILoopListControl::OnCreated();
  // Only a flag, so several updates in one frame cost a single check in OnLateUpdate.
  GameEntry::GetModule<GameEventManager>().OnEventUpdateAction.Add(this, [this] { hasNews_ = true; });
  RecyclingList& list = *Owner()->Get<RecyclingList>();
  SceneObject* const rows = list.templates.front()->Parent();
  for (const EventCard& card : Registry<EventCard>::All()) {
    if (card.card.empty()) continue;
    const Ref<SceneObject> original = Instantiate(std::string(card.card), rows);
    // Must be the same string that InitData puts into a row, hence RowOf in both places.
    original->name = RowOf(card);
    original->SetActive(false);
    list.templates.push_back(original);
  }
}

void EventsMainView::OnDestroyed() {
  // The handler holds this view, so it must not outlive it.
  GameEntry::GetModule<GameEventManager>().OnEventUpdateAction.RemoveAll(this);
  ILoopListControl::OnDestroyed();
}

// The card that her level doesn't open yet; null: there is none.
static const EventCard* LockedCard() {
  for (const EventCard& card : Registry<EventCard>::All())
    if (card.isLocked && card.isLocked()) return &card;
  return nullptr;
}

bool EventsMainView::IsOpen() const {
  // A locked card is enough to open the page, even while no event is shown.
  return NewFTUESaveData::IsOpen(EFtueStageType::Activity_EventsTabDisplay) &&
         (LockedCard() || !GameEntry::GetModule<GameEventManager>().GetShowEventList().empty());
}

static auto PlaceOf(const Ref<IEvent>& event) {
  const EventState state = event->state();
  const int phase = state == EventState::Active ? 1 : state == EventState::EndOfSale ? 2 : 3;
  const bool isToday = state == EventState::Active && event->eventType() == GameEventType::OOTD;
  // Compared from left to right, smaller first and false before true: completed events go last,
  // then the phase counts, then today's OOTD leads the active ones, then the latest start. An
  // active OOTD (false, 1, false) precedes another active event (false, 1, true), and that one
  // precedes an end of sale (false, 2, true).
  return std::tuple(event->uiState() == CommonUIState::Complete, phase, !isToday, -event->startTime().ticks);
}

void EventsMainView::InitData() {
  std::vector<Ref<IEvent>> events = GameEntry::GetModule<GameEventManager>().GetShowEventList();
  std::ranges::stable_sort(events, {}, &PlaceOf);
  rows_.clear();
  // Find's result is dereferenced, so the type of each shown event needs a registered EventCard.
  for (const Ref<IEvent>& event : events)
    AddRow(RowOf(*Registry<EventCard>::Find(event->eventType(), &EventCard::type)), event);
  const EventCard* locked = LockedCard();
  // The last row has no event: it is the locked card or the empty one, so rows_ holds one more
  // than the events.
  AddRow(locked ? RowOf(*locked) : "EventItemEmpty", nullptr);
  InitUI();
}

// What has begun while she looks at the page takes its place there. What is over leaves by itself.
void EventsMainView::AddNew() {
  hasNews_ = false;
  const auto isThere = [this](const Ref<IEvent>& event) {
    return std::ranges::count(rows_, event.Identity(),
                              [](const EventItemData& row) { return row.eventData.Identity(); }) > 0;
  };
  if (!std::ranges::all_of(GameEntry::GetModule<GameEventManager>().GetShowEventList(), isThere)) InitData();
}

void EventsMainView::AddRow(std::string row, Ref<IEvent> event) {
  EventItemData& added = rows_.emplace_back();
  added.row = std::move(row);
  added.eventData = std::move(event);
}

void EventsMainView::Show(bool) {
  GameEventPopupData& wanted = GameEntry::GetModule<GameEventManager>().popupData;
  // Taken out of popupData at once, so the next Show doesn't jump again. If both are set,
  // curEventId wins, and it alone also opens the page.
  const std::string open = std::exchange(wanted.curEventId, ""), go = std::exchange(wanted.gotoEventId, "");
  JumpToTarget(open.empty() ? go : open, !open.empty());
}

void EventsMainView::InitItemView(SceneObject& view, const EventItemData& row, int) {
  EventItemViewBase* const found = view.GetInChildren<EventItemViewBase>(true);
  // A row without an event may have a template without a card component; a row with one must have
  // it.
  if (!row.eventData) {
    if (found) found->ShowLocked();
    return;
  }
  EventItemViewBase& card = *found;
  // Views are recycled, so a tip hanging on this one would end up on another event's card.
  if (tip_ && tip_->Owner()->IsBelow(&view)) tip_->Owner()->Destroy();
  card.EventMain = this;
  Guarded(row.eventData->eventId(), [&] { card.ShowUI(*row.eventData); });  // the others stand all the same
}

std::optional<int> EventsMainView::FindRow(std::string_view eventId) const {
  const auto row = std::ranges::find_if(rows_, [&](const EventItemData& entry) {
    return entry.eventData && entry.eventData->eventId() == eventId;
  });
  if (row == rows_.end()) return std::nullopt;
  return int(row - rows_.begin());
}

void EventsMainView::JumpToTarget(const std::string& eventId, bool isOpen) {
  const std::optional<int> row = FindRow(eventId);
  if (!row) return;
  constexpr int inSight = 1;  // of the cards at the top
  // Rows 0 and 1 are left where they are; from row 2 on the list jumps.
  if (*row > inSight) _mLoopListView->JumpTo(*row);
  if (!isOpen) return;
  constexpr float untilSeen = 0.4f;  // its page grows out of it
  Tween::After(Owner(), untilSeen, [this, eventId] {
    const std::optional<int> place = FindRow(eventId);  // it may have ended, or moved
    // The view is asked for after the delay, since the list may have given it to another row or
    // scrolled past it by then.
    SceneObject* const view = place && Owner()->IsActive() ? _mLoopListView->Shown(*place) : nullptr;
    if (!view) return;
    Open(*view->GetInChildren<EventItemViewBase>(true));
    Panel().ReturnFromCard(GameEntry::GetModule<GameEventManager>().popupData.cameFrom);
  });
}

void EventsMainView::Open(EventItemViewBase& card) {
  const Ref<IEvent> event = card.eventData;
  const EventCard* kind = event ? Registry<EventCard>::Find(event->eventType(), &EventCard::type) : nullptr;
  if (!kind) return;
  // Comes before the checks below, so the red tip goes even if she gets no further than a message.
  GameEntry::GetModule<ActivityManager>().RemoveRedTip(event->eventId());
  // The order decides which message she sees: a completed event says so even if its assets aren't
  // ready, and a teaser isn't asked about assets.
  if (event->uiState() == CommonUIState::Complete)
    return ShowTip("txt_General_Event_Complete_Tip", card.Owner());
  if (event->IsHeldTeaser() || event->IsTeaser())
    return ShowTip("txt_General_Event_Teaser_Tip", card.Owner());
  if (!event->IsAssetReady()) return ShowTip("txt_Addressable_Tooltip_002", card.Owner());
  if (kind->open)
    kind->open(*event);
  else
    OpenPage(std::string(kind->page), event, card.Owner());
}

void EventsMainView::OpenPage(const std::string& path, Ref<IEvent> event, const SceneObject* card) {
  // A closed page stays in place until the next one is opened, so at most one exists here.
  if (page_) page_->Owner()->Destroy();  // the last one has faded
  page_ = Instantiate<EventInfoPage>(path, infoPopRoot.Get());
  if (!page_) return;
  page_->SetEvent(event);
  page_->GrowFrom(card);
  Panel().OpenCard(page_);
}

void EventsMainView::ShowTip(const std::string& textKey, SceneObject* place) {
  if (tip_) tip_->Owner()->Destroy();
  tip_ = GameTipView::Create(place);
  constexpr float aboveShoes = -160;  // somebody behind the curtain says it
  tip_->Owner()->Rect()->anchoredPosition.y = aboveShoes;
  tip_->SetText(GameMultilingualModule::GetLocalizationText(textKey));
  tip_->Show();
}

void EventsMainView::Remove(EventItemViewBase& card) {
  const auto row = std::ranges::find(rows_, card.eventData.Identity(),
                                     [](const EventItemData& entry) { return entry.eventData.Identity(); });
  // A card without an event has a null identity and would match the last row; the second test
  // keeps that row from being erased.
  if (row == rows_.end() || !row->eventData.Identity()) return;
  // Taken before the erase. Afterwards the same index names the first card below: with row 2 gone,
  // the old row 3 is row 2.
  gapIndex_ = int(row - rows_.begin());
  // The gap starts at the card's height plus the spacing, say 300 + 20 = 320, and shrinks to 0 in
  // a quarter of a second. If the card is out of sight, there is nothing to close.
  if (const SceneObject* view = _mLoopListView->Shown(gapIndex_))
    Tween::Value(Owner(), view->Rect()->Height() + _mLoopListView->spacing.y, 0, 0.25f, [this](float gap) {
      gap_ = gap;
    }).Easing(Ease::CubicOut);
  rows_.erase(row);
  _mLoopListView->SetCount(int(rows_.size()), false);
  _mLoopListView->RefreshAll();
}

// The list has just placed its cards: those below one that has gone move up to it.
void EventsMainView::OnLateUpdate() {
  if (hasNews_) AddNew();
  if (gap_ <= 0) return;
  // The offset is taken from the place the list has just given, so cards start where they stood
  // before the removal and rise as gap_ shrinks; cards above gapIndex_ don't move.
  for (const int index : _mLoopListView->ShownIndexes())
    if (index >= gapIndex_) _mLoopListView->Shown(index)->Rect()->anchoredPosition.y -= gap_;
}
