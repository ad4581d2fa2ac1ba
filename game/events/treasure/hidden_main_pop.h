// HiddenMainPop: a roped-off square of the beach below her open case. What she finds flies into its hollow there.
#pragma once
#include "engine/base/task.h"
#include "game/events/currency_board.h"
#include "game/events/treasure/hidden_event.h"

class HiddenMainTileView;
class StageBoxes;
class Text;

class HiddenMainPop : public CurrencyBoard<HiddenEvent> {
 public:
  Ref<Text> cost;
  Ref<SceneObject> play, head, grid, items, tiles;  // all of it; the case, lines, things, sand
  Ref<StageBoxes> m_GiftItemViews;

  COMPONENT(UIPanel, intro, ground, cost, play, head, grid, items, tiles, m_GiftItemViews)

 protected:
  void ShowEvent() override;

 private:
  Task<> ShowBoard();
  void ShowLines(int size);
  void ShowThing(const HiddenThing& thing, float field);
  void OnClickTile(HiddenMainTileView& tile);
  Task<> Find(HiddenEvent::Sweep sweep);
  Task<> Fly(const HiddenThing& thing);
  Task<> Finish(RewardList box);

  int stage_ = 1;  // that is shown: the next one is hers already while the last is celebrated
  int inAir_ = 0;
};
