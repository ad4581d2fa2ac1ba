/*
 * Writes the time left until the record's UnlockTime into the timer, afresh at each update, so it
 * keeps no countdown of its own and follows a changed record at once.
 */
#include "game/events/album/album_teaser.h"

#include "engine/base/type_info.h"
#include "engine/ui/text.h"
#include "game/core/basics/game_global_util.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/events/album/album.h"

REGISTER_TYPE(DARTeaserView)

void DARTeaserView::OnUpdate() {
  const TimeSpan left =
      GameEntry::GetModule<DailyActivityRewardsModule>().Record().UnlockTime - GameGlobalUtil::Now();
  timer->SetText(GameMultilingualModule::GetLocalizationText("txt_DailyActivityReward_UI_startTime",
                                                             GameGlobalUtil::toCdLabel(left)));
}
