// ShopSale: what follows when she has chosen to pay, the same for everything that the shop sells.
//
//   co_await ShopSale::Sell(pack, visit, [cells](RewardList goods) {    // they fly out of their own cells
//     return MultiplyRewardPop::Show(std::move(goods), {.GetSourcePositionFunc = cells});
//   });
#pragma once
#include <functional>

#include "engine/base/task.h"
#include "game/shop/items/shop_item.h"

class SceneObject;

struct ShopSale {
  using Present = std::function<Task<>(RewardList)>;  // ends when all has flown home

  // Takes the price, and presents what it brought: by itself what is free in a gift box, all else one after the other.
  // Ends with that: until then the view that sells takes no further tap. False when nothing was bought.
  static Task<bool> Sell(Ref<ShopItem> item, ShopVisit visit, Present present = {});
  static Task<> OpenGift(RewardList rewards,
                         Ref<SceneObject> box);  // which stands on the screen; null: none does
};
