// MazeEarlierPopup: she has all clothes of the first maze, and another event waits for its end. She may leave the maze for it.
#pragma once
#include "game/events/event_panel.h"
#include "game/events/maze_earlier.h"

class GTLActiveRewardListView2;

class MazeEarlierPopup : public EventPanel {
 public:
  Ref<QzButton> goBtn, finishBtn;  // she stays; she leaves
  Ref<GTLActiveRewardListView2> rewardListView;

  static Task<bool> Ask(MazeEarlierData waiting);  // true: she leaves the maze
  COMPONENT(EventPanel, goBtn, finishBtn, rewardListView)

 protected:
  void OnCreated() override;

 private:
  Ref<IEvent> event_;  // that waits
};
