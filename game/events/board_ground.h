// BoardGround: what lies behind a game's board: the event's own place when its row says `boardAtPlace`, else what was drawn for the
// board. Maze, treasure and sorting table share it.
#pragma once
#include <vector>

#include "engine/scene/component.h"

class LoadablePicture;
struct CurrencyEventConfig;

class BoardGround : public Component {
 public:
  Ref<LoadablePicture> place;
  std::vector<Ref<SceneObject>> usual;  // would stand before it
  void Show(const CurrencyEventConfig& row);
  COMPONENT(Component, place, usual)
};
