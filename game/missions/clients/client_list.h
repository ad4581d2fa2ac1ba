// ClientList: everybody who brings missions, with those who are still to come.
#pragma once
#include "game/missions/clients/client_manager.h"
#include "game/missions/list/activity_page.h"
#include "game/ui/scrolling/loop_list_control.h"

class ClientInfoView;
class LoadablePicture;
class MissionInfoView;
class QzButton;
class Text;

// What the loop list needs for one row: whom to show, and the template, which must carry a
// ClientItemView for InitItemView to find.
struct ClientItemData : ILoopListItemData {
  const ClientData* client = nullptr;
  std::string templateName() const override { return "ClientItemView"; }
};

// Keeps no client of its own: Show sets texts, pictures, colours and visibility afresh, so one
// view can serve different rows in turn.
class ClientItemView : public Component {
 public:
  Ref<Text> title, story, togo;
  Ref<LoadablePicture> place, person;
  Ref<SceneObject> locked, dot;
  Ref<QzButton> info;
  void Show(const ClientData& client);
  COMPONENT(Component, title, story, togo, place, person, locked, dot, info)
};

class ClientList : public ILoopListControl<ClientItemData>, public IActivityUIControl {
 public:
  // Both cards must be bound before OnCreated, which sets callbacks on the first and opens the
  // second from them.
  Ref<ClientInfoView> clientCard;
  Ref<MissionInfoView> missionCard;

  enum ActivityType ActivityType() const override { return ActivityType::Client; }
  std::string Location() const override { return "ActivityMainView_client"; }
  bool IsOpen() const override;
  void InitData() override;
  const std::vector<ClientItemData>& dataList() const override { return rows_; }
  void InitItemView(SceneObject& view, const ClientItemData& row, int index) override;
  COMPONENT(ILoopListControl, clientCard, missionCard)

 protected:
  void OnCreated() override;

 private:
  // dataList hands this out by reference, so changes show without a copy; InitData refills it in
  // the manager's order.
  std::vector<ClientItemData> rows_;
};
