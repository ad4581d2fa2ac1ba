/*
 * Keeps one process-wide table of colours by name, built with its defaults on first use; setting
 * and finding both go through it.
 */
#include "engine/base/named_color.h"

#include "engine/base/dict.h"

static Dict<std::string, Color>& Colors() {
  static Dict<std::string, Color> colors{{"white", {1, 1, 1, 1}},
                                         {"black", {0, 0, 0, 1}},
                                         {"clear", {1, 1, 1, 0}},
                                         {"lime", {0, 1, 0, 1}},
                                         {"red", {1, 0, 0, 1}}};
  return colors;
}

void SetNamedColor(std::string_view name, Color color) { Colors()[name] = color; }

bool FindNamedColor(std::string_view name, Color& out) {
  const Color* color = Colors().Find(name);
  // An unknown name leaves `out` as the caller had it.
  if (color) out = *color;
  return color != nullptr;
}
