// ClientManager: the people who bring missions, in the order in which they arrive. Who owns a client has met her; the
// chain of missions brings her with her first one. New ones present themselves once, and carry a dot until looked at.
#pragma once
#include <vector>

#include "game/core/start/framework_module.h"
#include "game/items/catalogue/client_config.h"
#include "game/items/catalogue/prop_category.h"
#include "game/missions/client_mission_config.h"

struct GameActivityData {                                      // as it is saved
  std::vector<std::string> missionRedIds, clientRedIds;        // not looked at
  std::vector<std::string> eventRedIds;                        // events that have begun since
  Dict<std::string, std::vector<std::string>> eventMisRedIds;  // and what can be collected in each
  std::vector<std::string> newClientIds;                       // have not presented themselves
  bool hasShowStarTip = false;                                 // StarTip
  SAVED_RECORD(missionRedIds, clientRedIds, eventRedIds, eventMisRedIds, newClientIds, hasShowStarTip)
};

struct ClientData {
  const ClientConfig* config;
  std::vector<const ClientMissionConfig*> missions;  // in the order of the chain
};

class ClientManager : public FrameworkModule {
 public:
  static inline std::string
      CurTestClientId;  // comes to every mission while testers want her; empty: nobody does

  void InitModule() override;
  void Shutdown() override;

  const std::vector<ClientData>& GetClientList() const { return clients_; }
  const ClientData* GetClient(std::string_view id) const;  // null when there is none
  bool HasArrived(const ClientData& client) const;
  int MissionsToGo(const ClientData& client) const;     // until she arrives
  std::string PlaceOf(const ClientData& client) const;  // picture of the newest mission that was won for her

  bool IsNew(const ClientData& client) const;
  bool IsAnyNew() const;
  void MarkSeen();               // all of them
  const ClientData* TakeNext();  // who has not presented herself yet; null when all have
  bool HasNext() const;

 private:
  void OnPropChanged(PropCategory category, const std::string& id, int count);
  std::vector<ClientData> clients_;
};
