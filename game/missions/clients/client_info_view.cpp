/*
 * Fills a client's card and lays out her missions in rows of three. SetClient may be called again
 * for another client: it clears the old rows, then builds new ones through AddMission. Clicks
 * leave by onClose and onChoose, which the card's owner has to set.
 */
#include "game/missions/clients/client_info_view.h"

#include <algorithm>

#include "engine/base/type_info.h"
#include "engine/scene/template.h"
#include "engine/ui/text.h"
#include "game/core/start/game_entry.h"
#include "game/missions/clients/client_manager.h"
#include "game/missions/mission_manager.h"
#include "game/ui/widgets/loadable_picture.h"
#include "game/ui/widgets/qz_button.h"
#include "game/ui/widgets/star_row.h"

REGISTER_TYPE(ClientInfoView)

void ClientInfoView::OnCreated() {
  // onClose is read at the click, not here, so it may be set after the card was created.
  close->onClick.Add(this, [this] { onClose(); });
}

// Those that have come stand as in the missions' list, the others behind them.
static std::vector<const ClientMissionConfig*> MissionsOf(const ClientData& client) {
  std::vector<const ClientMissionConfig*> all;
  // Configs are compared by address, so both lists must point into the same loaded table.
  for (const ClientMission* mission : GameEntry::GetModule<MissionManager>().Missions())
    if (std::ranges::count(client.missions, &mission->Config()) > 0) all.push_back(&mission->Config());
  // Adds what the first pass didn't find. With A, B and C in the chain and B, A in the missions'
  // list, the order becomes B, A, C.
  for (const ClientMissionConfig* mission : client.missions)
    if (std::ranges::count(all, mission) == 0) all.push_back(mission);
  return all;
}

void ClientInfoView::SetClient(const ClientData& client) {
  title->SetText(client.config->GetName());
  story->SetText(client.config->GetDescription());
  person->Show("pictures/" + client.config->clientRes + "_half");
  place->Show("pictures/" + GameEntry::GetModule<ClientManager>().PlaceOf(client));
  for (const Ref<SceneObject>& row : missions->Children()) row->Destroy();
  constexpr std::size_t rowLength = 3;
  Ref<SceneObject> row;
  const std::vector<const ClientMissionConfig*> shown = MissionsOf(client);
  for (std::size_t i = 0; i < shown.size(); ++i) {
    // The first pass always makes a row, so row is set before it is used. Four missions give two
    // rows, begun at 0 and 3.
    if (i % rowLength == 0) row = Instantiate("parts/ClientMissionRow", missions.Get());
    AddMission(*row, *shown[i]);
  }
  playAgain->SetActive(std::ranges::any_of(client.missions, [](const auto& config) {
    const ClientMission* mission = GameEntry::GetModule<MissionManager>().Find(config->id);
    // Counts missions with some stars but not all: one without a star was not won yet, and one
    // that is done has nothing left.
    return mission && mission->Data().star > 0 && !mission->IsDone();
  }));
}

void ClientInfoView::AddMission(SceneObject& row, const ClientMissionConfig& config) {
  ClientMission* mission =
      GameEntry::GetModule<MissionManager>().Find(config.id);  // null: it has not come yet
  const Ref<SceneObject> cell = Instantiate("parts/ClientMissionItem", &row);
  cell->GetInChildren<LoadablePicture>()->Show("pictures/" + config.backgroundImage);
  cell->Find("locked")->SetActive(!mission);
  cell->Find("plate")->SetActive(!config.ignoreStar);
  cell->GetInChildren<StarRow>(true)->SetCount(mission ? mission->Data().star : 0);
  // A mission that hasn't come gets no handler, so its cell does nothing. The captured pointer
  // must stay valid for as long as the cell can be clicked.
  if (mission) cell->Get<QzButton>()->onClick.Add(this, [this, mission] { onChoose(*mission); });
}
