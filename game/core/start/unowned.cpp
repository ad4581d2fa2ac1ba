/*
 * Asks each registered list for its names and puts the list's name before them.
 */
#include "game/core/start/unowned.h"

Unowned::Names Unowned::All() {
  Names all;
  for (const Unowned& list : Registry<Unowned>::All())
    for (const std::string& name : list.names()) all.push_back(std::string(list.list) + ": " + name);
  return all;
}
