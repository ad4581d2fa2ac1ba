// ShopCounter: stands on a panel that sells, and knows how she came there. The cards on that panel sell with it:
//
//   popup->Owner()->GetOrAdd<ShopCounter>()->visit = {.shop = popup->popupName, .source = source};
#pragma once
#include "engine/scene/component.h"
#include "game/shop/items/shop_visit.h"

class ShopCounter : public Component {
 public:
  ShopVisit visit;
  static ShopVisit VisitAt(const Component& card);  // nothing is known of a panel without one
  COMPONENT(Component)
};
