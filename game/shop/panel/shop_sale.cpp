/*
 * Runs one purchase from the tap to the last reward. Sell tells the price, lets NoEnough make up
 * what is lacking, and waits in Buy until the item reports its result. What was bought then goes
 * to the caller's presenter, to OpenGift if it was free, or else to MultiplyRewardPop.
 */
#include "game/shop/panel/shop_sale.h"

#include "game/common/home.h"
#include "game/common/no_enough.h"
#include "game/common/rewards/gift_box_popup.h"
#include "game/common/rewards/stylist_xp_reward_panel.h"
#include "game/core/analytics/analytics_key.h"
#include "game/core/tables/multilingual_module.h"
#include "game/items/rewards/multiply_reward_pop.h"
#include "game/shop/no_enough/no_enough_offers.h"

static Task<bool> Buy(Ref<ShopItem> item, ShopVisit visit) {
  TaskSource<bool> answer;
  // The handler is added before item->Buy, so a result that comes at once isn't missed. It refers
  // to a local of this coroutine, so it must be removed before the end.
  const unsigned handler = item->OnPurchaseResultAction.Add(
      [&answer](const ShopPurchaseResult& result) { answer.Succeed(result.success); });
  item->Buy(std::move(visit));
  const bool isBought = co_await answer.Task();
  item->OnPurchaseResultAction.Remove(handler);
  co_return isBought;
}

Task<> ShopSale::OpenGift(RewardList rewards, Ref<SceneObject> box) {
  {
    // The lock ends with this block: the reward panel below needs her tap.
    const TouchLock lock("KEY_TouchEnable_PlayGiftBox");
    if (box) co_await GiftBoxPopup::Open(GiftBoxPopup::PathOf("Gift_Gacha"), box->Position());
  }
  co_await StylistXpRewardPanel::Present(
      std::move(rewards), {.title = GameMultilingualModule::GetLocalizationText("txt_Reward_Title_014"),
                           .subTitle = GameMultilingualModule::GetLocalizationText("txt_Reward_Title_016"),
                           .report = {.name = "FreeGif_rewardpopup",
                                      .result = "collect",
                                      .openType = AnalyticsKey::PopupOpenType_RequiredClick}});
}

Task<bool> ShopSale::Sell(Ref<ShopItem> item, ShopVisit visit, Present present) {
  item->TellPrice();
  if (!item->CanPay()) {
    // A price that isn't in currency can't be made up here and ends in false at once.
    const NoEnoughPopTask price{{{item}}};
    if (!price.IsPaidInCurrency() || !co_await NoEnough::Cover({price.TotalPrice()})) co_return false;
  }
  if (!co_await Buy(item, std::move(visit))) co_return false;
  if (present)
    co_await present(item->FinalRewards());
  else if (item->PurchaseType() == EPurchaseType::Free)
    co_await OpenGift(item->FinalRewards(), nullptr);
  else
    co_await MultiplyRewardPop::Show(item->FinalRewards());
  co_return true;
}
