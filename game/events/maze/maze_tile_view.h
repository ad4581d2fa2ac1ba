// MazeTileView: a tile of the maze, the part MazeTile. Its ground tells what can be done with it: white and honey ones with a
// price can be taken now.
#pragma once
#include "engine/scene/component.h"
#include "game/events/maze/maze_event.h"

class Image;
class LoadableImage;
class QzButton;
class Text;

class MazeTileView : public Component {
 public:
  Ref<SceneObject> m_EntityRoot, ObstacleRoot, m_ObsGrass, m_ObsModel, m_ObstWool;
  Ref<SceneObject> m_BgNormal, m_BgOpen, m_BgGold, m_BgFinish, m_BgCurrent, m_BgStart, m_GoldLight;
  Ref<LoadableImage> m_Icon;
  Ref<SceneObject> m_PriceRoot, m_BgPriceRed;
  Ref<Text> m_TxtPrice;
  std::vector<Ref<SceneObject>> walls;  // up, down, left, right
  Ref<SceneObject> m_Avatar;            // she stands there

  const MazeTileConfig* Tile() const { return tile_; }
  void Init(const MazeEvent& event, const MazeTileConfig& tile);
  QzButton& Button() const;
  void UpdateState(const MazeEvent& event);  // anything has changed: her place, her coins
  COMPONENT(Component, m_EntityRoot, ObstacleRoot, m_ObsGrass, m_ObsModel, m_ObstWool, m_BgNormal, m_BgOpen,
            m_BgGold, m_BgFinish, m_BgCurrent, m_BgStart, m_GoldLight, m_Icon, m_PriceRoot, m_BgPriceRed,
            m_TxtPrice, walls, m_Avatar)

 private:
  void ShowIcon(float size, float alpha, float raised);

  const MazeTileConfig* tile_ = nullptr;
};
