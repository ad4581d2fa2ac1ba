// MissionGuest: stands above the clients' missions for a while: what an event lends.
//
//   static const bool isRegistered = Registry<MissionGuest>::Add({.row = "parts/EventSelfieItemView", .isHere = &IsHere});
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/component.h"
#include "game/core/start/registry.h"

struct MissionGuest {
  std::string_view row;  // a template with a MissionGuestRow
  bool (*isHere)();
  std::string Name() const { return std::string(row.substr(row.rfind('/') + 1)); }
};

class MissionGuestRow : public Component {
 public:
  virtual void Show() = 0;  // rows are used again: all of it is drawn anew
  COMPONENT(Component)
};
