// ShopSale: what follows when she has chosen to pay, the same for everything that the shop sells.
#pragma once
#include "engine/base/task.h"
#include "game/shop/items/shop_item.h"

class SceneObject;

struct ShopSale {
  // Takes the price, and shows what it brought. Ends when that has flown home: until then the view that sells takes no
  // further tap. False when nothing was bought. If what she gets is in a box on the screen, that opens first.
  static Task<bool> Sell(Ref<ShopItem> item, Ref<SceneObject> box = nullptr);
};
