/*
 * Reads and raises the stylist's experience directly in the saved data, so the module holds no
 * copy of its own. AddStylistPoints is the free function through which points reach it.
 */
#include "game/missions/stylist_xp_control.h"

#include "engine/base/math.h"
#include "engine/base/type_info.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/items/rewards/stylist_points.h"

REGISTER_TYPE(StylistXpSaveData)
GAME_MODULE(StylistXpControl, StylistXpControl)

static StylistXpSaveData& Record() { return *GameEntry::StorageManager().StorageData().stylistXpData; }

int StylistXpControl::Level() const { return Record()._level; }
int StylistXpControl::GetXP() const { return Record()._xp; }

void StylistXpControl::AddXP(int xp) {
  // The sum is formed in 64 bits and then clamped: 2147483600 + 100 gives 2147483647 instead of
  // overflowing.
  Record()._xp = ClampToInt32(std::int64_t(Record()._xp) + xp);
  // The record was changed in place, so the storage has to be told.
  GameEntry::StorageManager().SetDirty();
}

void AddStylistPoints(int count) { GameEntry::StylistXpControl().AddXP(count); }
