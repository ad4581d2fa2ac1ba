/*
 * Opens a panel with the round's number, plays the curtain sound and closes the panel again after
 * 1.5 seconds.
 */
#include "game/events/top_stylist/top_stylist_start_round_view.h"

#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"
#include "engine/ui/text.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/sound/ui_sound.h"
#include "game/ui/panels/ui_manager.h"

REGISTER_TYPE(TopStylistStartRoundView)

Task<> TopStylistStartRoundView::Play(int roundIndex) {
  constexpr float opensAndStays = 1.5f;
  const Ref<TopStylistStartRoundView> view =
      co_await GameEntry::GetModule<UIManager>().OpenUI<TopStylistStartRoundView>(
          "ui/top_stylist/TopStylistStartRoundView");
  if (!view) co_return;
  // Rounds count from 0 in the code and from 1 on the sign: index 0 reads as round 1.
  view->titleText->SetText(
      GameMultilingualModule::GetLocalizationText("txt_TopStylist_General_Round_WithNum", roundIndex + 1));
  UISound::PlaySfx("audio/sfx/curtain_open");
  co_await Seconds(opensAndStays);
  // The panel may have gone during the wait.
  if (view) view->ClosePanel();
}
