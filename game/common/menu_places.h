// MenuPlaces: places of the home's menu that aren't always there. Whoever owns one says when:
//
//   static const bool isRegistered = MenuPlaces::Register(GameStateType::Decoration, [] { return Studios().IsIntroduced(); });
//
// and calls Refresh when that changes.
#pragma once
#include <map>

#include "game/core/basics/global_event.h"
#include "game/core/start/game_state.h"

struct MenuPlaces {
  using Condition = bool (*)();
  static bool Register(GameStateType place, Condition exists) {
    return Conditions().emplace(place, exists).second;
  }
  static bool Exists(GameStateType place) {
    const auto found = Conditions().find(place);
    return found == Conditions().end() || found->second();
  }
  static void Refresh() { GlobalEvent::DispatchEvent("MenuPlacesChanged"); }

 private:
  static std::map<GameStateType, Condition>& Conditions() {
    static std::map<GameStateType, Condition> conditions;
    return conditions;
  }
};
