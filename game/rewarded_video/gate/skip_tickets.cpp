/*
 * Counts and spends skip tickets and keeps the saved record of videos watched, tickets used and
 * offers shown. The stock itself lies in the inventory; the record has totals that run on and a
 * cycle that BeginCycle empties. Changes go through Edit, while Record only reads.
 */
#include "game/common/rewarded_video/skip_tickets.h"

#include "engine/base/type_info.h"
#include "game/core/basics/game_global_util.h"
#include "game/core/saving/saved_moments.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/inventory/price.h"

REGISTER_TYPE(SkipTicketRecordData)
REGISTER_TYPE(SkipTicketSaveData)
REGISTER_TYPE(RvStrategySaveData)

static const bool areJudged = Registry<MomentJudge>::Add({[](StorageData& document, SavedMoments& moments) {
  SkipTicketSaveData& tickets = document.rvStrategySaveData->skipTicket;
  moments.Began(tickets.totalData.lastOfferShowTicks);
  moments.Began(tickets.cycleData.lastOfferShowTicks);
}});

static SkipTicketSaveData& Edit() {
  return GameEntry::GetModule<StorageManager>().Edit().rvStrategySaveData->skipTicket;
}

int SkipTickets::Count() { return GameEntry::GetModule<GamePropManager>().GetItemCount(PropID::SkipAds); }

void SkipTickets::Spend() {
  // If the payment fails, both counters stay as they are.
  if (!Pay({{std::string(PropID::SkipAds), 1}})) return;
  ++Edit().totalData.useTicketCount;
  ++Edit().cycleData.useTicketCount;
}

void SkipTickets::RecordWatched() {
  ++Edit().totalData.watchRvCount;
  ++Edit().cycleData.watchRvCount;
}

// The cycle's time of the last offer goes too, not just its counters.
void SkipTickets::BeginCycle() { Edit().cycleData = {}; }

const SkipTicketSaveData& SkipTickets::Record() {
  return GameEntry::GetModule<StorageManager>().StorageData().rvStrategySaveData->skipTicket;
}

void SkipTickets::MarkIntroduced() {
  Edit().featureUnlocked = true;
  BeginCycle();
}

void SkipTickets::RecordOffer(bool isBought) {
  // A purchase starts a cycle without an offer in it, so its time goes into the totals alone. An
  // offer not taken puts the same time in both.
  if (isBought) BeginCycle();
  SkipTicketSaveData& record = Edit();
  record.totalData.lastOfferShowTicks = GameGlobalUtil::Now().ticks;
  if (!isBought) record.cycleData.lastOfferShowTicks = record.totalData.lastOfferShowTicks;
}
