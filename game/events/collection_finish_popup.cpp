#include "game/events/collection_finish_popup.h"

#include "engine/base/type_info.h"
#include "engine/draw/sprites.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/loadable_picture.h"

REGISTER_TYPE(CollectionFinishPopup)

Task<> CollectionFinishPopup::Open(std::string panel, std::string collectionId, Pictures pictures) {
  const Ref<CollectionFinishPopup> popup =
      co_await GameEntry::GetModule<UIManager>().OpenUI<CollectionFinishPopup>(panel);
  if (!popup) co_return;
  popup->name->SetText(GameMultilingualModule::GetLocalizationText("txt_" + collectionId));
  popup->words->SetText(GameMultilingualModule::GetLocalizationText("txt_" + collectionId + "_Story"));
  popup->icon->sprite = Sprites::Find("icons/" + collectionId);
  if (!pictures.place.empty()) popup->place->Show(pictures.place);
  if (!pictures.guest.empty()) popup->guest->Show(pictures.guest);
  co_await popup->answer_.Task();
}
