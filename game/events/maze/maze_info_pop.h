// MazeInfoPop: the maze itself, a garden that she scrolls through. A tap on a tile beside those that she has taken pays for it
// and gives what lies there.
#pragma once
#include "engine/base/task.h"
#include "game/events/maze/maze_event.h"
#include "game/ui/panels/ui_panel.h"

class BoardGround;
class LoadableImage;
class MazeTileAvatar;
class MazeTileView;
class QzButton;
class ScrollView;
class Text;

class MazeInfoPop : public UIPanel {
 public:
  Ref<Text> title;
  Ref<BoardGround> ground;
  Ref<QzButton> m_OpenIntro;
  Ref<ScrollView> m_ScrollRect;
  Ref<SceneObject> m_Content, rows, end;  // end: the hedge below the last row
  Ref<MazeTileAvatar> m_TileAvatar;
  Ref<SceneObject> m_DressTip;  // what lies on a tile that is still out of reach
  Ref<LoadableImage> tipIcon;
  std::vector<Ref<SceneObject>> counters;  // of pieces, gems, coins, boosters and the rest

  static Task<> Open(Ref<MazeEvent> event);  // ends when it is open
  MazeTileView* GetTile(MazePosition place) const;
  void PlayAvatar(const std::string& clip);  // for the guide, as the next
  void PlayTiles(const std::string& clip);
  void OnShow(const Arguments& args) override;
  void OnDispose() override;
  COMPONENT(UIPanel, ground, title, m_OpenIntro, m_ScrollRect, m_Content, rows, end, m_TileAvatar, m_DressTip,
            tipIcon, counters)

 protected:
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

  Ref<MazeEvent> event_;
  std::vector<Ref<MazeTileView>> tiles_;
};
