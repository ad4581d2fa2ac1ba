// What older games saved of the daily offers is brought up to date, once on each device.
#include "engine/device/preferences.h"
#include "game/core/start/game_entry.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/shop/offers/daily_offers.h"
#include "game/shop/shop_module.h"
#include "game/shop/shop_save_data.h"

// Both repairs share this one number, so RepairTurns() has to come before RepairClothes(): once
// 2200 is saved, the test against 2000 passes as done.
static constexpr const char* versionKey = "DailyOfferUpdateVersion";

static void MarkRepaired(int version) {
  Preferences::SetInt(versionKey, version);
  Preferences::Save();
}

void DailyOffers::RepairTurns() {
  constexpr int version = 2000;
  if (Preferences::GetInt(versionKey) >= version) return;
  MarkRepaired(version);
  // Rows without a record are left alone. The others get a start date that depends on their order.
  for (const auto& [id, row] : ShopTables::Get().dailyOffersConfig)
    if (ShopSaveData::Read().Find(id)) ShopSaveData::Edit().Record(id)._startDate = FirstStart(row);
}

void DailyOffers::RepairClothes() {
  constexpr int version = 2200;
  if (Preferences::GetInt(versionKey) >= version) return;
  GamePropManager& props = GameEntry::GetModule<GamePropManager>();
  for (const Ref<ShopItemBigCard>& card : cards_) {
    if (!card->IsPurchased()) continue;
    // A piece is given only if its count is 0, so a repeated run doesn't give it twice. The mark
    // is set last, and a run that was cut short is therefore done again.
    for (const Ref<GameReward>& reward : card->Rewards())
      if (IsDressAsset(reward->GetCategory()) && props.GetItemCount(reward->ID()) == 0)
        props.AddItem(reward->ID(), 1);
  }
  MarkRepaired(version);
}
