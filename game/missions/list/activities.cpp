#include "game/common/activities.h"

#include "engine/base/dict.h"
#include "game/core/start/game_entry.h"
#include "game/missions/clients/client_manager.h"
#include "game/missions/list/activity_main_view.h"
#include "game/missions/mission_manager.h"

static Dict<ActivityType, bool (*)()>& Dots() {
  static Dict<ActivityType, bool (*)()> dots;
  return dots;
}

bool Activities::RegisterDot(ActivityType page, bool (*isOn)()) {
  Dots()[page] = isOn;
  return true;
}

bool Activities::HasDot(ActivityType page) {
  for (const auto& [type, isOn] : Dots())
    if ((page == ActivityType::None || page == type) && isOn()) return true;
  return false;
}

static const bool areDotsRegistered =
    Activities::RegisterDot(ActivityType::Mission, [] { return GameEntry::MissionManager().IsAnyNew(); }) &&
    Activities::RegisterDot(ActivityType::Client, [] { return GameEntry::ClientManager().IsAnyNew(); });

void Activities::Open(ActivityType page) { ActivityMainView::Open(page); }
