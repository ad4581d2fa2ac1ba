// DynamicOfferModule: five pieces for an occasion. The more she takes at once, the less each of them costs; it closes when a single
// one is left.
#pragma once
#include <optional>

#include "game/events/collection_offers/pick_offer.h"
#include "game/shop/items/shop_visit.h"

class ShopItem;
struct ShopPurchaseResult;

struct DynamicOfferConfig : PickOfferConfig {
  std::string iapGroupId;  // the shop's packs: their index is the number of pieces that they sell
  RECORD_OF(PickOfferConfig, iapGroupId)
};
struct DynamicOfferConfigJson {
  Dict<std::string, DynamicOfferConfig> dynamicOfferConfig;
  RECORD(dynamicOfferConfig)
};

struct DynamicOfferPurchaseData {  // what she has asked the store for
  std::string eventId, packId;
  std::vector<std::string> purchasedPacks;
  SAVED_RECORD(eventId, packId, purchasedPacks)
};
struct DynamicOfferSaveData : PickOfferSaveData {
  std::optional<DynamicOfferPurchaseData> purchaseData;
  bool openOldUser = false;  // a player of an older game, who has no such offers
  RECORD_OF(PickOfferSaveData, purchaseData, openOldUser)
};

class DynamicOfferModule : public PickOfferModule {
 public:
  DynamicOfferModule();
  void LaterInit() override;

  ShopItem* PackFor(std::size_t pieces) const;  // null: so many aren't sold at once
  // The store answers within the call. Then the pieces are hers; empty: it declined.
  RewardList Buy(const std::vector<std::string>& packIds, ShopVisit visit = {});

 protected:
  const DynamicOfferSaveData& Read() const override;
  DynamicOfferSaveData& Edit() override;
  std::vector<const PickOfferConfig*> AllRows() const override;
  bool IsSound(const PickOfferConfig& row) const override;
  bool IsEnable() const override { return PickOfferModule::IsEnable() && !Read().openOldUser; }
  int NextIndex(const ScheduledRun&) const override { return LastIndex() + 1; }
  DateTime FirstDate() const override;
  int MostLeft() const override { return 1; }

 private:
  void OnBought(const ShopPurchaseResult& result);
  RewardList GiveOfEarlier(const DynamicOfferPurchaseData& purchase);
  RewardList bought_;
};
