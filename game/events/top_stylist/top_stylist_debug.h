// TopStylistDebug: what testers change in the evening show. The debug panel sets it; for players all of it is off.
#pragma once
#include <optional>

struct TopStylistDebug {
  static inline bool ForceUnlock = false;    // whatever her level is
  static inline bool ShowElementId = false;  // of the event and its battles
  static inline bool SkipMiniGame = false;
  static inline bool SkipCompetitionShow = false;  // all points at once
  static inline std::optional<int> place;          // that she gets in this round, from 0
};
