/*
 * Opens the restart popup and waits until it has been answered; when the panel can't be opened,
 * the wait ends at once.
 */
#include "game/events/sorting/sorting_restart_popup.h"

#include "engine/base/type_info.h"
#include "game/core/start/game_entry.h"
#include "game/ui/panels/ui_manager.h"

REGISTER_TYPE(SortingRestartPopup)

Task<> SortingRestartPopup::Open() {
  const Ref<SortingRestartPopup> popup =
      co_await GameEntry::GetModule<UIManager>().OpenUI<SortingRestartPopup>("ui/SortingRestartPop");
  if (popup) co_await popup->answer_.Task();
}
