#include "game/shop/panel/shop_sale.h"

#include "game/common/no_enough.h"
#include "game/common/rewards/cloth_reward_popup.h"
#include "game/items/rewards/multiply_reward_pop.h"
#include "game/shop/no_enough/no_enough_offers.h"

static Task<bool> Buy(Ref<ShopItem> item) {
  TaskSource<bool> answer;
  const unsigned handler = item->OnPurchaseResultAction.Add(
      [&answer](const ShopPurchaseResult& result) { answer.Succeed(result.success); });
  item->Buy();
  const bool isBought = co_await answer.Task();
  item->OnPurchaseResultAction.Remove(handler);
  co_return isBought;
}

Task<bool> ShopSale::Sell(Ref<ShopItem> item) {
  if (!item->CanPay()) {
    const NoEnoughPopTask price{{{item}}};
    if (!price.IsPaidInCurrency() || !co_await NoEnough::Cover({price.TotalPrice()})) co_return false;
  }
  if (!co_await Buy(item)) co_return false;
  if (item->PurchaseType() == EPurchaseType::Free)
    co_await ClothRewardPopup::OpenAsync(item->FinalRewards(), {.isForced = true});
  else
    co_await MultiplyRewardPop::Show(item->FinalRewards());
  co_return true;
}
