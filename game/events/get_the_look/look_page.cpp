/*
 * Runs the page of a look: its pieces, its tasks and the box they go into. SetEvent fills the
 * page, and ShowTasks rebuilds the rows whenever progress or the phase changes. Claim and Buy each
 * secure the piece first and then go through PutIntoBox, which plays the flight and updates the
 * box. isBusy_ keeps these from overlapping, and phase_ remembers the state the page was last
 * drawn for. As the page or its event can end during a wait, both are checked again afterwards.
 */
#include "game/events/get_the_look/look_page.h"

#include <algorithm>

#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/scene/template.h"
#include "engine/ui/text.h"
#include "game/common/analytics/transaction.h"
#include "game/common/pieces/piece_offer.h"
#include "game/common/rewards/cloth_reward_popup.h"
#include "game/core/start/game_entry.h"
#include "game/events/activity_manager.h"
#include "game/events/event_card.h"
#include "game/events/event_piece.h"
#include "game/events/game_event_manager.h"
#include "game/events/get_the_look/get_the_look.h"
#include "game/events/get_the_look/look_box.h"
#include "game/events/get_the_look/look_task.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/rewards/multiply_reward_pop.h"
#include "game/ui/widgets/loadable_image.h"

REGISTER_TYPE(GTLEventInfoPop)

static const bool hasCard =
    Registry<EventCard>::Add({.type = GameEventType::GetTheLook, .page = "parts/LookPage"});

// Null without a current event and also when it is of another kind.
GTLEvent* GTLEventInfoPop::Event() const { return dynamic_cast<GTLEvent*>(CurrentEvent()); }

void GTLEventInfoPop::OnCreated() {
  EventInfoPage::OnCreated();
  // The row from the template is itself the first row; ShowTasks makes copies of it for the rest.
  rows_ = {task};
  last->onClaim = [this](GTLMisFinalItemView& row) { Claim(&row.Task()).Forget(); };
  GameEntry::GetModule<GameEventManager>().OnEventProgressChangedAction.Add(
      this, [this](EventMission&) { ShowTasks(); });
}

void GTLEventInfoPop::SetEvent(Ref<IEvent> event) {
  EventInfoPage::SetEvent(event);
  // Comes before anything is drawn, so that pieces she got elsewhere already count in the bar and
  // the rows.
  Event()->MarkOwned();
  title->SetText(Event()->CollectionName());
  box->InitUI(*Event());
  // ShowTasks reads phase_ to choose between tasks and sale, so it must be set before that call.
  phase_ = Event()->state();
  ShowPieces();
  ShowTasks();
  // She comes from the banner of a task: it is collected at once.
  const std::string wanted =
      std::exchange(GameEntry::GetModule<GameEventManager>().popupData.curEventMissionId, {});
  // The wanted id was emptied as it was read, so it works for one opening. The task is null if the
  // event has no such mission.
  const Ref<EventMission> task = Event()->FindMission(wanted);
  if (task) GetTheLookModule::Edit().guideStep = GTLGuideStep::Finish;  // she knows what it is about
  if (task && task->state() == EEventMisState::UnclaimedAni) Claim(task).Forget();
}

std::string GTLEventInfoPop::Place() const {
  if (!Event()) return {};
  return Event()->eventId() + (phase_ == EventState::EndOfSale ? "_missioncard_end" : "_missioncard");
}

// She has seen all of it: no dot and no banner tells of it again.
void GTLEventInfoPop::Hide() {
  ActivityManager& activity = GameEntry::GetModule<ActivityManager>();
  activity.ClearNotificationDataByType(AcNotificationType::GetTheLook);
  if (CurrentEvent()) activity.RemoveRedTip(CurrentEvent()->eventId());
  EventInfoPage::Hide();
}

void GTLEventInfoPop::OnUpdate() {
  EventInfoPage::OnUpdate();
  // exchange stores the new state and returns the old one, so this goes on just once per change.
  // isBusy_ is asked before it: a change during a flight leaves phase_ untouched and is noticed at
  // the first update afterwards.
  if (!Event() || isBusy_ || std::exchange(phase_, Event()->state()) == Event()->state()) return;
  GameEntry::GetModule<GameEventManager>().CheckGenerateEvent();
  // The check above may have ended the event, so it is asked for again.
  if (!Event()) return;
  story->SetText(Event()->GetStory());
  box->UpdateProgress(*Event());
  ShowTasks();
}

void GTLEventInfoPop::ShowPieces() {
  std::vector<std::string> pieces = Event()->GetPieces();
  const std::size_t shown = std::min(cells.size(), pieces.size());
  for (std::size_t i = 0; i < cells.size(); ++i) {
    cells[i]->SetActive(i < shown);
    if (i < shown)
      ShowEventPiece(*cells[i]->GetInChildren<LoadableImage>(true), *cells[i]->GetInChildren<Image>(true),
                     GameEntry::GetModule<GamePropManager>().GetItemConfig(pieces[i]));
  }
  // With 8 pieces and 6 cells, six are shown and the text is "+2"; if all fit, it is empty.
  more->SetText(pieces.size() > shown ? Format("+{0}", pieces.size() - shown) : "");
}

