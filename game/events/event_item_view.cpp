/*
 * Draws an event's card and keeps it up to date. ShowUI fills it for an event; then OnUpdate
 * compares the event's present look with the one drawn last, and redraws the curtain only when
 * they differ. A card whose event is over or gone fades out and is then taken off the page by
 * EventMain.
 */
#include "game/events/event_item_view.h"

#include "engine/base/type_info.h"
#include "engine/motion/animator.h"
#include "engine/motion/tween.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/text.h"
#include "game/core/start/game_entry.h"
#include "game/events/activity_manager.h"
#include "game/events/event_piece.h"
#include "game/events/event_time_view.h"
#include "game/events/events_main_view.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/missions/states/common_state_view.h"
#include "game/ui/widgets/discount_view.h"
#include "game/ui/widgets/loadable_image.h"
#include "game/ui/widgets/loadable_picture.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(EventItemView)

void EventItemView::OnCreated() {
  btn->onClick.Add(this, [this] { EventMain->Open(*this); });
}

// What it stands for now. Until it has presented itself, and until all of it is on the phone, it stays closed.
static EventState LookOf(const IEvent& event) {
  const EventState state = event.state();
  return event.IsHeldTeaser() || (state == EventState::Active && !event.IsAssetReady()) ? EventState::Teaser
                                                                                        : state;
}

void EventItemView::ShowUI(IEvent& event) {
  eventData = &event;
  // A card that is used again may have left the page before; without this OnUpdate would stay
  // idle.
  isLeaving_ = false;
  txtTitle->SetText(event.name());
  m_Bg->Show(event.GetIconPath());
  person->Show(event.GetGuestPath());
  ShowPieces();
  ShowLook(LookOf(event));
  timeBg->Follow(&event);
}

void EventItemView::ShowPieces() {
  const std::vector<std::string> pieces = eventData->GetPieces();
  rewardParent->SetActive(!pieces.empty());
  for (std::size_t i = 0; i < icons.size(); ++i) {
    icons[i]->Owner()->Parent()->SetActive(i < pieces.size());
    if (i < pieces.size())
      ShowEventPiece(*icons[i], *icons[i]->Owner()->Parent()->Find("cell")->Get<Image>(),
                     GameEntry::GetModule<GamePropManager>().GetItemConfig(pieces[i]));
  }
  // With 5 pieces and 3 icons this reads "+2". The smaller of the two is subtracted, since an
  // unsigned size would wrap below zero.
  des1->Owner()->SetActive(pieces.size() > icons.size());
  des1->SetText(Format("+{0}", pieces.size() - std::min(pieces.size(), icons.size())));
}

void EventItemView::ShowLook(EventState look) {
  look_ = look;
  // Ends a fade or a wake left over from before.
  Owner()->Get<Animator>()->Play("rest");
  const bool isComplete = eventData->uiState() == CommonUIState::Complete,
             isClosed = look == EventState::Teaser, isLast = look == EventState::EndOfSale;
  ActiveButton->SetActive(!isComplete);
  closed->SetActive(isClosed && !isComplete);
  tied->SetActive(look == EventState::Active && !isComplete);
  falling->SetActive(isLast && !isComplete);
  guest->SetActive(!isClosed);
  discountView->Owner()->SetActive(isLast && eventData->GetDiscount() < 1);
  if (isLast) discountView->InitUI(eventData->GetDiscount());
  // A held teaser shows no state, whatever uiState says.
  m_StateView->ShowState(eventData->IsHeldTeaser() ? CommonUIState::None : eventData->uiState());
}

void EventItemView::OnUpdate() {
  if (!EventMain || isLeaving_) return;  // an original, or on its way out
  if (!eventData) return Leave();
  redTipObj->SetActive(!eventData->IsHeldTeaser() &&
                       GameEntry::GetModule<ActivityManager>().IsRedTip(eventData->eventId()));
  const EventState look = LookOf(*eventData);
  if (look == EventState::None || look == EventState::Finish) return Leave();
  // ShowLook plays "rest", so calling it in each frame would cut off "wake".
  if (look == look_) return;
  // Read before ShowLook overwrites look_; "wake" is played after it, since ShowLook sets the
  // animator to "rest".
  const bool isWaking = look_ == EventState::Teaser && look == EventState::Active;
  ShowLook(look);
  if (isWaking) Owner()->Get<Animator>()->Play("wake");
}

void EventItemView::Leave() {
  // Keeps OnUpdate from starting the fade anew in each frame until the card is removed.
  isLeaving_ = true;
  Owner()->Get<Animator>()->Play("fade");
  Tween::After(Owner(), 0.2f, [this] { EventMain->Remove(*this); });
}
