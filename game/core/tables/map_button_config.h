// Where the buttons of the home screen stand, and in which order.
#pragma once
#include "engine/base/enumeration.h"
#include "game/core/tables/static_data.h"

ENUM(MenuMapBtnPosition, int, TopLeft = 0, TopRight = 1)

struct MapButtonConfig : GameStaticData {
  MenuMapBtnPosition position = MenuMapBtnPosition::TopLeft;
  int priority = 0;
  RECORD_OF(GameStaticData, position, priority)
};
struct MapButtonConfigData {
  Dict<std::string, MapButtonConfig> mapButtonConfig;
  RECORD(mapButtonConfig)
};
