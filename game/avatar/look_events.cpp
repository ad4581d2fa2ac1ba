/*
 * Compares two descriptions of a look and logs an event for each part that differs. The first is
 * taken when the object is made, the second in Send().
 */
#include "game/avatar/look_events.h"

#include "game/characters/role/role.h"
#include "game/common/analytics/worn_look.h"

LookEvents::Parts LookEvents::Describe(const Role& role) {
  Parts parts = DescribeLook(role);
  parts["hair_submitted"]["body_shape_selected"] = role.Shape() == MorphyType::Fat      ? "chubby"
                                                   : role.Shape() == MorphyType::Normal ? "normal"
                                                                                        : "";
  return parts;
}

static bool AreSame(const GameAnalytics::Parameters& a, const GameAnalytics::Parameters& b) {
  // With equal sizes, finding each name of a in b is enough; b can't have one more.
  if (a.size() != b.size()) return false;
  for (const auto& [name, value] : a)
    if (const AnalyticsValue* other = b.Find(name); !other || *other != value) return false;
  return true;
}

void LookEvents::Send(const Role& now) const {
  for (auto& [event, parameters] : Describe(now)) {
    const GameAnalytics::Parameters* before = before_.Find(event);
    // A part that wasn't there before is sent too. One that has since vanished isn't, as only the
    // present parts are gone through.
    if (before && AreSame(*before, parameters)) continue;
    GameAnalytics::Parameters all = parameters;
    all["change_location"] = "avatar custo menu";
    GameAnalytics::LogEvent("avatar_" + event, all);
  }
}
