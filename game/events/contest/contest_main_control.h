// ContestMainControl: the contests' page in the missions' panel. On top stand results, then what she can enter, votes, and what is
// over. It is evening there: the night lies over the home for as long as the page is in sight.
#pragma once
#include <optional>

#include "game/events/contest/contest_mission.h"
#include "game/missions/list/activity_page.h"
#include "game/ui/scrolling/loop_list_control.h"

class CommonStateView;
class ContestCountdownView;
class ContestMissionInfoView;
class LoadablePicture;
class QzButton;
class Text;

class ContestMissionItemView : public Component {  // a card
 public:
  Ref<LoadablePicture> place, person;
  Ref<Text> missionName;
  Ref<CommonStateView> stateView;
  Ref<ContestCountdownView> countdown;
  Ref<QzButton> accetpButton;
  Ref<SceneObject> premiumOverlay, redTipObj;
  Color firstColor, otherColor;  // of the button's label
  std::function<void(ContestMissionItemView&)> onTap;

  void Show(Ref<ContestMission> contest, bool isFirst);  // the first one has the berry button
  const Ref<ContestMission>& Contest() const { return contest_; }
  COMPONENT(Component, place, person, missionName, stateView, countdown, accetpButton, premiumOverlay,
            redTipObj, firstColor, otherColor)

 protected:
  void OnCreated() override;
  void OnUpdate() override;

 private:
  Ref<ContestMission> contest_;
};

struct ContestRow : ILoopListItemData {
  std::string row;
  Ref<ContestMission> contest;
  std::string templateName() const override { return row; }
};

class ContestMainControl : public ILoopListControl<ContestRow>, public IActivityUIControl {
 public:
  Ref<SceneObject> infoPopRoot;  // a contest's own page lies there
  Ref<SceneObject> night;
  Ref<SceneObject> m_CollectionView, collectionDots;
  Ref<QzButton> vote;

  enum ActivityType ActivityType() const override { return ActivityType::Contest; }
  std::string Location() const override { return "ActivityMainView_contest"; }
  bool IsOpen() const override;
  void InitData() override;
  void Show(bool isBackBtn) override;

  const std::vector<ContestRow>& dataList() const override { return rows_; }
  void InitItemView(SceneObject& view, const ContestRow& row, int index) override;
  COMPONENT(ILoopListControl, infoPopRoot, night, m_CollectionView, collectionDots, vote)

 protected:
  void OnCreated() override;
  void OnDestroyed() override;
  void OnEnabled() override;
  void OnDisabled() override;
  void OnLateUpdate() override;

 private:
  void Fill();
  void Open(ContestMissionItemView& card);

  std::vector<ContestRow> rows_;
  Ref<ContestMissionInfoView> page_;
  float openTop_ = 0;  // of the list, below the collections
  bool isChanged_ = false, isShown_ = false;
};
