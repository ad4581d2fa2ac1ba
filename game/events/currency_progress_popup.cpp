/*
 * Shows how far she is in a currency event, with texts and currency taken from the event's module
 * and the numbers from the event itself. One clamped part between 0 and 1 decides the text, the
 * bar, the percentage and where she stands.
 */
#include "game/events/currency_progress_popup.h"

#include <algorithm>

#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/draw/sprites.h"
#include "engine/scene/rect_transform.h"
#include "engine/ui/image.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"
#include "game/events/currency_event_module.h"
#include "game/events/event_piece.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/views/item_icon.h"

REGISTER_TYPE(CurrencyProgressPopup)

void CurrencyProgressPopup::ShowEvent(IEvent& shown) {
  const auto& event = dynamic_cast<CurrencyEvent&>(shown);
  const CurrencyEventModule& module = event.Module();
  // Over an open board the popup goes where the event wants it, if it names a place; otherwise
  // popupLocation stays as it was.
  if (module.IsBoardOpen() && !event.BoardPlace().empty()) popupLocation = event.BoardPlace();
  ShowScene(event.GetScene(EventMoment::Runs));
  const float part = std::clamp(event.GetProgress(), 0.f, 1.f);
  const bool isFull = part >= 0.99999f;
  // With the name Maze, a full bar gives the key txt_Maze_Progress_Done, unless the module
  // overrides TextOf.
  info->SetText(module.TextOf(isFull ? "Progress_Done" : "Progress_Info"));
  progress->SetValue(part);
  percent->SetText(Format("{0}%", isFull ? 100 : int(part * 100)));
  if (isFull) {
    percent->color = full;
    progress->fill->Owner()->Get<Image>()->sprite = Sprites::Find("ui/bar_teal");
  }
  // This and the next line are opposites, so exactly one of the two figures is active on the bar.
  herself->SetActive(module.Form().showsHerself);
  coin->Owner()->SetActive(!module.Form().showsHerself);
  LoadIcon(*coin, GameEntry::GetModule<GamePropManager>().GetItemConfig(std::string(module.Currency())));
  float& place = who->Rect()->anchoredPosition.x;
  place = part * progress->Owner()->Rect()->Width();
  constexpr float room = 56, before = 200;  // beside her; the number stands before her when it fits there
  // On a bar 800 wide, a part of 0.2 puts her at 160 and the number at 216; at 0.3 she is at 240
  // and the number isn't moved.
  if (place < before) percent->Owner()->Rect()->anchoredPosition.x = place + room;
  if (const std::vector<std::string> pieces = event.GetPieces(); !pieces.empty())
    ShowEventPiece(*prizeIcon, *prize, GameEntry::GetModule<GamePropManager>().GetItemConfig(pieces.front()));
}
