/*
 * Fills the popup once, from the festival it is handed: open cards as a number and as a bar, texts
 * about the coin, and pictures in the style of its kind.
 */
#include "game/events/festival/festival_progress_popup.h"

#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/draw/sprites.h"
#include "engine/scene/rect_transform.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/core/start/game_entry.h"
#include "game/events/festival/festival_event.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/views/item_icon.h"

REGISTER_TYPE(FestivalProgressPopup)

void FestivalProgressPopup::ShowEvent(IEvent& shown) {
  // A cast to a reference can't give null: an event of another type throws std::bad_cast here.
  const auto& event = dynamic_cast<FestivalEvent&>(shown);
  ShowScene(event.GetScene(EventMoment::Runs));
  progressText->SetText(Format("{0}/{1}", event.OpenCount(), FestivalTables::MAP_SIZE));
  m_TextEarn->SetText(event.Module().TextOf("Progress_Des_Earn"));
  // The text from the tables is itself a pattern, and the price is put into it.
  m_TextUse->SetText(Format(event.Module().TextOf("Progress_Des_Use"), FestivalEvent::Price()));
  LoadIcon(*coin, GameEntry::GetModule<GamePropManager>().GetItemConfig(event.Config().Coin()));
  const char* const style = event.Config().HasLanterns() ? "festival_A" : "festival_B";
  barBack->sprite = Sprites::Find(Format("{0}/count_off", style));
  barOpen->sprite = Sprites::Find(Format("{0}/count_on", style));
  // The anchor is a share of the parent's width: three of twelve cards give 0.25, a quarter of the
  // bar.
  bar->Rect()->anchorMax.x = event.GetProgress();
  // front() needs at least one piece; without any, the icon is left as it was.
  if (const std::vector<std::string> pieces = event.GetPieces(); !pieces.empty())
    LoadIcon(*goalIcon, GameEntry::GetModule<GamePropManager>().GetItemConfig(pieces.front()));
}
