/*
 * Opens a panel that tells of a finished collection, fills it from the event's row, and ends when
 * the panel is answered.
 */
#include "game/events/collection_finish_popup.h"

#include "engine/base/type_info.h"
#include "engine/draw/sprites.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/events/currency_event.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/loadable_picture.h"

REGISTER_TYPE(CollectionFinishPopup)

Task<> CollectionFinishPopup::Open(std::string panel, const CurrencyEvent& event) {
  const Ref<CollectionFinishPopup> popup =
      co_await GameEntry::GetModule<UIManager>().OpenUI<CollectionFinishPopup>(panel);
  if (!popup) co_return;
  // The event is read after the panel has opened, so it must live at least that long. An empty
  // place keeps the popup's own location.
  if (!event.BoardPlace().empty()) popup->popupLocation = event.BoardPlace();
  const CurrencyEventConfig& row = event.Row();
  popup->name->SetText(GameMultilingualModule::GetLocalizationText("txt_" + row.CollectionId));
  popup->words->SetText(GameMultilingualModule::GetLocalizationText("txt_" + row.CollectionId + "_Story"));
  popup->icon->sprite = Sprites::Find("icons/" + row.CollectionId);
  popup->place->Show(row.place);
  // The picture named in wears goes before the plain guest.
  popup->guest->Show(row.wears.empty() ? row.guest : row.wears);
  co_await popup->answer_.Task();
}
