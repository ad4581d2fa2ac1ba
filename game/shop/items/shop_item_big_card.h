// ShopItemBigCard: a daily offer. It runs for some hours at a time, and can be bought once.
#pragma once
#include "engine/base/date_time.h"
#include "game/shop/items/shop_item_once.h"

class ShopItemBigCard : public ShopItemOnce {
 public:
  ShopItemBigCard(const ShopItemConfig& config, const DailyOffersConfig& offer, int unlockLevel)
      : ShopItemOnce(config, unlockLevel), offer_(offer) {}

  const DailyOffersConfig& Offer() const { return offer_; }
  bool IsLocked() const override;  // with the whole shop, or until the stylist has its level
  int UnlockLevel() const { return unlockLevel_; }
  bool IsDressGained() const;  // she has something to wear of it already

  // ---- its time
  DateTime StartDate() const;
  DateTime EndDate() const { return StartDate().AddSeconds(offer_.expiration); }
  bool IsExpired() const;
  bool IsAvailable() const { return !IsLocked() && !IsExpired(); }
  // A new window, if it can be sold. The wardrobe shows its collections from then on.
  void StartTimerIfNeed();

  bool _ignoreTimeExpired = false;  // while something shows it out of its time

 protected:
  bool Grant() override;

 private:
  const DailyOffersConfig& offer_;
};
