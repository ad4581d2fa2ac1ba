#include "game/events/maze_earlier.h"

#include <map>

#include "game/common/event_schedule.h"
#include "game/core/basics/game_global_util.h"
#include "game/core/start/game_entry.h"
#include "game/events/game_event_manager.h"

// In this order they are asked.
constexpr GameEventType order[] = {GameEventType::HiddenTreasure, GameEventType::FashionWeek,
                                   GameEventType::Festival, GameEventType::Sorting, GameEventType::Zodiac};

static auto& Handles() {
  static std::map<GameEventType, IMazeEarlier& (*)()> handles;
  return handles;
}

bool MazeEarlier::Register(GameEventType type, IMazeEarlier& (*handle)()) {
  return Handles().emplace(type, handle).second;
}

std::optional<MazeEarlierData> MazeEarlier::CheckCreateOtherEvent() {
  for (const GameEventType type : order) {
    const auto handle = Handles().find(type);
    if (handle == Handles().end()) continue;
    if (std::optional<MazeEarlierData> waiting = handle->second().CheckCreateForMazeEarlier()) {
      waiting->type = type;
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
  return ended > DateTime() && IsEnoughLeft(run, ended);
}

bool MazeEarlier::IsWorthBeginning(const ScheduledRun& run) {
  return IsEnoughLeft(run, GameGlobalUtil::Now());
}
