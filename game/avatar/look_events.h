// LookEvents: how a look has changed, for analytics: one event for each part of it in which anything differs.
//
//   const LookEvents events(*role);    // as she is now
//   ...                                // she is dressed
//   events.Send(*role);
#pragma once
#include "game/core/analytics/game_analytics.h"

class Role;

class LookEvents {
 public:
  explicit LookEvents(const Role& before) : before_(Describe(before)) {}
  void Send(const Role& now) const;

 private:
  using Parts = Dict<std::string, GameAnalytics::Parameters>;  // by the event's name
  static Parts Describe(const Role& role);
  Parts before_;
};
