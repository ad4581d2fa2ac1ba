/*
 * Sells a number of chosen pieces as one store pack, picked by that number. Buy saves the choice
 * before it asks the store; OnBought, listening on the packs since LaterInit, matches the answer
 * with the saved choice, gives the pieces and leaves them in bought_, from where Buy returns them.
 * An answer to a choice from another run is served from the tables by GiveOfEarlier.
 */
#include "game/events/collection_offers/dynamic_offer.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/base/type_info.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/items/rewards/reward_group_config.h"
#include "game/shop/shop_module.h"
#include "game/shop/shop_transaction.h"

REGISTER_TYPE(DynamicOfferConfig)
TABLE_HOLDER(DynamicOfferConfigJson)
REGISTER_TYPE(DynamicOfferPurchaseData)
REGISTER_TYPE(DynamicOfferSaveData)
GAME_MODULE(DynamicOfferModule)

static constexpr CollectionOfferForm form = {.type = GameEventType::DynamicOffer,
                                             .feature = FeatureID::DynamicOffer,
                                             .name = "DynamicOffer",
                                             .popup = "DynamicOffer_ActivityPopup",
                                             .collectionTitle = "txt_Wardrobe_Title_DynamicOffer",
                                             .report = "DynamicOfferIcon"};

static const bool hasDoors = CollectionOfferDoors<DynamicOfferModule>::Register(form);

static const bool areJudged = Registry<MomentJudge>::Add(
    {[](StorageData& document, SavedMoments& moments) { document.dynamicOfferData->Judge(moments); }});

DynamicOfferModule::DynamicOfferModule() : PickOfferModule(form) {}

// The narrower return type gives this class purchaseData and openOldUser, while the base goes on
// seeing its own kind of record.
const DynamicOfferSaveData& DynamicOfferModule::Read() const {
  return *GameEntry::GetModule<StorageManager>().StorageData().dynamicOfferData;
}
DynamicOfferSaveData& DynamicOfferModule::Edit() {
  return *GameEntry::GetModule<StorageManager>().Edit().dynamicOfferData;
}

static const auto& Table() {
  return StaticDataService<DynamicOfferConfigJson>::Instance().GameData.dynamicOfferConfig;
}

std::vector<const PickOfferConfig*> DynamicOfferModule::AllRows() const {
  std::vector<const PickOfferConfig*> rows;
  for (const auto& [id, row] : Table()) rows.push_back(&row);
  return rows;
}

static const ShopModule::Items& PacksOf(const PickOfferConfig& row) {
  // An empty list that outlives the call, so that a reference can be returned for a group the shop
  // doesn't know.
  static const ShopModule::Items none;
  const auto* packs = GameEntry::GetModule<ShopModule>().GetShopItemByPackId(
      static_cast<const DynamicOfferConfig&>(row).iapGroupId);
  return packs ? *packs : none;
}

// A row without packs could never be paid for, so it is refused and logged before the base looks
// at the rest.
bool DynamicOfferModule::IsSound(const PickOfferConfig& row) const {
  if (!PacksOf(row).empty()) return PickOfferModule::IsSound(row);
  LogError("{0}: the shop has no packs for it", row.id);
  return false;
}

DateTime DynamicOfferModule::FirstDate() const {
  return GameEntry::GetModule<GameEventManager>().GetActivity1EndTime();
}

// ---- what she buys

void DynamicOfferModule::LaterInit() {
  PickOfferModule::LaterInit();
  for (const auto& [id, row] : Table())
    for (const Ref<ShopItem>& pack : PacksOf(row)) {
      // Without this, a pack shared by two rows would call OnBought twice for one purchase.
      pack->OnPurchaseResultAction.RemoveAll(this);  // the offers share their packs
      pack->OnPurchaseResultAction.Add<&DynamicOfferModule::OnBought>(this);
    }
}

// The count alone decides: three chosen pieces lead to the pack with index 3, whichever pieces
// they are. It is null as well when no offer is current.
ShopItem* DynamicOfferModule::PackFor(std::size_t pieces) const {
  if (!Current()) return nullptr;
  for (const Ref<ShopItem>& pack : PacksOf(Current()->Row()))
    if (pack->Config().index == int(pieces)) return pack.Get();
  return nullptr;
}

RewardList DynamicOfferModule::Buy(const std::vector<std::string>& packIds, ShopVisit visit) {
  ShopItem* const pack = PackFor(packIds.size());
  if (!pack) return {};
  // This must be saved before pack->Buy, since OnBought can run inside that call and gives nothing
  // without it.
  Edit().purchaseData = {
      .eventId = Current()->eventId(), .packId = pack->PackID(), .purchasedPacks = packIds};
  // Pieces left here by an answer that came outside of Buy would otherwise be returned as if
  // bought now.
  bought_.clear();
  visit.isToldApart = true;  // below, with what she has chosen
  pack->Buy(std::move(visit));
  return std::exchange(bought_, {});
}

// What she has asked for is remembered: the store may answer when another offer runs.
void DynamicOfferModule::OnBought(const ShopPurchaseResult& result) {
  // A copy, because the saved record is reset below while its pieces are still needed.
  const std::optional<DynamicOfferPurchaseData> purchase = Read().purchaseData;
  // A failed result returns here too, so the saved choice stays until a success for that pack or
  // the next Buy.
  if (!result.success || !purchase || purchase->packId != result.shopItem->PackID()) return;
  // Reset before anything is given, so a second answer for the same pack finds no choice and gives
  // nothing.
  Edit().purchaseData.reset();
  const bool isCurrent = Current() && Current()->eventId() == purchase->eventId;
  // The event id decides, not the pack: runs share packs, so the same pack id may belong to a
  // choice from an earlier run.
  bought_ = isCurrent ? Give(purchase->purchasedPacks) : GiveOfEarlier(*purchase);
  if (result.visit.isToldApart)  // else the shop has told it
    SendShopTransaction(result, bought_, purchase->packId,
                        {.button = result.visit.isTried ? "try it" : "popup_dynamic_offer",
                         .shop = "dynamic_offer",
                         .reason = purchase->packId});
}

// The saved pack ids are looked up as reward groups, and their contents are given together. If the
// event's row has left the table, or a pack id is unknown, nothing is added for it.
RewardList DynamicOfferModule::GiveOfEarlier(const DynamicOfferPurchaseData& purchase) {
  std::vector<RewardConfig> pieces;
  const DynamicOfferConfig* row = Table().Find(purchase.eventId);
  for (const std::string& packId : purchase.purchasedPacks)
    if (const RewardGroupConfig* pack = row ? RewardConfigControl::GetRewardItem(packId) : nullptr)
      pieces.insert(pieces.end(), pack->rewards.begin(), pack->rewards.end());
  RewardList rewards = GameEntry::GetModule<RewardModule>().GenerateRewards(PropSource::Store, pieces);
  GameEntry::GetModule<RewardModule>().DoReward(rewards);
  return rewards;
}
