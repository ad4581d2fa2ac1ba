// The player's own first sale holds the events of the calendar back, as the first runs of some events do.
#include "game/common/event_runs.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/events/game_event_manager.h"
#include "game/shop/offers/store_sale.h"

class StoreSaleFirstRun : public IEventFirstTimeHandle {
 public:
  DateTime GetFirstActivityEndTime() const override {
    const DateTime start(GameEntry::GetModule<StorageManager>().StorageData().storeSaleSaveData->startDate);
    return start == DateTime() ? start : EventRuns::EndOf("StoreSale", {1, start});
  }
};

static const bool isRegistered = Registry<FirstRun>::Add({[]() -> IEventFirstTimeHandle& {
  static StoreSaleFirstRun sale;
  return sale;
}});
