// Where an event, an offer or a shop stands among others, wherever several of them are asked or listed. Its own rows tell it,
// in content/tables/NAME/placeConfig.txt: lower ones come first, and who has no number there comes last, by name.
#pragma once
#include "game/core/start/registry.h"
#include "game/core/tables/static_data.h"

struct PlaceConfig : GameStaticData {
  static constexpr int none = 1'000'000;
  // By the event's type; all others by the name of its button at home.
  int events = none;     // looked at and listed
  int pieces = none;     // where several sell the same piece, the first of them wins
  int prizes = none;     // what it adds to the rewards of a win
  int reminders = none;  // of an evening there is one: the first that asks
  int sales = none;      // of gems: one at a time
  int afterMaze = none;  // who may begin when the first maze has ended early
  RECORD_OF(GameStaticData, events, pieces, prizes, reminders, sales, afterMaze)

  using List = int PlaceConfig::*;
  static std::pair<int, std::string> Of(std::string name, List list);

  // For Unowned: who has a number there, although nobody has registered it.
  template <class T>
  static std::vector<std::string> Without(List list) {
    std::vector<std::string> names = NamesIn(list);
    std::erase_if(names, [](const std::string& name) { return Registry<T>::Find(name, &T::name); });
    return names;
  }
  static std::vector<std::string> NamesIn(List list);
};
struct PlaceConfigJson {
  Dict<std::string, PlaceConfig> placeConfig;
  RECORD(placeConfig)
};
