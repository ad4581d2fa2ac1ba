#include "game/missions/list/activity_main_view.h"

#include "engine/base/type_info.h"
#include "engine/device/preferences.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/button.h"
#include "game/core/analytics/analytics_key.h"
#include "game/core/saving/new_ftue_save_data.h"
#include "game/core/start/game_entry.h"
#include "game/missions/clients/client_info_view.h"
#include "game/missions/clients/client_list.h"
#include "game/missions/clients/client_reward_popup.h"
#include "game/missions/list/mission_info_view.h"
#include "game/missions/list/mission_row.h"
#include "game/missions/mission_analytics.h"
#include "game/missions/mission_manager.h"
#include "game/missions/mission_play.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(MissionList)
REGISTER_TYPE(ActivityMainView)

void MissionList::ShowMissions() {
  rows_.clear();
  bool hasOpen = false;
  for (ClientMission* mission : GameEntry::MissionManager().Missions()) {
    if (mission->Config().missionIndex == 0) continue;  // the player's own first look
    AnalyticsMission::OnListed(*mission);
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

// New clients, and once that nobody is left.
static Task<> Announce() {
  constexpr const char* toldKey = "LastMissionTip";
  co_await ClientRewardPopup::PresentAll();
  if (!GameEntry::MissionManager().IsAllMissionComplete())
    Preferences::SetInt(toldKey, 1);
  else if (Preferences::GetInt(toldKey) == 1) {
    Preferences::SetInt(toldKey, 0);
    co_await GameEntry::UIManager().OpenUI("ui/LastMissionPop");
  }
}

void ActivityMainView::OnCreated() {
  back->onClick.Add<&ActivityMainView::ClosePanel>(this);
  missionTab->onChanged.Add(this, [this](bool) { ShowTab(); });
  list->onChoose = [this](ClientMission& mission) { ShowMission(mission, false); };
  clientList->onChoose = [this](const ClientData& client) {
    page->SetActive(false);
    clientCard->Owner()->SetActive(true);
    clientCard->Show(client);
    GameEntry::ClientManager().MarkSeen();
  };
  clientCard->onChoose = [this](ClientMission& mission) { ShowMission(mission, true); };
  card->onAccept = [](ClientMission& mission) { PlayMission(mission.Config().id).Forget(); };
  clientCard->onClose = card->onClose = [this] { Return(); };
}

void ActivityMainView::OnShow(const Arguments& args) {
  UIPanel::OnShow(args);
  clientTab->Owner()->SetActive(NewFTUESaveData::IsOpen(EFtueStageType::Activity_ClientsTabDisplay));
  card->Owner()->SetActive(false);
  clientCard->Owner()->SetActive(false);
  ShowTab();
  Announce().Forget();
}

void ActivityMainView::ShowTab() {
  page->SetActive(true);
  const bool showsClients = clientTab->isOn;
  sceneLocation = showsClients ? "ActivityMainView_client" : "ActivityMainView_mission";
  AnalyticsKey::SetLocation(sceneLocation);
  list->Owner()->SetActive(!showsClients);
  clientList->Owner()->SetActive(showsClients);
  clientDot->SetActive(GameEntry::ClientManager().IsAnyNew());
  if (showsClients)
    clientList->ShowClients();
  else {
    list->ShowMissions();
    GameEntry::MissionManager().MarkSeen();
  }
}

void ActivityMainView::ShowMission(ClientMission& mission, bool isOfClient) {
  page->SetActive(false);
  clientCard->Owner()->SetActive(false);
  card->Show(mission, !isOfClient);
}

void ActivityMainView::Return() {
  const bool isOfClient = card->Owner()->IsActive() && clientTab->isOn;
  card->Hide();
  clientCard->Owner()->SetActive(isOfClient);
  page->SetActive(!isOfClient);
}

bool ActivityMainView::OnBackButtonPress() {
  if (page->IsActive())
    ClosePanel();
  else
    Return();
  return true;
}
