#include "game/missions/list/activity_main_view.h"

#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "game/core/start/game_entry.h"
#include "game/missions/list/mission_info_view.h"
#include "game/missions/list/mission_row.h"
#include "game/missions/mission_analytics.h"
#include "game/missions/mission_manager.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(MissionList)
REGISTER_TYPE(ActivityMainView)

void MissionList::ShowMissions() {
  rows_.clear();
  bool hasOpen = false;
  for (ClientMission* mission : GameEntry::MissionManager().Missions()) {
    if (mission->Config().missionIndex == 0) continue;  // the player's own first look
    AnalyticsMission::SendMissionAvailable(*mission);
    MissionRowData& row = rows_.emplace_back();
    row.mission = mission;
    row.isTall = !mission->IsComplete() && !hasOpen;
    hasOpen |= row.isTall;
  }
  if (!hasOpen) rows_.insert(rows_.begin(), MissionRowData());
  InitUI();
}

void MissionList::InitItemView(SceneObject& view, const MissionRowData& row, int) {
  if (!row.mission) return;
  MissionRow& item = *view.Get<MissionRow>();
  item.Show(*row.mission);
  item.accept->onClick.RemoveAll(this);
  item.accept->onClick.Add(this, [this, mission = row.mission] { onChoose(*mission); });
}

void ActivityMainView::OnCreated() {
  back->onClick.Add<&ActivityMainView::ClosePanel>(this);
  list->onChoose = [this](ClientMission& mission) { card->Show(mission); };
}

void ActivityMainView::OnShow(const Arguments& args) {
  UIPanel::OnShow(args);
  card->Owner()->SetActive(false);
  list->ShowMissions();
}

bool ActivityMainView::OnBackButtonPress() {
  if (card->Owner()->IsActive())
    card->Hide();
  else
    ClosePanel();
  return true;
}
