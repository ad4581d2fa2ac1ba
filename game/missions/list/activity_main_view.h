// ActivityMainView: the clients' missions. The list shows them; a tap brings the card of one in front of it.
#pragma once
#include "game/missions/client_mission.h"
#include "game/ui/panels/ui_panel.h"
#include "game/ui/scrolling/loop_list_control.h"

class MissionInfoView;
class QzButton;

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
  Ref<MissionList> list;
  Ref<MissionInfoView> card;
  void OnShow(const Arguments& args) override;
  COMPONENT(UIPanel, back, list, card)

 protected:
  void OnCreated() override;
  bool OnBackButtonPress() override;
};
