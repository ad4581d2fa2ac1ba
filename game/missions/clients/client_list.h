// ClientList: everybody who brings missions, with those who are still to come.
#pragma once
#include "game/missions/clients/client_manager.h"
#include "game/ui/scrolling/loop_list_control.h"

class LoadablePicture;
class QzButton;
class Text;

struct ClientItemData : ILoopListItemData {
  const ClientData* client = nullptr;
  std::string templateName() const override { return "ClientItemView"; }
};

class ClientItemView : public Component {
 public:
  Ref<Text> title, story, togo;
  Ref<LoadablePicture> place, person;
  Ref<SceneObject> locked, dot;
  Ref<QzButton> info;
  void Show(const ClientData& client);
  COMPONENT(Component, title, story, togo, place, person, locked, dot, info)
};

class ClientList : public ILoopListControl<ClientItemData> {
 public:
  std::function<void(const ClientData&)> onChoose;
  void ShowClients();
  const std::vector<ClientItemData>& dataList() const override { return rows_; }
  void InitItemView(SceneObject& view, const ClientItemData& row, int index) override;
  COMPONENT(ILoopListControl)

 private:
  std::vector<ClientItemData> rows_;
};
