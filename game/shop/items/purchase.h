// Purchase: one way of paying. A shop item has one, and so may anything else that has a price:
//
//   Ref<Purchase> purchase = Purchase::Make(price, [this](ShopPurchaseResult result) { ... });
//   purchase->DoPurchase();
//
// Every purchase answers, and all but a video within the call: what was paid for must be given in that answer, so that
// price and goods are saved together.
#pragma once
#include <functional>

#include "game/shop/items/shop_price.h"
#include "game/shop/items/shop_visit.h"

#include "engine/base/ref.h"

class ShopItem;

struct ShopPurchaseResult {
  bool success = false;
  Ref<ShopItem> shopItem;     // if it was one
  std::string transactionId;  // of a store price or a ticket
  ShopVisit visit;
};

class Purchase : public Object {
 public:
  using Answer = std::function<void(ShopPurchaseResult)>;
  // Null for a price that nothing here can take. It follows the price, which must stay.
  static Ref<Purchase> Make(const ShopPrice& price, Answer answer);

  virtual std::string GetPrice() const = 0;  // as the button says it; empty while it isn't known
  virtual bool CanPurchase() const { return true; }
  virtual void DoPurchase() = 0;

  VideoOffer video;  // what analytics learn of a price that is one

 protected:
  Purchase(const ShopPrice& price, Answer answer) : price_(price), answer_(std::move(answer)) {}
  void Report(ShopPurchaseResult result) const {
    if (answer_) answer_(std::move(result));
  }
  const ShopPrice& price_;

 private:
  Answer answer_;
};

struct StorePurchase {
  static inline bool IsDeclined = false;  // by the store, as the debug page wishes
};
