#include "game/core/start/unowned.h"

#include <utility>

static std::vector<std::pair<std::string, Unowned::Names (*)()>>& Lists() {
  static std::vector<std::pair<std::string, Unowned::Names (*)()>> lists;
  return lists;
}

bool Unowned::Register(std::string list, Names (*names)()) {
  Lists().emplace_back(std::move(list), names);
  return true;
}

Unowned::Names Unowned::All() {
  Names all;
  for (const auto& [list, names] : Lists())
    for (const std::string& name : names()) all.push_back(list + ": " + name);
  return all;
}
