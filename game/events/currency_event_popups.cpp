/*
 * Fills three popups of a currency event from its current row: the preview with story and
 * presents, the progress with bar and prize, and the sale with its pictures. Each ShowEvent casts
 * the event to CurrencyEvent by reference, so an event of another kind throws std::bad_cast.
 */
#include "game/events/currency_event_popups.h"

#include <algorithm>

#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/draw/sprites.h"
#include "engine/scene/rect_transform.h"
#include "engine/ui/image.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"
#include "game/core/tables/multilingual_module.h"
#include "game/events/currency_event.h"
#include "game/events/event_piece.h"
#include "game/events/gtl_active_reward_list_view2.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/ui/widgets/loadable_image.h"
#include "game/ui/widgets/loadable_picture.h"

REGISTER_TYPE(CurrencyPreviewPopup)
REGISTER_TYPE(CurrencyProgressPopup)
REGISTER_TYPE(CurrencySalePopup)

void CurrencyPreviewPopup::ShowEvent(IEvent& shown) {
  const auto& event = dynamic_cast<CurrencyEvent&>(shown);
  place->Show(event.Row().place);
  person->Show(event.Row().guest);
  title->SetText(event.name());
  info->SetText(event.GetStory());
  rewardListView->ShowUI(event.GetPresents());
}

void CurrencyProgressPopup::ShowEvent(IEvent& shown) {
  const auto& event = dynamic_cast<CurrencyEvent&>(shown);
  place->Show(event.Row().place);
  person->Show(event.Row().waits);
  title->SetText(event.name());
  const float part = std::clamp(event.GetProgress(), 0.f, 1.f);
  const bool isFull = part >= 0.99999f;
  progress->SetValue(part);
  // The cast cuts off decimals, so 0.996 reads 99% and 100% is kept for a full bar. The threshold
  // just below 1 allows for float rounding.
  percent->SetText(Format("{0}%", isFull ? 100 : int(part * 100)));
  if (isFull) {
    percent->color = full;
    info->SetText(GameMultilingualModule::GetLocalizationText(done));
    progress->fill->Owner()->Get<Image>()->sprite = Sprites::Find("ui/bar_teal");
  }
  // A reference, so the assignment below moves her; from here on the name hides the picture member
  // used above.
  float& place = who->Rect()->anchoredPosition.x;
  place = part * progress->Owner()->Rect()->Width();
  constexpr float room = 56, before = 200;  // beside her; the number stands before her when it fits there
  // On a bar 600 wide, a part of 0.25 puts her at 150 and the number at 206. From 200 on the
  // number keeps its place from the template.
  if (place < before) percent->Owner()->Rect()->anchoredPosition.x = place + room;
  if (const std::vector<std::string> pieces = event.GetPieces(); !pieces.empty())
    ShowEventPiece(*prizeIcon, *prize, GameEntry::GetModule<GamePropManager>().GetItemConfig(pieces.front()));
}

void CurrencySalePopup::ShowEvent(IEvent& shown) {
  const auto& event = dynamic_cast<CurrencyEvent&>(shown);
  place->Show(event.Row().place);
  person->Show(event.Row().sells);
}
