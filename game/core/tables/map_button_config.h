// The buttons of the home screen: where they stand, in which order, and how they look.
#pragma once
#include "engine/base/enumeration.h"
#include "game/core/tables/static_data.h"

ENUM(MenuMapBtnPosition, int, TopLeft = 0, TopRight = 1)

struct MapButtonConfig : GameStaticData {
  MenuMapBtnPosition position = MenuMapBtnPosition::TopLeft;
  int priority = 0;
  std::string disc;                     // behind its icon; empty: the usual one
  std::vector<std::string> icon, name;  // sprites and text keys: one, or one for each kind of its event
  std::string panel;                    // template of a button that shows more than that
  bool isOffer = false;                 // after its first day it shares the button "Offers"
  RECORD_OF(GameStaticData, position, priority, disc, icon, name, panel, isOffer)
};
struct MapButtonConfigData {
  Dict<std::string, MapButtonConfig> mapButtonConfig;
  RECORD(mapButtonConfig)
};
