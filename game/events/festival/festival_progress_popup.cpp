#include "game/events/festival/festival_progress_popup.h"

#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/scene/rect_transform.h"
#include "engine/ui/text.h"
#include "game/core/start/game_entry.h"
#include "game/events/festival/festival_event.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/views/item_icon.h"
#include "game/ui/widgets/loadable_picture.h"

REGISTER_TYPE(FestivalProgressPopup)

void FestivalProgressPopup::ShowEvent(IEvent& shown) {
  const auto& event = dynamic_cast<FestivalEvent&>(shown);
  place->Show(event.Row().place);
  person->Show(event.Row().waits);
  title->SetText(event.name());
  progressText->SetText(Format("{0}/{1}", event.OpenCount(), FestivalTables::MAP_SIZE));
  m_TextUse->SetText(Format(m_TextUse->text, FestivalEvent::Price()));
  bar->Rect()->anchorMax.x = event.GetProgress();
  if (const std::vector<std::string> pieces = event.GetPieces(); !pieces.empty())
    LoadIcon(*goalIcon, GameEntry::GetModule<GamePropManager>().GetItemConfig(pieces.front()));
}
