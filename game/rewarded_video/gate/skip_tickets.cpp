#include "game/rewarded_video/gate/skip_tickets.h"

#include "engine/base/type_info.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/items/inventory/game_prop_manager.h"

REGISTER_TYPE(SkipTicketRecordData)
REGISTER_TYPE(SkipTicketSaveData)
REGISTER_TYPE(RvStrategySaveData)

static SkipTicketSaveData& Edit() {
  return GameEntry::StorageManager().Edit().rvStrategySaveData->skipTicket;
}

int SkipTickets::Count() { return GameEntry::PropManager().GetItemCount(PropID::SkipAds); }

void SkipTickets::Spend() {
  GameEntry::PropManager().AddItem(PropID::SkipAds, -1);
  ++Edit().totalData.useTicketCount;
  ++Edit().cycleData.useTicketCount;
}

void SkipTickets::RecordWatched() {
  ++Edit().totalData.watchRvCount;
  ++Edit().cycleData.watchRvCount;
}

void SkipTickets::BeginCycle() { Edit().cycleData = {}; }
