/*
 * Fills a popup with the current day: its name, the time left, the line of pictures and a row for
 * each round. It reads the day once, when it is created, and hands it on to the views.
 */
#include "game/photo/zurizada/zurizada_dressup_info_pop.h"

#include "engine/base/type_info.h"
#include "engine/ui/text.h"
#include "game/core/start/game_entry.h"
#include "game/events/event_time_view.h"
#include "game/photo/zurizada/zurizada_line.h"
#include "game/photo/zurizada/zurizada_module.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(ZurizadaDressUpInfoPop)

void ZurizadaDressUpInfoPop::Open() {
  GameEntry::GetModule<UIManager>().OpenUI("ui/popup_dressup_mission_Introduction_zurizada").Forget();
}

void ZurizadaDressUpInfoPop::OnCreated() {
  // Connected before the day is looked up, so the popup can be closed even when there is none.
  buttonClose->onClick.Add<&ZurizadaDressUpInfoPop::ClosePanel>(this);
  ZurizadaDay* day = GameEntry::GetModule<ZurizadaModule>().Current();
  if (!day) return;
  title->SetText(day->name());
  time->Follow(day);
  line->Show(*day);
  for (int i = 0; i < std::ssize(rounds); ++i) rounds[std::size_t(i)]->Show(*day, i + 1);
}
