/*
 * Finds an event waiting for the first maze to end and judges whether calendar runs may begin
 * around it, demanding 48 hours before a run's end.
 */
#include "game/events/maze_earlier.h"

#include "game/common/event_schedule.h"
#include "game/core/basics/game_global_util.h"
#include "game/core/start/game_entry.h"
#include "game/events/game_event_manager.h"

std::optional<MazeEarlierData> MazeEarlier::CheckCreateOtherEvent() {
  for (const MazeFollower& event : Registry<MazeFollower>::All()) {
    if (std::optional<MazeEarlierData> waiting = event.handle().CheckCreateForMazeEarlier()) {
      waiting->type = event.type;
      return waiting;
    }
  }
  return std::nullopt;
}

static bool IsEnoughLeft(const ScheduledRun& run, DateTime at) {
  return at <= run.End().AddSeconds(-3600 * MazeEarlier::MIN_HOURS);
}

bool MazeEarlier::IsDateValid(const ScheduledRun& run) {
  if (run.start >= GameEntry::GetModule<GameEventManager>().GetActivity1EndTime()) return true;
  const DateTime ended = endedAt ? endedAt() : DateTime();
  // Counted from the early end, not from now, so a run accepted once isn't refused later as its
  // time runs down.
  return ended > DateTime() && IsEnoughLeft(run, ended);
}

bool MazeEarlier::IsWorthBeginning(const ScheduledRun& run) {
  return IsEnoughLeft(run, GameGlobalUtil::Now());
}
