// ActivityMainView: the missions' panel. Its pages lie side by side, each a list of things to do; a tab or a swipe turns to
// them. A tap on a row brings its card in front of them. What pages and cards show is theirs.
#pragma once
#include <vector>

#include "game/core/start/game_state.h"
#include "game/missions/list/activity_card.h"
#include "game/missions/list/activity_page.h"
#include "game/ui/panels/ui_panel.h"

class QzButton;
class ScrollRectPage;
class Toggle;

class ActivityBtnView : public Component {  // a tab
 public:
  enum ActivityType activityType = ActivityType::None;
  Ref<SceneObject> dot;
  COMPONENT(Component, activityType, dot)

 protected:
  void OnUpdate() override;
};

class ActivityMainView : public UIPanel {
 public:
  Ref<QzButton> back;
  Ref<SceneObject> page, tabs;  // all that a card covers; the row of tabs
  Ref<ScrollRectPage> pages;
  Ref<SceneObject> strip;        // the pages, side by side
  Ref<SceneObject> infoPopRoot;  // where cards are put that aren't there yet

  // The panel opens with this page, or turns to it.
  static void Open(ActivityType type);

  void Turn(ActivityType type, bool isAnimated = true);
  void OpenCard(Ref<ActivityCard> card);
  void CloseCard();  // the foremost one
  // She came from there for the card that is open, and is there again when it closes.
  void ReturnFromCard(GameStateType place);

  void OnShow(const Arguments& args) override;
  COMPONENT(UIPanel, back, page, tabs, pages, strip, infoPopRoot)

 protected:
  void OnCreated() override;
  bool OnBackButtonPress() override;

 private:
  struct Page {
    IActivityUIControl* list;
    Ref<SceneObject> object;
    Ref<Toggle> tab;
  };
  void PlacePages();
  void ShowAll();  // while they move
  void OnTurned(int index);

  std::vector<Page> pages_;  // those that are open
  std::vector<Ref<ActivityCard>> cards_;
  GameStateType cameFrom_ = GameStateType::Mission;  // with a card; Mission: from a list
  int current_ = -1;
};
