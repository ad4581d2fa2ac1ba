// ContestMissionInfoView: a contest's page in the missions' panel: what it wishes for, and what the first five places win. It grows
// out of the contest's card.
#pragma once
#include "game/events/contest/contest_mission.h"
#include "game/missions/list/activity_card.h"

class CommonStateView;
class ContestCountdownView;
class LoadableImage;
class LoadablePicture;
class MissionProgress;
class QzButton;
class Text;

class ContestMissionInfoView : public ActivityCard {
 public:
  Ref<LoadablePicture> place, person;
  Ref<SceneObject> premiumOverlay;
  Ref<CommonStateView> stateView;
  Ref<ContestCountdownView> countdown;
  Ref<Text> missionName, missionDes, m_TxtCostEnergy;
  Ref<SceneObject> m_RequirementUI;  // the wishes; a premium contest has its collection there
  Ref<SceneObject> colectionRoot;
  Ref<LoadableImage> collectionIcon;
  Ref<Text> collectionName;
  Ref<SceneObject> rewards;
  Ref<QzButton> close, accetpButton;
  Ref<MissionProgress> progress;
  Color tooDear, poorLabel;  // of the cost and the button's label, when she has less energy

  void SetContest(Ref<ContestMission> contest);
  void Show() override;
  void Hide() override;
  COMPONENT(ActivityCard, place, person, premiumOverlay, stateView, countdown, missionName, missionDes,
            m_TxtCostEnergy, m_RequirementUI, colectionRoot, collectionIcon, collectionName, rewards, close,
            accetpButton, progress, tooDear, poorLabel)

 protected:
  void OnCreated() override;
  void OnDisabled() override;
  void OnUpdate() override;

 private:
  void ShowCounters(bool areHers);  // energy and rubies, as on the contests' page
  void ShowWishes();
  bool HasEnergy() const;
  void ShowCost(bool isPaid);
  void Accept();
  void Close();

  Ref<ContestMission> contest_;
  ContestMissionState shown_ = ContestMissionState::None;
  Color usualColor_;
  bool isPaid_ = true;
};
