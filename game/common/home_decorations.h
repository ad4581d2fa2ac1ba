// HomeDecorations: something of a running event that stands in the player's room: of all that could, what began last. A feature
// registers a source, which answers what it has now, and tells when that has changed.
//
//   HomeDecorations::Register("Festival", [] { return Festival::Decoration(); });
#pragma once
#include <functional>
#include <optional>
#include <string>

#include "engine/base/date_time.h"

struct DecorationItemData {
  DateTime startTime;
  std::string templatePath;  // empty: it keeps the place free
};

struct HomeDecorations {
  using Source = std::function<std::optional<DecorationItemData>()>;
  static void Register(std::string name, Source source);
  static void Unregister(std::string_view name);
  static void Update();
  static void SetShown(bool isShown);  // hidden while she furnishes her room
};
