// MissionList: the page of the clients' missions. The first that waits stands large on top.
#pragma once
#include "game/missions/client_mission.h"
#include "game/missions/list/activity_page.h"
#include "game/missions/list/mission_guest.h"
#include "game/ui/scrolling/loop_list_control.h"

class MissionInfoView;

struct MissionRowData : ILoopListItemData {
  ClientMission* mission = nullptr;     // null: a note that all is done, or
  const MissionGuest* guest = nullptr;  // what stands above them
  bool isTall = false, isEnd = false;   // isEnd: below them all, more is on its way
  std::string templateName() const override {
    return guest      ? guest->Name()
           : isEnd    ? "MoreToCome"
           : !mission ? "EventItemEmpty"
           : isTall   ? "MissionItemView"
                      : "SmallMissionView";
  }
};

class MissionList : public ILoopListControl<MissionRowData>, public IActivityUIControl {
 public:
  Ref<MissionInfoView> card;
  static inline bool wantsCard = false;  // of a mission that she can go on with: it opens by itself

  enum ActivityType ActivityType() const override { return ActivityType::Mission; }
  std::string Location() const override { return "ActivityMainView_mission"; }
  void InitData() override;
  void Show(bool isBackBtn) override;
  const std::vector<MissionRowData>& dataList() const override { return rows_; }
  void InitItemView(SceneObject& view, const MissionRowData& row, int index) override;
  COMPONENT(ILoopListControl, card)

 protected:
  void OnCreated() override;

 private:
  void ShowNextWhole();
  void LetButtonsPop();
  void OpenCard(ClientMission& mission, const SceneObject* row);
  void OpenNextCard();

  std::vector<MissionRowData> rows_;
  bool isShown_ = false;
};
