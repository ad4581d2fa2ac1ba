/*
 * Shows the clients as a scrolling list and leads from a row to her card, and from there to a
 * mission's card. InitData builds a row for each client, and InitItemView fills a view with it and
 * ties its button to her. ActivityMainView, found among the parents, opens and closes the cards.
 */
#include "game/missions/clients/client_list.h"

#include "engine/base/type_info.h"
#include "engine/draw/sprites.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/text.h"
#include "game/core/saving/new_ftue_save_data.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/missions/clients/client_info_view.h"
#include "game/missions/list/activity_main_view.h"
#include "game/missions/list/mission_info_view.h"
#include "game/missions/mission_manager.h"
#include "game/ui/widgets/loadable_picture.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(ClientItemView)
REGISTER_TYPE(ClientList)

void ClientItemView::Show(const ClientData& client) {
  const ClientManager& clients = GameEntry::GetModule<ClientManager>();
  const bool isHere = clients.HasArrived(client);
  title->SetText(client.config->GetName());
  story->SetText(client.config->GetDescription());
  place->Show("pictures/" + clients.PlaceOf(client));
  person->Show("pictures/" + client.config->clientRes + "_half");
  Owner()->Get<Image>()->sprite = Sprites::Find(isHere ? "ui/card" : "ui/row_locked");
  title->color = title->color.WithAlpha(isHere ? 1 : 0.6f);
  story->color = story->color.WithAlpha(isHere ? 1 : 0.6f);
  info->Owner()->SetActive(isHere);
  // Without missions there is nothing to count down to, so such a client stays pale but shows no
  // lock.
  locked->SetActive(!isHere && !client.missions.empty());
  const int count = clients.MissionsToGo(client);
  // A single mission to go has a text of its own; other counts share one that takes the number.
  togo->SetText(GameMultilingualModule::GetLocalizationText(
      count == 1 ? "txt_Client_Lock_Next" : "txt_Client_Lock_01", count));
  dot->SetActive(clients.IsNew(client));
}

void ClientList::OnCreated() {
  ILoopListControl::OnCreated();
  // Both look for ActivityMainView at the click, so the list needn't hang below it yet when this
  // runs.
  clientCard->onClose = [this] { Owner()->GetInParents<ActivityMainView>()->CloseCard(); };
  clientCard->onChoose = [this](ClientMission& mission) {
    missionCard->SetMission(mission, false);
    Owner()->GetInParents<ActivityMainView>()->OpenCard(missionCard);
  };
}

bool ClientList::IsOpen() const {
  return NewFTUESaveData::IsOpen(EFtueStageType::Activity_ClientsTabDisplay);
}

void ClientList::InitData() {
  rows_.clear();
  // Rows point into the manager's list, so they have to be built anew should that list be.
  for (const ClientData& client : GameEntry::GetModule<ClientManager>().GetClientList())
    rows_.emplace_back().client = &client;
  InitUI();
}

void ClientList::InitItemView(SceneObject& view, const ClientItemData& row, int) {
  ClientItemView& item = *view.Get<ClientItemView>();
  item.Show(*row.client);
  // A view can be filled again for another row; without this, one click would run the old client's
  // handler as well.
  item.info->onClick.RemoveAll(this);
  // Takes the client's pointer rather than the row, which InitData may clear while the handler
  // lives on.
  item.info->onClick.Add(this, [this, client = row.client, from = Ref<SceneObject>(&view)] {
    clientCard->SetClient(*client);
    clientCard->GrowFrom(from.Get());
    // Takes the dot from all clients at once, not just from the one opened.
    GameEntry::GetModule<ClientManager>().MarkSeen();
    Owner()->GetInParents<ActivityMainView>()->OpenCard(clientCard);
  });
}
