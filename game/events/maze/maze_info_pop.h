// MazeInfoPop: the maze itself, a garden that she scrolls through. A tap on a tile beside those that she has taken pays for it
// and gives what lies there.
#pragma once
#include "engine/base/task.h"
#include "game/events/currency_board.h"
#include "game/events/maze/maze_event.h"

class LoadableImage;
class MazeTileAvatar;
class MazeTileView;
class ScrollView;
class Text;

class MazeInfoPop : public CurrencyBoard<MazeEvent> {
 public:
  Ref<Text> title;
  Ref<ScrollView> m_ScrollRect;
  Ref<SceneObject> m_Content, rows, end;  // end: the hedge below the last row
  Ref<MazeTileAvatar> m_TileAvatar;
  Ref<SceneObject> m_DressTip;  // what lies on a tile that is still out of reach
  Ref<LoadableImage> tipIcon;
  std::vector<Ref<SceneObject>> counters;  // of pieces, gems, coins, boosters and the rest

  MazeTileView* GetTile(MazePosition place) const;
  void PlayAvatar(const std::string& clip);  // for the guide, as the next
  void PlayTiles(const std::string& clip);
  COMPONENT(UIPanel, title, intro, ground, m_ScrollRect, m_Content, rows, end, m_TileAvatar, m_DressTip,
            tipIcon, counters)

 protected:
  void ShowEvent() override;
  void OnUpdate() override;

 private:
  Task<> LayOut();
  void OnClickTile(MazeTileView& tile);
  Task<> Take(Ref<MazeTileView> tile);
  void MoveAvatar(MazePosition from);
  void ShowTip(const MazeTileView& tile);
  void ShowSummary();
  void UpdateTiles();
  void ScrollTo(const MazeTileView& tile);

  std::vector<Ref<MazeTileView>> tiles_;
};
