/*
 * Tells analytics what happens at the sorting table. A move goes out as a transaction, a box with
 * its rewards, and matches and exits as plain events. Boxes and exits take their stage's name from
 * LocationOf(), so they agree on it.
 */
#include "game/events/sorting/sorting_analytics.h"

#include <cmath>

#include "engine/base/text.h"
#include "game/common/analytics/transaction.h"
#include "game/core/analytics/analytics_key.h"
#include "game/core/start/game_state.h"
#include "game/events/sorting/sorting_config.h"
#include "game/items/catalogue/prop_id.h"

// A place is called by its tray, and by its number there from 1.
static std::string Named(const char* format, int place) {
  // Place 302 is the third on tray 3, so "move_{0}_{1}" becomes "move_3_3".
  return Format(format, place / 100, place % 100 + 1);
}

std::string SortingAnalytics::LocationOf(int stage) { return Format("sorting_gameplay_stage_{0}", stage); }

void SortingAnalytics::SendMove(int place, int spools) {
  AnalyticsTransaction({.button = Named("move_{0}_{1}", place), .reason = "sorting_move"})
      .Add(PropID::SortingPiece, -spools)
      .Tell();
}

void SortingAnalytics::SendMatch(int place, int things, int tidied) {
  // Counted in groups of three: 36 things with 9 of them tidied make 12 tasks, 3 completed. Read()
  // in SortingLayout accepts only tables where things come out even.
  GameAnalytics::LogEvent("task_active", {{"location", AnalyticsKey::SceneLocation()},
                                          {"task_name", Named("puzzle_{0}_{1}", place)},
                                          {"task_type", "sorting_puzzle"},
                                          {"tasks_to_complete", things / SortingLayout::PLACES},
                                          {"completed_tasks", tidied / SortingLayout::PLACES}});
}

void SortingAnalytics::SendBox(int stage, const RewardList& rewards) {
  Tell(rewards, {.button = LocationOf(stage),
                 .location = LocationOf(stage),
                 .reason = Format("reward_sorting_stage_{0}", stage)});
}

void SortingAnalytics::SendExit(int stage, float seconds) {
  // Depends on the state at the moment of the call; all states but Home are told as "activity
  // view".
  const bool isHome = GameStateMgr::Instance().CurState == GameStateType::Home;
  GameAnalytics::LogEvent("scene_exit", {{"scene_exit_location",
                                          isHome ? AnalyticsKey::Location_MainScene : "activity view"},
                                         {"scene_enter_location", LocationOf(stage)},
                                         {"time_in_location", int(std::nearbyint(seconds))}});
}
