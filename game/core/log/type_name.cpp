/*
 * Turns a run-time type into a dotted name without anonymous namespaces, and splits that name into
 * space and name.
 */
#include "game/core/log/type_name.h"

#include <cxxabi.h>

#include <cstdlib>

#include "engine/base/text.h"

std::string FullTypeName(const std::type_info& type) {
  int status = 0;
  char* readable = abi::__cxa_demangle(type.name(), nullptr, nullptr, &status);
  const std::string name = status == 0 ? readable : type.name();
  std::free(readable);
  return Replace(Replace(name, "(anonymous namespace)::", ""), "::", ".");
}

TypeNameParts SplitTypeName(const std::type_info& type) {
  const std::string full = FullTypeName(type);
  // The search for the last point stops at a template's '<', so Game.Box<Game.Item> gives Game and
  // Box<Game.Item>.
  const std::size_t point = full.substr(0, full.find('<')).rfind('.');
  if (point == std::string::npos) return {"", full};
  return {full.substr(0, point), full.substr(point + 1)};
}
