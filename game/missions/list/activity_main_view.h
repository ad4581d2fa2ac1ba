// ActivityMainView: the clients' missions, and the clients. Each has a list; a tap brings the card of one in front of it.
#pragma once
#include "game/missions/client_mission.h"
#include "game/ui/panels/ui_panel.h"
#include "game/ui/scrolling/loop_list_control.h"

class ClientInfoView;
class ClientList;
class MissionInfoView;
class QzButton;
class Toggle;

struct MissionRowData : ILoopListItemData {
  ClientMission* mission = nullptr;  // null: a note that all is done
  bool isTall = false;
  std::string templateName() const override {
    return !mission ? "EventItemEmpty" : isTall ? "MissionItemView" : "SmallMissionView";
  }
};

class MissionList : public ILoopListControl<MissionRowData> {
 public:
  std::function<void(ClientMission&)> onChoose;
  void ShowMissions();
  const std::vector<MissionRowData>& dataList() const override { return rows_; }
  void InitItemView(SceneObject& view, const MissionRowData& row, int index) override;
  COMPONENT(ILoopListControl)

 private:
  std::vector<MissionRowData> rows_;
};

class ActivityMainView : public UIPanel {
 public:
  Ref<QzButton> back;
  Ref<SceneObject> page;
  Ref<Toggle> missionTab, clientTab;
  Ref<SceneObject> clientDot;
  Ref<MissionList> list;
  Ref<ClientList> clientList;
  Ref<MissionInfoView> card;
  Ref<ClientInfoView> clientCard;
  void OnShow(const Arguments& args) override;
  COMPONENT(UIPanel, back, page, missionTab, clientTab, clientDot, list, clientList, card, clientCard)

 protected:
  void OnCreated() override;
  bool OnBackButtonPress() override;

 private:
  void ShowTab();
  // One thing at a time: the lists, or a card. A mission of a client leads back to her.
  void ShowMission(ClientMission& mission, bool isOfClient);
  void Return();
};
