/*
 * Tells whether a sale of gems is on and when it ends. CurrentSale() does the work for both
 * questions: it checks that the feature is open, sets the start of the first sale if there is
 * none, and lets EventRuns choose between that run and the scheduled ones. IsRunning() also keeps
 * the saved index and the button's flag up to date. The registrations at the end pass the answer
 * on to the gem sales and the session events.
 */
#include "game/shop/offers/store_sale.h"

#include "engine/base/type_info.h"
#include "game/common/event_runs.h"
#include "game/common/features.h"
#include "game/common/store_sales.h"
#include "game/core/basics/game_global_util.h"
#include "game/core/saving/saved_moments.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/services/analytics/session_events.h"

REGISTER_TYPE(StoreSaleSaveData)

static const bool areJudged = Registry<MomentJudge>::Add({[](StorageData& document, SavedMoments& moments) {
  moments.Began(document.storeSaleSaveData->startDate);
}});

namespace {

constexpr const char* kind = "StoreSale";

const StoreSaleSaveData& Read() {
  return *GameEntry::GetModule<StorageManager>().StorageData().storeSaleSaveData;
}
StoreSaleSaveData& Edit() { return *GameEntry::GetModule<StorageManager>().Edit().storeSaleSaveData; }

bool IsOpen() {
  // openOldUser lifts the demand for a level, but not when the level is set to `never`.
  return Features::IsOpen(FeatureID::StoreSale) ||
         (Read().openOldUser && Features::OpenLevel(FeatureID::StoreSale) < Features::never);
}

SavedRun First() { return {1, DateTime(Read().startDate)}; }

const ScheduledRun* CurrentSale() {
  if (!IsOpen()) return nullptr;
  const DateTime now = GameGlobalUtil::Now();
  // A start of 0 means that no sale has begun yet. It is set before First() is used, which reads
  // it.
  if (Read().startDate == 0) Edit().startDate = now.ticks;
  return EventRuns(kind, {First()}).Current([now](const ScheduledRun& next) {
    // If the first sale runs from day 10 to day 17, a scheduled one that starts on day 15 is left
    // out altogether, even on day 18; one that starts on day 17 or later counts once it has begun.
    return next.start >= EventRuns::EndOf(kind, First()) && next.start <= now;
  });
}

}  // namespace

bool StoreSale::IsRunning() {
  const ScheduledRun* sale = CurrentSale();
  if (!sale) return false;
  // Done once for each higher index, so the button's flag is cleared for a new sale and stays as
  // it is during the same one.
  if (Read().lastPlayedIndex < sale->config->ActivityIndex) {
    StoreSaleSaveData& saved = Edit();
    saved.lastPlayedIndex = sale->config->ActivityIndex;
    saved.IsFlyed = false;
  }
  return true;
}

DateTime StoreSale::EndDate() {
  const ScheduledRun* sale = CurrentSale();
  // No sale gives an empty date. The first sale ends by her own saved start, a later one by its
  // schedule.
  return !sale ? DateTime() : sale->IsFirst() ? EventRuns::EndOf(kind, First()) : sale->End();
}

static const bool isSaleRegistered = Registry<GemSale>::Add(
    {"StoreSale", [] { return StoreSale::IsRunning() ? StoreSaleType::StoreSale : StoreSaleType::None; }});

static const bool isSaleTold =
    Registry<SessionEvents>::Add({100, [] {  // after the events
                                    return StoreSales::Current() == StoreSaleType::StoreSale
                                               ? std::vector<std::string>{StoreSales::CurrentActivity()}
                                               : std::vector<std::string>{};
                                  }});