// Sort key of a row: what can be claimed comes first (-1), then open tasks (0), then completed
// ones (1).
static int PlaceOf(const Ref<EventMission>& task) {
  if (task->state() == EEventMisState::UnclaimedAni) return -1;
  return task->state() == EEventMisState::Complete ? 1 : 0;
}

void GTLEventInfoPop::ShowTasks() {
  if (!Event()) return;
  const bool isSale = phase_ == EventState::EndOfSale;
  tied->SetActive(!isSale);
  falling->SetActive(isSale);
  std::vector<Ref<EventMission>> tasks = Event()->GetEventMissions();
  Ref<EventMission> final;
  // The task for completing all others gets the separate last row, but it is recognised just at
  // the end of the list. In the sale it stays among the ordinary rows, where its piece can be
  // bought like the rest.
  if (!isSale && !tasks.empty() && tasks.back()->Config().misType == EEventMisType::CompleteAllMissions) {
    final = tasks.back();
    tasks.pop_back();
    // Finished tasks count here even if unclaimed, unlike in DoneTasks. Of five others, two
    // complete and one unclaimed give 3 of 5.
    last->ShowUI(final, int(std::ranges::count_if(tasks, [](const auto& one) { return PlaceOf(one) != 0; })),
                 int(tasks.size()));
  }
  last->Owner()->SetActive(bool(final));
  // Stable, so tasks with the same key keep the event's order and do not jump about at a refresh.
  std::ranges::stable_sort(tasks, {}, &PlaceOf);
  // Rows are added but never removed; spare ones are hidden below and used again. The last row is
  // moved behind each new one to stay at the bottom.
  while (rows_.size() < tasks.size()) {
    rows_.push_back(Instantiate(task.Get(), task->Owner()->Parent()));
    last->Owner()->SetAsLastSibling();
  }
  for (std::size_t i = 0; i < rows_.size(); ++i) {
    rows_[i]->Owner()->SetActive(i < tasks.size());
    if (i >= tasks.size()) continue;
    rows_[i]->onClaim = [this](GTLMisItemView& row) { Claim(&row.Task()).Forget(); };
    rows_[i]->onBuy = [this](GTLMisItemView& row) { Buy(&row.Task()).Forget(); };
    rows_[i]->ShowUI(tasks[i], isSale, Event()->CollectionName(), Event()->GetDiscount());
  }
}

Task<> GTLEventInfoPop::Claim(Ref<EventMission> task) {
  const Ref<GameReward> piece = &task->Reward();
  // isBusy_ is tested first, so a tap during a flight does not claim anything and the reward stays
  // for later. If Claim refuses, nothing is told or shown.
  if (isBusy_ || !task->Claim()) co_return;
  Tell({piece}, {.button = "claim", .reason = Event()->eventId() + "_reward"});
  co_await PutIntoBox(piece, nullptr);
}

// A price at the edge of a list is touched easily: she sees the piece first, large, and what it costs.
Task<> GTLEventInfoPop::Buy(Ref<EventMission> task) {
  // Sets the flag and turns away a second tap in one step, before the offer opens.
  if (std::exchange(isBusy_, true)) co_return;
  const Ref<GTLEventInfoPop> self = this;
  const bool isBought = co_await PieceOffer::Ask(task->Config().reward.rewardId);
  // Done before the page is checked: what was bought completes its task even if the page was
  // closed meanwhile.
  if (isBought && task) task->SetComplete();
  if (!self || IsDying()) co_return;
  isBusy_ = false;
  if (!isBought || !task) co_return;  // without a task its event is over, and so is this page
  // The row is searched for after the wait, since a refresh may have given the task another one.
  // If none shows it, from stays null and PutIntoBox presents the piece in the popup instead.
  Ref<SceneObject> from;
  for (const Ref<GTLMisItemView>& row : rows_)
    if (row->Owner()->IsActive() && &row->Task() == task.Get()) from = row->Piece();
  co_await PutIntoBox(&task->Reward(), from);
}

// It is hers already. It flies out of its row, or is presented first.
Task<> GTLEventInfoPop::PutIntoBox(Ref<GameReward> piece, Ref<SceneObject> from) {
  // Holds back claims, purchases and phase changes until the piece has landed. With from the piece
  // flies out of that place; without it ClothRewardPopup shows it first. Both head for the box's
  // opening.
  isBusy_ = true;
  const Ref<GTLEventInfoPop> self = this;
  box->Play("open");
  if (from)
    co_await MultiplyRewardPop::Show({piece}, {.GetSourcePositionFunc = MultiplyRewardPop::From(from),
                                               .hidesSource = false,
                                               .manualTransform = box->Opening()});
  else
    co_await ClothRewardPopup::OpenAsync({piece}, {.target = box->Opening()});
  // The page may have been closed during the flight, and then no member may be touched any more.
  if (!self || IsDying()) co_return;
  isBusy_ = false;
  // The event can end during the flight too; the flag is already released by then, so the page
  // does not stay locked.
  if (!Event()) co_return;
  box->Play("close");
  box->UpdateProgress(*Event());
  ShowTasks();
}
