/*
 * Shows a bubble once below the stars of a finished but not yet exhausted mission. Enabling the
 * component starts Show, which waits, checks that nothing else claims the screen, asks StarsToWin
 * for a suitable row and places the tip there. The saved flag hasShowStarTip ends the matter for
 * good.
 */
#include "game/missions/star_tip.h"

#include "engine/base/type_info.h"
#include "engine/scene/rect_transform.h"
#include "engine/ui/canvas.h"
#include "game/common/guides.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/missions/clients/client_manager.h"
#include "game/missions/list/mission_list.h"
#include "game/missions/list/mission_row.h"
#include "game/ui/panels/dressup_purchase_tip.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/star_row.h"

REGISTER_TYPE(StarTip)

SceneObject* StarTip::StarsToWin() const {
  const ClientMission* latest = nullptr;
  SceneObject* stars = nullptr;
  const RecyclingList& rows = *list->_mLoopListView;  // below its last row it leaves room for the menu
  constexpr float bubble = 110;                       // hangs below the stars
  // The lowest height at which stars still leave room for the bubble. With a bottom padding of 90
  // and a screen scale of 0.5 it lies (90 + 110) * 0.5 = 100 above the list's lower edge.
  const float menu =
      rows.Owner()->Rect()->WorldBounds().y + (rows.padding.bottom + bubble) * Canvas::ScreenScale();
  for (const int index : list->_mLoopListView->ShownIndexes()) {
    const ClientMission* mission = list->dataList()[std::size_t(index)].mission;
    if (!mission || !mission->IsComplete() || mission->IsDone()) continue;
    // Rows may come in either order, so the highest missionIndex wins by comparison and not by
    // position.
    if (latest && latest->Config().missionIndex > mission->Config().missionIndex) continue;
    const MissionRow* row = list->_mLoopListView->Shown(index)->Get<MissionRow>();
    // latest is set only after this test, so a newer mission that sits too low doesn't displace an
    // older one with room.
    if (!row->stars || row->stars->Owner()->Rect()->WorldBounds().y < menu) continue;
    latest = mission;
    stars = row->stars->Owner();
  }
  return stars;
}

Routine StarTip::Show() {
  constexpr float untilAllRests = 1, seconds = 5;
  StorageManager& storage = GameEntry::GetModule<StorageManager>();
  if (storage.StorageData().activityData->hasShowStarTip) co_return;
  co_await Seconds(untilAllRests);
  // Things may have changed during the wait. Leaving here doesn't set the flag, so the next
  // enabling tries again.
  if (Guides::IsRunning() || GameEntry::GetModule<UIManager>().HasPopup() || !list->Owner()->IsActive())
    co_return;
  const SceneObject* stars = StarsToWin();
  if (!stars) co_return;
  const Rect place = stars->Rect()->WorldBounds();
  starTip->Owner()->SetPosition({place.x, place.y, 0});
  starTip->Show(seconds);
  storage.Edit().activityData->hasShowStarTip = true;
}
