// MissionGuest: stands above the clients' missions for a while: what an event lends.
//
//   static const bool isRegistered = MissionGuest::Register({.row = "parts/EventSelfieItemView", .isHere = &IsHere});
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/component.h"

struct MissionGuest {
  std::string_view row;  // a template with a MissionGuestRow
  bool (*isHere)();
  std::string Name() const { return std::string(row.substr(row.rfind('/') + 1)); }

  static bool Register(const MissionGuest& guest);  // before main begins
  static const std::vector<MissionGuest>& All();
};

class MissionGuestRow : public Component {
 public:
  virtual void Show() = 0;  // rows are used again: all of it is drawn anew
  COMPONENT(Component)
};
