/*
 * Fills the popups of one event: its announcement, its start, the state of its box, its last day,
 * and the rewards left over at the end. They are filled once, when they open. The teaser and the
 * last-day popup also keep the event and ask for its state at each update, so that they close when
 * their phase is over. Lists of pieces come in the order of the event and are turned round where
 * the best piece is to be seen first.
 */
#include "game/events/get_the_look/look_popups.h"

#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/scene/template.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/characters/role/role_look.h"
#include "game/core/start/game_entry.h"
#include "game/events/event_piece.h"
#include "game/events/event_time_view.h"
#include "game/events/get_the_look/get_the_look.h"
#include "game/events/get_the_look/look_box.h"
#include "game/events/get_the_look/look_rail.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/views/item_cell.h"
#include "game/items/views/item_icon.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/loadable_image.h"

REGISTER_TYPE(GTLTeaserPop)
REGISTER_TYPE(GTLActivePop)
REGISTER_TYPE(GTLProgressPopup)
REGISTER_TYPE(GTLEndOfPop)
REGISTER_TYPE(GTLEndRewardPopup)

Task<> GTLTeaserPop::Show(Ref<GTLEvent> event) {
  const auto popup = co_await GameEntry::GetModule<UIManager>().OpenUI<GTLTeaserPop>("ui/GTLTeaserPop");
  if (!popup) co_return;
  // OnUpdate closes a popup that has no event, so this is set right after opening, before anything
  // else is awaited.
  popup->event_ = event;
  popup->popupName = event->eventId() + "_tears_popup";
  popup->time->Follow(event);
  popup->ShowScene(event->GetScene(EventMoment::Opens));
  // Ids without a dress are passed over. All shoes go into the same image, so with two pairs the
  // later one would stay.
  for (const std::string& id : event->GetPieces())
    if (const auto* piece = FindDress(id); piece && piece->clothesType == DressCategory::Shoes)
      LoadIcon(*popup->shoes, piece);
  co_await popup->End();
}

void GTLTeaserPop::OnUpdate() {
  UIPanel::OnUpdate();
  // InHide keeps it from being closed a second time while it is already going away.
  if (!InHide() && (!event_ || event_->state() != EventState::Teaser)) ClosePanel();
}

void GTLActivePop::ShowEvent(IEvent& shown) {
  const auto& event = dynamic_cast<GTLEvent&>(shown);
  popupName = event.eventId() + "_active_popup";
  ShowScene(event.GetScene(EventMoment::Opens));
  // GetPieces returns a list of its own, so turning it round leaves the order in the event as it
  // was.
  std::vector<std::string> pieces = event.GetPieces();
  std::ranges::reverse(pieces);  // the best one is seen first
  itemParent->ShowUI(pieces);
}

void GTLProgressPopup::ShowEvent(IEvent& shown) {
  const auto& event = dynamic_cast<GTLEvent&>(shown);
  title->SetText(event.CollectionName());
  box->InitUI(event);
}

void GTLEndOfPop::ShowEvent(IEvent& shown) {
  const auto& event = dynamic_cast<GTLEvent&>(shown);
  // Kept for OnUpdate, which closes the popup when there is no event or its last day is over.
  shown_ = &shown;
  ShowScene(event.GetScene(EventMoment::Ends));
  // The discount is a fraction of 1, and the half rounds it to whole percents: 0.125 gives 12.5 +
  // 0.5, so 13%, where cutting alone would give 12%.
  discount->SetText(Format("{0}%", int(100 * event.Row().discount + 0.5f)));
  // The original stays hidden and its copies are switched on one by one, so with nothing missing
  // the row is empty.
  reward->SetActive(false);
  std::vector<std::string> missing = event.MissingPieces();
  std::ranges::reverse(missing);  // the best one is seen first
  for (const std::string& id : missing) {
    const Ref<SceneObject> cell = Instantiate(reward.Get(), reward->Parent());
    cell->SetActive(true);
    const PropItemConfig_Dress* piece = FindDress(id);
    LoadIcon(*cell->Find("icon")->Get<LoadableImage>(), piece);
    if (piece) ShowRarity(*cell, piece->rarity);
  }
}

// It lives on the day on which the others would be gone.
void GTLEndOfPop::OnUpdate() {
  UIPanel::OnUpdate();
  if (!InHide() && (!shown_ || shown_->state() != EventState::EndOfSale)) ClosePanel();
}

// The first reward that is a dress, and whose look has a box to instantiate, decides how this
// popup's box appears. If there is none, the images stay as they are in the popup.
void GTLEndRewardPopup::ShowUI(EventRewardSettlementData data) {
  for (const Ref<GameReward>& reward : data.rewards) {
    const PropItemConfig_Dress* piece = FindDress(reward->ID());
    const Ref<SceneObject> own =
        piece ? Instantiate(GTLCollectionView::PathOf(piece->collectionId), Owner()) : nullptr;
    if (!own) continue;
    inside->sprite = own->Find("inside")->Get<Image>()->sprite;
    box->sprite = own->Find("box")->Get<Image>()->sprite;
    sign->LoadSprite("icons/" + piece->collectionId);
    // The copy was needed only for its two sprites, and goes before it could be seen beside the
    // popup's own box.
    own->Destroy();
    break;
  }
  // This comes last because it moves the data away, and the loop above still reads the rewards.
  EventRewardSettlementPop2::ShowUI(std::move(data));
}
