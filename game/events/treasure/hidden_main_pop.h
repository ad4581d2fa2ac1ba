// HiddenMainPop: a roped-off square of the beach below her open case. What she finds flies into its hollow there.
#pragma once
#include "engine/base/task.h"
#include "game/events/treasure/hidden_event.h"
#include "game/ui/panels/ui_panel.h"

class BoardGround;
class HiddenMainTileView;
class QzButton;
class StageBoxes;
class Text;

class HiddenMainPop : public UIPanel {
 public:
  Ref<BoardGround> ground;
  Ref<QzButton> m_OpenIntro;
  Ref<Text> cost;
  Ref<SceneObject> play, head, grid, items, tiles;  // all of it; the case, lines, things, sand
  Ref<StageBoxes> m_GiftItemViews;

  static Task<> Open(Ref<HiddenEvent> event);  // ends when it is open
  void OnShow(const Arguments& args) override;
  void OnDispose() override;
  COMPONENT(UIPanel, ground, m_OpenIntro, cost, play, head, grid, items, tiles, m_GiftItemViews)

 private:
  Task<> ShowBoard();
  void ShowLines(int size);
  void ShowThing(const HiddenThing& thing, float field);
  void OnClickTile(HiddenMainTileView& tile);
  Task<> Find(HiddenEvent::Sweep sweep);
  Task<> Fly(const HiddenThing& thing);
  Task<> Finish(RewardList box);

  Ref<HiddenEvent> event_;
  int stage_ = 1;  // that is shown: the next one is hers already while the last is celebrated
  int inAir_ = 0;
};
