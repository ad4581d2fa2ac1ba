#include "game/shop/panel/shop_sale.h"

#include "engine/base/task_wait.h"
#include "engine/motion/tween.h"
#include "game/common/home.h"
#include "game/common/no_enough.h"
#include "game/common/rewards/cloth_reward_popup.h"
#include "game/items/rewards/multiply_reward_pop.h"
#include "game/shop/no_enough/no_enough_offers.h"
#include "game/sound/ui_sound.h"

static Task<bool> Buy(Ref<ShopItem> item) {
  TaskSource<bool> answer;
  const unsigned handler = item->OnPurchaseResultAction.Add(
      [&answer](const ShopPurchaseResult& result) { answer.Succeed(result.success); });
  item->Buy();
  const bool isBought = co_await answer.Task();
  item->OnPurchaseResultAction.Remove(handler);
  co_return isBought;
}

static Task<> OpenBox(Ref<SceneObject> box) {
  constexpr float shakeSeconds = 0.42f, burstSeconds = 0.18f;
  const TouchLock lock("OpenGiftBox");
  Tween::Rotate(box.Get(), {0, 0, 9}, shakeSeconds / 6).BackAndForth(6);
  co_await Seconds(shakeSeconds);
  UISound::PlaySfx("audio/sfx/item_unlocks");
  if (box) Tween::Scale(box.Get(), 1.35f, burstSeconds).Easing(Ease::CubicOut);
  co_await Seconds(burstSeconds);
  if (box) Tween::Scale(box.Get(), 1, burstSeconds);
}

Task<bool> ShopSale::Sell(Ref<ShopItem> item, Ref<SceneObject> box) {
  if (!item->CanPay()) {
    const NoEnoughPopTask price{{{item}}};
    if (!price.IsPaidInCurrency() || !co_await NoEnough::Cover({price.TotalPrice()})) co_return false;
  }
  if (!co_await Buy(item)) co_return false;
  if (box) co_await OpenBox(box);
  if (item->PurchaseType() == EPurchaseType::Free)
    co_await ClothRewardPopup::OpenAsync(item->FinalRewards(), {.isForced = true});
  else
    co_await MultiplyRewardPop::Show(item->FinalRewards());
  co_return true;
}
