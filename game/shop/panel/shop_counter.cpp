/*
 * Finds the visit that a card's sale belongs to by looking up through its parents.
 */
#include "game/shop/panel/shop_counter.h"

#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"

REGISTER_TYPE(ShopCounter)

ShopVisit ShopCounter::VisitAt(const Component& card) {
  const ShopCounter* counter = card.Owner()->GetInParents<ShopCounter>();
  return counter ? counter->visit : ShopVisit();
}
