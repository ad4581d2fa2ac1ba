// ChallengeMissionInfoView: the day's page in the missions' panel: its theme, how she stands, and her battles as title pages on
// a ledge: printed, in work, or still blank.
#pragma once
#include <vector>

#include "game/events/event_info_page.h"

class ChallengeBattleItemView;
class CommonStateView;
class DressupPurchaseTip;
class MissionProgress;
class QzButton;
class ScrollView;
class WaitView;

class ChallengeMissionInfoView : public EventInfoPage {
 public:
  Ref<CommonStateView> stateView;
  Ref<SceneObject> missionDes, scoreInfoRoot;  // the second one once she has won something
  Ref<Text> txtTopScore;
  Ref<QzButton> rankButton, accetpButton;
  Ref<MissionProgress> progress;
  Ref<DressupPurchaseTip> placeTip;
  Ref<ScrollView> battles;
  Ref<ChallengeBattleItemView> battle;  // the original of a title page
  Ref<WaitView> wait;

  void SetEvent(Ref<IEvent> event) override;
  COMPONENT(EventInfoPage, stateView, missionDes, scoreInfoRoot, txtTopScore, rankButton, accetpButton,
            progress, placeTip, battles, battle, wait)

 protected:
  void OnCreated() override;
  void OnUpdate() override;

 private:
  void ShowStanding();
  void ShowBattles();
  void ShowPlaceTip();
  void Accept();
};
