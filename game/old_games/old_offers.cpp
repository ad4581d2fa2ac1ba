// Offers of an older game: whoever knew the game before they came keeps her own time with them, and has what she paid for.
#include <algorithm>

#include "game/common/level/stylist_xp_control.h"
#include "game/core/basics/game_global_util.h"
#include "game/core/saving/storage_fixes.h"
#include "game/events/collection_offers/dynamic_offer.h"
#include "game/events/contest/contest_save_data.h"
#include "game/events/get_the_look/get_the_look.h"
#include "game/events/piggy_bank/piggy_bank_config.h"
#include "game/items/inventory/goods_fixes.h"
#include "game/items/rewards/reward_group_config.h"
#include "game/shop/items/shop_tables.h"
#include "game/shop/offers/store_sale.h"
#include "game/shop/shop_save_data.h"

static std::int64_t DaysAfter(std::int64_t ticks, int days) { return DateTime(ticks).AddDays(days).ticks; }

// The offers for collections are made anew with each start of the game, from what she owns.
STORAGE_FIX(FxiCollectionUnlockPop, [](StorageData&) { return false; })

STORAGE_FIX(FixSprint20_EventFlow, [](StorageData& document) {
  const std::int64_t now = GameGlobalUtil::Now().ticks;
  StoreSaleSaveData& sale = *document.storeSaleSaveData;
  // A sale that began less than a day ago starts afresh now; an older one, or one without a start,
  // is left as it is.
  if (sale.startDate > 0 && now < DaysAfter(sale.startDate, 1)) {
    sale.openOldUser = true;
    sale.startDate = now;
  }
  const int level = document.stylistXpData->_level;
  if (level == 10) document.gtlEventData->openOldUser = true;
  if (level == 20) document.contestSaveData->openOldUser = true;
  // Levels 12 to 22 go on to the dynamic offers. Others stop here, but what was changed above
  // still has to be saved, hence true.
  if (level < 12 || level > 22) return true;
  DynamicOfferSaveData& occasions = *document.dynamicOfferData;
  occasions.openOldUser = true;
  const auto first = std::ranges::find(occasions.list, 1, &PickOfferRun::targetIndex);
  // Begun 30 hours ago, the first run gets its whole time again; begun 50 hours ago, it keeps its
  // old start.
  if (first != occasions.list.end() && now > first->startTime && now < DaysAfter(first->startTime, 2))
    first->startTime = now;
  return true;
})

STORAGE_FIX(FixSprint21_DynamicOffer, [](StorageData& document) {
  const DynamicOfferSaveData& saved = *document.dynamicOfferData;
  const auto& bought = saved.purchasedPacks;
  const auto& packs = StaticDataService<RewardItemConfigJson>::Instance().GameData.rewardGroupConfig;
  // A pack counts if its offer's Index is at most lastIndex, it belongs to that offer's reward
  // group and its id is among the purchased ones. Then each of its rewards goes through AddPiece.
  for (const auto& [id, offer] :
       StaticDataService<DynamicOfferConfigJson>::Instance().GameData.dynamicOfferConfig)
    for (const auto& [packId, pack] : packs)
      if (offer.Index <= saved.lastIndex && pack.groupId == offer.rewardGroupId &&
          std::ranges::find(bought, packId) != bought.end())
        for (const RewardConfig& reward : pack.rewards)
          GoodsFixes::AddPiece(document, reward.rewardId, PropSource::Store);
  return true;
})

// A piggy had no end of its own.
static void EndPiggy(PiggyBankSaveData& saved) {
  constexpr int usualMinutes = 4320;
  // With no piggy started and none completed there is nothing to convert, and the indexes stay
  // untouched.
  if (saved.currPiggyStartTicks <= 0 && saved.completedPiggyIds.empty()) return;
  saved.lastIndex = saved.lastScheduleIndex = 1;
  if (saved.currPiggyStartTicks <= 0) return;
  const PiggyBankConfig* piggy = PiggyBankConfig::Find(saved.currPiggyId);
  // The amount is cut to what the table allows now; a piggy that is no longer in the table keeps
  // its amount.
  if (piggy) saved.currPiggyAmount = std::min(saved.currPiggyAmount, piggy->MaxAmount);
  saved.isButtonFlyPlayed = true;
  const TimeSpan duration = TimeSpan::FromMinutes(piggy ? piggy->Duration : usualMinutes);
  // Counted from the stored start, not from now: with 4320 minutes, which is three days, a piggy
  // begun four days ago ended yesterday.
  saved.lastEnd = (DateTime(saved.currPiggyStartTicks) + duration).ticks;
}

STORAGE_FIX(FixSprint27, [](StorageData& document) {
  EndPiggy(*document.piggyBankData);
  return true;
})

// A daily offer has up to three prices. Bought at one, it was still sold at the others.
static bool CloseOtherPrices(ShopSaveData& shop) {
  bool isChanged = false;
  for (const auto& [id, offer] : ShopTables::Get().dailyOffersConfig) {
    const std::string* const packs[] = {&offer.shopId, &offer.shopId_1, &offer.shopId_2};
    const auto isBought = [&](const std::string* pack) {
      // A price without a record counts as not bought.
      const ShopItemSaveData* item = shop.Find(*pack);
      return item && item->_purchased;
    };
    const auto bought = std::ranges::find_if(packs, isBought);
    if (bought == std::end(packs)) continue;
    // Copied before the loop, so the date doesn't depend on the shop's entries staying in place
    // while Record is called.
    const JsonDateTime start = shop.Find(**bought)->_startDate;
    for (const std::string* pack : packs) {
      // An offer with fewer than three prices leaves the others empty, and these must not get a
      // record. If shopId_1 was bought, shopId and shopId_2 are marked as purchased with its date.
      if (pack->empty() || pack == *bought) continue;
      ShopItemSaveData& other = shop.Record(*pack);
      other._purchased = true;
      other._startDate = start;
    }
    isChanged = true;
  }
  return isChanged;
}

STORAGE_FIX(FixSprint34r, [](StorageData& document) {
  EndPiggy(*document.piggyBankData);
  CloseOtherPrices(*document.shopSaveData);
  return true;
})
