/*
 * Answers whether a page has a dot and whether presents wait by asking the entries in two
 * registries, and adds the entries for missions and clients itself. The two ways to open the panel
 * pass on to ActivityMainView.
 */
#include "game/common/activities.h"

#include <algorithm>
#include <vector>

#include "game/core/start/game_entry.h"
#include "game/missions/clients/client_manager.h"
#include "game/missions/list/activity_main_view.h"
#include "game/missions/list/mission_list.h"
#include "game/missions/mission_manager.h"

bool Activities::HasDot(ActivityType page) {
  // A page that registered no dot simply has none.
  const ActivityDot* const dot = Registry<ActivityDot>::Find(page, &ActivityDot::page);
  return dot && dot->isOn();
}
bool Activities::HasPresents() {
  return std::ranges::any_of(Registry<ActivityPresents>::All(),
                             [](const ActivityPresents& presents) { return presents.areWaiting(); });
}

// The modules are looked up only when a question is asked, so registering does not need them to
// exist yet.
static const bool areDotsRegistered =
    Registry<ActivityDot>::Add(
        {ActivityType::Mission, [] { return GameEntry::GetModule<MissionManager>().IsAnyNew(); }}) &&
    Registry<ActivityDot>::Add(
        {ActivityType::Client, [] { return GameEntry::GetModule<ClientManager>().IsAnyNew(); }}) &&
    Registry<ActivityPresents>::Add({[] { return GameEntry::GetModule<ClientManager>().HasNext(); }});

void Activities::Open(ActivityType page) { ActivityMainView::Open(page); }

void Activities::OpenMission() {
  // Set before opening, because a panel already in sight turns to the page within the call.
  MissionList::wantsCard = true;
  ActivityMainView::Open(ActivityType::Mission);
}
