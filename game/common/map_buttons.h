// MapButtons: the round buttons beside the player's character at home, each the way into an event or an offer. A feature
// registers its own; content/tables/mapButtonConfig.txt says where it stands:
//
//   static const bool isRegistered = Registry<MapButton>::Add({
//       .name = "StoreSale", .path = [] { return std::string("ui/StoreSaleMapButton"); },
//       .isDue = &IsSaleOn, .onClick = &OpenSale, .endTime = &EndOfSale});
//
// Its template is a copy of the part MapButton.
#pragma once
#include <string>
#include <string_view>

#include "engine/base/date_time.h"
#include "engine/base/task.h"
#include "game/common/home_popups.h"
#include "game/core/tables/map_button_config.h"

class SceneObject;

struct MapButton {
  std::string_view name;
  std::string (*path)();
  bool (*isDue)();
  void (*onClick)();
  bool (*hasDot)() = nullptr;
  DateTime (*endTime)() = nullptr;  // shown as a countdown, at whose end the button leaves

  // A button that she hasn't seen yet flies to its place, once the popup that introduces it is closed.
  bool (*isNew)() = nullptr;
  Task<PopupShowResult> (*introduce)() = nullptr;
  void (*markSeen)() = nullptr;

  std::pair<MenuMapBtnPosition, int> Place() const;
};

struct MapButtons {
  // Something has changed: it comes, goes, or gets its dot. Ends when it has come.
  static Task<> Refresh(std::string name);
  // Something else has taken its place: the button leaves, and comes anew.
  static Task<> Replace(std::string name);
  // A copy of something on the screen flies into the button, which is there then. Ends at once when it isn't due.
  static Task<> FlyInto(std::string name, Ref<SceneObject> from);
};
