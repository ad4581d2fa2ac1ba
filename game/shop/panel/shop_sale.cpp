#include "game/shop/panel/shop_sale.h"

#include "game/items/rewards/multiply_reward_pop.h"
#include "game/ui/panels/normal_tips.h"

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
    NormalTipsControl::Instance().EnqueueMessage(GameTipInfoData::FromTextKey("txt_DressUp_TooDear"));
    co_return false;
  }
  if (!co_await Buy(item)) co_return false;
  co_await MultiplyRewardPop::Show(item->FinalRewards());
  co_return true;
}
