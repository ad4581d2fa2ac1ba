// The class of an object at run time, as the log names it.
#pragma once
#include <string>
#include <typeinfo>

struct TypeNameParts {
  std::string space;  // "Game.Wardrobe"; empty for a type without a namespace
  std::string name;   // "GameWardrobeModule"
};
TypeNameParts SplitTypeName(const std::type_info& type);
std::string FullTypeName(const std::type_info& type);  // "Game.Wardrobe.GameWardrobeModule"

template <class T>
std::string ShortTypeName(const T& object) {
  return SplitTypeName(typeid(object)).name;
}
