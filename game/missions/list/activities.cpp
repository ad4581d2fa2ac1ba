#include "game/common/activities.h"

#include <algorithm>
#include <vector>

#include "engine/base/dict.h"
#include "game/core/start/game_entry.h"
#include "game/missions/clients/client_manager.h"
#include "game/missions/list/activity_main_view.h"
#include "game/missions/list/mission_list.h"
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
  bool (*const* const isOn)() = Dots().Find(page);
  return isOn && (*isOn)();
}

static std::vector<bool (*)()>& Presents() {
  static std::vector<bool (*)()> presents;
  return presents;
}

bool Activities::RegisterPresents(bool (*areWaiting)()) {
  Presents().push_back(areWaiting);
  return true;
}
bool Activities::HasPresents() {
  return std::ranges::any_of(Presents(), [](bool (*areWaiting)()) { return areWaiting(); });
}

static const bool areDotsRegistered =
    Activities::RegisterDot(ActivityType::Mission,
                            [] { return GameEntry::GetModule<MissionManager>().IsAnyNew(); }) &&
    Activities::RegisterDot(ActivityType::Client,
                            [] { return GameEntry::GetModule<ClientManager>().IsAnyNew(); }) &&
    Activities::RegisterPresents([] { return GameEntry::GetModule<ClientManager>().HasNext(); });

void Activities::Open(ActivityType page) { ActivityMainView::Open(page); }

void Activities::OpenMission() {
  MissionList::wantsCard = true;
  ActivityMainView::Open(ActivityType::Mission);
}
