// Events of an older game, of which each had a single run.
#include <algorithm>

#include "game/core/saving/storage_fixes.h"
#include "game/events/fashion_week/fashion_week_event.h"
#include "game/events/get_the_look/get_the_look.h"
#include "game/events/maze/maze_save_data.h"
#include "game/items/inventory/goods_fixes.h"

// Else the first maze would come again, already over.
STORAGE_FIX(FixSprint22, [](StorageData& document) {
  MazeSaveData& saved = *document.mazeSaveData;
  saved.lastIndex = 0;
  for (auto& [key, run] : saved.Dict) {
    if (run.targetIndex == 0) run.targetIndex = 1;
    if (run.configIndex == 0) run.configIndex = 1;
    saved.lastIndex = std::max(saved.lastIndex, run.targetIndex);
  }
  return true;
})

// The buttons of the look had one memory for all runs.
STORAGE_FIX(FixSprint29, [](StorageData& document) {
  if (document.fashionWeekSaveData->lastIndex == 1 && GoodsFixes::Owns(document, "dress_0046_01"))
    GoodsFixes::AddPiece(document, "shoes_0094_01", PropSource::MissionReward);
  GTLEventData& looks = *document.gtlEventData;
  if (!looks.isPlayedBtnAni) return false;
  const auto haveFlown = [](GTLEventBean& look) { look.isPlayedBtnAni = look.isShopBtnPlayedAni = true; };
  if (looks.eventBean) haveFlown(*looks.eventBean);
  std::ranges::for_each(looks.eventDatas, haveFlown);
  return true;
})
