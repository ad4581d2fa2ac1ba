/*
 * Builds the shop's items from the rows of its table and files them by id and by group. InitModule
 * repairs the turns of the daily offers before Make writes first start dates into the save, and
 * fills up the gem sales last, because that needs complete groups. LaterInit then starts the daily
 * offers and opens the shop once the guide has come that far. A gem pack that a sale leaves
 * unchanged is one object standing in several groups.
 */
#include "game/shop/shop_module.h"

#include <algorithm>

#include "game/common/store_sales.h"
#include "game/core/basics/game_global_util.h"
#include "game/core/saving/new_ftue_save_data.h"
#include "game/core/start/game_entry.h"
#include "game/shop/items/shop_item_special_card.h"
#include "game/shop/shop_save_data.h"

GAME_MODULE(ShopModule)

static constexpr std::string_view gems = "Gems", defaultGems = "Gems_Default";

void ShopModule::InitModule() {
  DailyOffers::RepairTurns();
  for (const auto& [id, row] : ShopTables::Get().shopItemConfigs) AddItem(row);
  FillUpSales();
}

void ShopModule::LaterInit() {
  dailyOffers_.Init();
  dailyOffers_.RepairClothes();
  UnlockWithGuide();
  NewFTUESaveData::OnOpened.Add<&ShopModule::UnlockWithGuide>(this);
}

// The guide opens the shop. A player without one has it from the start.
void ShopModule::UnlockWithGuide() {
  if (!ShopSaveData::Read().mainShopUnlocked && NewFTUESaveData::IsOpen(EFtueStageType::Home_ShopIconDisplay))
    ShopSaveData::Edit().mainShopUnlocked = true;
}

// When an item's time begins that the player has not met yet: gifts are ready, offers come in turn.
static DateTime FirstStart(const ShopItemConfig& row, const DailyOffersConfig* offer) {
  if (offer) return DailyOffers::FirstStart(*offer);
  const DateTime now = GameGlobalUtil::Now();
  const bool isGift =
      row.price.purchaseType == EPurchaseType::Free || row.price.purchaseType == EPurchaseType::RV;
  // A gift's start is set back by its whole duration, so its wait is already over: with 3600
  // seconds, met at 12:00, it counts from 11:00.
  return isGift ? now.AddSeconds(-row.duration) : now;
}

Ref<ShopItem> ShopModule::Make(const ShopItemConfig& row) {
  const DailyOffersConfig* offer =
      row._cardType == EShopCardType::BigCard ? DailyOffers::FindByShopId(row.id) : nullptr;
  // A big card is built from its daily offer, so a row without one makes no item and AddItem
  // leaves it out.
  if (row._cardType == EShopCardType::BigCard && !offer) return {};
  // Written only while the save has no record of the item, so that starting the game again doesn't
  // begin its time anew.
  if ((offer || row.duration > 0) && !ShopSaveData::Read().Find(row.id))
    ShopSaveData::Edit().Record(row.id)._startDate = FirstStart(row, offer);

  const ShopGroupConfig* group = ShopTables::Get().shopGroupConfigs.Find(row.groupId);
  const int level = group ? group->unlockLevel : 0;
  switch (row._cardType) {
    case EShopCardType::BigCard:
      return MakeRef<ShopItemBigCard>(row, *offer, level);
    case EShopCardType::SmallCard:
      return MakeRef<ShopItem>(row, level);
    case EShopCardType::GiftCard:
      return MakeRef<ShopItemGiftCard>(row, level);
    case EShopCardType::SpecialCard:
      return MakeRef<ShopItemSpecialCard>(row, level);
    default:
      return row.isOnce ? Ref<ShopItem>(MakeRef<ShopItemOnce>(row, 0)) : MakeRef<ShopItem>(row, 0);
  }
}

void ShopModule::AddItem(const ShopItemConfig& row) {
  const Ref<ShopItem> item = Make(row);
  if (!item) return;
  items_[row.id] = item;
  if (!row.groupId.empty()) groups_[row.GroupKey()].push_back(item);
  // The cast holds because Make turns each row of this card type into a ShopItemGiftCard. Should
  // several rows be free, the last one stays.
  if (row._cardType == EShopCardType::GiftCard && row.price.purchaseType == EPurchaseType::Free)
    freeGift_ = static_cast<ShopItemGiftCard*>(item.Get());
}

// A sale has as many packs as there are every day: those that it doesn't change are in it too.
void ShopModule::FillUpSales() {
  const Items* found = groups_.Find(defaultGems);
  if (!found) return;
  const Items everyDay = *found;
  const auto index = [](const Ref<ShopItem>& item) { return item->Config().index; };
  for (auto& [key, sale] : groups_) {
    // The everyday group matches this prefix too, but it is as large as itself and so is merely
    // sorted.
    if (!key.starts_with("Gems_")) continue;
    for (const Ref<ShopItem>& item : everyDay) {
      // With 6 packs every day and 2 in the sale, up to 4 are borrowed, and none whose index the
      // sale already has. They land at the end, which is why the group is sorted afterwards.
      if (sale.size() >= everyDay.size()) break;
      if (std::ranges::find(sale, index(item), index) == sale.end()) sale.push_back(item);
    }
    std::ranges::stable_sort(sale, {}, index);
  }
}

ShopItem* ShopModule::GetShopItemById(std::string_view id) const {
  const Ref<ShopItem>* item = items_.Find(id);
  return item ? item->Get() : nullptr;
}

const ShopModule::Items* ShopModule::GetShopItemByPackId(std::string_view groupId) const {
  // "Gems" is chosen anew at each call, so a list kept from earlier may belong to a sale that has
  // ended. A sale without a group of its own falls back to the everyday packs.
  if (groupId != gems) return groups_.Find(groupId);
  const Items* sale = groups_.Find("Gems_" + StoreSales::CurrentActivity());
  return sale ? sale : groups_.Find(defaultGems);
}

const ShopItem* ShopModule::LargestGemPack() const {
  const bool isSale = StoreSales::Current() == StoreSaleType::StoreSale;
  return GetShopItemById(isSale ? "hardCurrencyPack_007_StoreSale" : "hardCurrencyPack_007");
}

int ShopModule::PercentMore(const ShopItem& gems) const {
  // The parameter hides the constant of the same name, hence the "::". Outside the gem group there
  // is nothing to compare with, and the answer is 0.
  const Items* everyDay = gems.Config().groupId == ::gems ? groups_.Find(defaultGems) : nullptr;
  if (!everyDay || gems.Rewards().empty()) return 0;
  // Packs are matched by index, as their ids differ between a sale and every day. 600 gems against
  // the usual 500 give 600 * 100 / 500 - 100 = 20.
  for (const Ref<ShopItem>& usual : *everyDay)
    if (usual->Config().index == gems.Config().index && !usual->Rewards().empty())
      return gems.Rewards().front()->Count() * 100 / usual->Rewards().front()->Count() - 100;
  return 0;
}

bool ShopModule::IsPaidUser() const { return ShopSaveData::Read().hasAnyPaid; }
