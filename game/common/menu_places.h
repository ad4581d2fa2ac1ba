// MenuPlaces: places of the home's menu that aren't always there. Whoever owns one says when:
//
//   static const bool isRegistered = Registry<MenuPlace>::Add({GameStateType::Decoration, [] { return Studios().IsIntroduced(); }});
//
// and calls Refresh when that changes.
#pragma once
#include "engine/base/event.h"
#include "game/core/start/game_state.h"
#include "game/core/start/registry.h"

struct MenuPlace {
  GameStateType place;
  bool (*exists)();
  bool (*isHere)() = nullptr;  // what it shows is on this phone; else that is on its way now
};

struct MenuPlaces {
  static bool Exists(GameStateType place) {
    const MenuPlace* const found = Registry<MenuPlace>::Find(place, &MenuPlace::place);
    return !found || found->exists();
  }
  static bool IsHere(GameStateType place) {
    const MenuPlace* const found = Registry<MenuPlace>::Find(place, &MenuPlace::place);
    return !found || !found->isHere || found->isHere();
  }
  static inline Event<> OnChanged;  // whoever changes one raises it
};
