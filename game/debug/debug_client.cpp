// The debug panel's row "Client": who comes to every mission, whoever was announced.
#include <algorithm>

#include "engine/base/type_info.h"
#include "engine/ui/dropdown.h"
#include "game/core/start/game_entry.h"
#include "game/missions/clients/client_manager.h"
#include "game/ui/widgets/qz_button.h"

namespace {

class DebugNPCSelect : public Component {
 public:
  Ref<Dropdown> dropdown;
  Ref<QzButton> button;
  COMPONENT(Component, dropdown, button)

 protected:
  void OnStart() override {
    std::vector<std::string> people;
    for (const ClientData& client : GameEntry::GetModule<ClientManager>().GetClientList())
      people.push_back(client.config->clientRes);
    // Sorted before "none" goes in, so that "none" stays at place 0 and not among the names.
    std::ranges::sort(people);
    people.insert(people.begin(), "none");
    // The setting holds a client's id while the list shows clientRes, so the id is looked up
    // first. No client found means "none".
    const ClientData* chosen =
        GameEntry::GetModule<ClientManager>().GetClient(ClientManager::CurTestClientId);
    const auto place = std::ranges::find(people, chosen ? chosen->config->clientRes : "none");
    // Worked out before the list is moved into the dropdown; afterwards the iterator would be of
    // no use.
    const int index = int(place - people.begin());
    dropdown->SetOptions(std::move(people));
    dropdown->SetChosenWithoutNotice(index);
    button->onClick.Add<&DebugNPCSelect::OnButtonClick>(this);
  }

 private:
  void OnButtonClick() {
    const std::string& person = dropdown->options[dropdown->Chosen()];
    // Cleared first, so that "none", which matches no client, leaves the setting empty. If several
    // clients share a clientRes, the last of them is taken.
    ClientManager::CurTestClientId.clear();
    for (const ClientData& client : GameEntry::GetModule<ClientManager>().GetClientList())
      if (client.config->clientRes == person) ClientManager::CurTestClientId = client.config->id;
  }
};
REGISTER_TYPE(DebugNPCSelect)

}  // namespace
