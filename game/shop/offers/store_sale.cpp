#include "game/shop/offers/store_sale.h"

#include <optional>

#include "engine/base/type_info.h"
#include "game/common/event_schedule.h"
#include "game/common/features.h"
#include "game/common/store_sales.h"
#include "game/core/basics/game_global_util.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/services/analytics/session_events.h"

REGISTER_TYPE(StoreSaleSaveData)

namespace {

struct Sale {
  int index = 0;
  DateTime start, end;
};

const StoreSaleSaveData& Read() {
  return *GameEntry::GetModule<StorageManager>().StorageData().storeSaleSaveData;
}
StoreSaleSaveData& Edit() { return *GameEntry::GetModule<StorageManager>().Edit().storeSaleSaveData; }

bool IsOpen() {
  return Features::IsOpen(FeatureID::StoreSale) ||
         (Read().openOldUser && Features::OpenLevel(FeatureID::StoreSale) < Features::never);
}

std::optional<Sale> CurrentSale() {
  if (!IsOpen()) return std::nullopt;
  const DateTime now = GameGlobalUtil::Now();
  if (Read().startDate == 0) Edit().startDate = now.ticks;
  DateTime firstEnd;
  for (const ScheduledRun& run : EventSchedule::Runs("StoreSale")) {
    const DateTime start = run.IsFirst() ? DateTime(Read().startDate) : run.start;
    if (start < firstEnd) continue;
    const DateTime end = start.AddDays(run.config->Duration);
    if (run.IsFirst()) firstEnd = end;
    if (start <= now && now < end) return Sale{run.config->ActivityIndex, start, end};
  }
  return std::nullopt;
}

}  // namespace

bool StoreSale::IsRunning() {
  const std::optional<Sale> sale = CurrentSale();
  if (!sale) return false;
  if (Read().lastPlayedIndex < sale->index) {
    StoreSaleSaveData& saved = Edit();
    saved.lastPlayedIndex = sale->index;
    saved.IsFlyed = false;
  }
  return true;
}

DateTime StoreSale::EndDate() {
  const std::optional<Sale> sale = CurrentSale();
  return sale ? sale->end : DateTime();
}

static const bool isSaleRegistered = StoreSales::Register(StoreSales::Plain, [] {
  return StoreSale::IsRunning() ? StoreSaleType::StoreSale : StoreSaleType::None;
});

static const bool isSaleTold = AnalyticsSession::RegisterEvents(100, [] {  // after the events
  return StoreSales::Current() == StoreSaleType::StoreSale
             ? AnalyticsSession::Names{StoreSales::CurrentActivity()}
             : AnalyticsSession::Names{};
});
